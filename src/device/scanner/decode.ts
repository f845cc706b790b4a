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
  return new (class extends BarcodeDetector {
    override detect(source: ImageBitmapSource) {
      return super.detect(source instanceof HTMLVideoElement ? nextView(source) : source)
    }
  })()
}

const canvas = document.createElement('canvas')
let views = 0

/**
 * By turns the whole video, the scanner's frame enlarged, and that on its side. The fallback finds a code 30 cm away only
 * once it is enlarged, and one that leans back only on its side.
 */
function nextView(video: HTMLVideoElement) {
  const turn = views++ % 3
  if (!turn) return video
  const { videoWidth: width, videoHeight: height } = video
  const side = Math.min(width, height)
  canvas.width = canvas.height = 900
  const context = canvas.getContext('2d')!
  context.translate(450, 450)
  if (turn === 2) context.rotate(Math.PI / 2)
  // Five sixths of the shorter side hold the frame, which stands above the video's middle.
  const scale = 900 / ((side * 5) / 6)
  context.scale(scale, scale)
  context.drawImage(video, -width / 2, side / 8 - height / 2)
  return canvas
}
