import type { BarcodeDetector } from 'qr/decode.js'
import type { Scanned } from '../shell'

declare global {
  interface Window {
    BarcodeDetector?: typeof BarcodeDetector
  }
}

let detector: Promise<BarcodeDetector> | undefined

/** The code in a picture or in what a video shows right now. */
export async function findCode(source: ImageBitmap | HTMLVideoElement): Promise<Scanned | undefined> {
  detector ??= newDetector()
  const codes = await (await detector).detect(source)
  const code = codes.find(({ format }) => format === 'qr_code') ?? codes[0]
  return code && { text: code.rawValue, kind: code.format === 'qr_code' ? 'qr' : 'other' }
}

async function newDetector() {
  const own = window.BarcodeDetector
  // Phones without the service behind it do have the detector, but one that knows no format.
  if (own && (await own.getSupportedFormats()).includes('qr_code')) return new own()
  const { BarcodeDetector } = await import('qr/decode.js')
  return new BarcodeDetector()
}
