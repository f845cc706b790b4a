import type { BarcodeDetector } from 'qr/decode.js'
import type { Scanned } from '../shell'

declare global {
  interface Window {
    BarcodeDetector?: typeof BarcodeDetector
  }
}

let detector: Promise<BarcodeDetector> | undefined

/** Rejects where the phone has no detector of its own and the fallback can't be fetched; the next call tries again. */
export function loadDetector() {
  detector ??= newDetector()
  detector.catch(() => (detector = undefined))
  return detector
}

/** The code in a picture or in what a video shows right now. */
export async function findCode(source: HTMLImageElement | HTMLVideoElement): Promise<Scanned | undefined> {
  const codes = await (await loadDetector()).detect(source)
  const code = codes.find(({ format }) => format === 'qr_code') ?? codes[0]
  return code && { text: code.rawValue, kind: code.format === 'qr_code' ? 'qr' : 'other' }
}

async function newDetector() {
  const Native = window.BarcodeDetector
  // Some phones have the API without the system service behind it, and then support no format.
  if (Native && (await Native.getSupportedFormats()).includes('qr_code')) return new Native()
  const { BarcodeDetector } = await import('qr/decode.js')
  return new BarcodeDetector()
}
