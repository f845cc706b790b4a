import type { BarcodeDetector } from 'qr/decode.js'
import type { Scanned } from '../shell'

declare global {
  interface Window {
    BarcodeDetector?: typeof BarcodeDetector
  }
}

let ownDetector: Promise<BarcodeDetector | undefined> | undefined
let fallback: BarcodeDetector | undefined

/** Rejects where the phone has no detector of its own and the fallback can't be fetched; the next call tries again. */
export async function loadDetector() {
  ownDetector ??= newOwnDetector().catch(() => undefined)
  if (!(await ownDetector)) await loadFallback()
}

/** The code in a picture or in what a video shows right now. Only a picture waits for the fallback. */
export async function findCode(source: HTMLImageElement | HTMLVideoElement): Promise<Scanned | undefined> {
  await loadDetector()
  const code =
    (await detect(source, await ownDetector)) ??
    (await detect(source, source instanceof HTMLImageElement ? await loadFallback() : fallback))
  return code && { text: code.rawValue, kind: code.format === 'qr_code' ? 'qr' : 'other' }
}

/** A phone's own detector may find nothing, or fail, until the phone has fetched its model. */
async function detect(source: HTMLImageElement | HTMLVideoElement, detector?: BarcodeDetector) {
  const codes = detector ? await detector.detect(source).catch(() => []) : []
  return codes.find(({ format }) => format === 'qr_code') ?? codes[0]
}

async function newOwnDetector() {
  const Native = window.BarcodeDetector
  // Some phones have the API without the system service behind it, and then support no format.
  return Native && (await Native.getSupportedFormats()).includes('qr_code') ? new Native() : undefined
}

export async function loadFallback() {
  const { BarcodeDetector } = await import('qr/decode.js')
  return (fallback ??= new (class extends BarcodeDetector {
    override detect(source: ImageBitmapSource) {
      return super.detect(source instanceof HTMLVideoElement ? nextView(source) : fit(source as HTMLImageElement))
    }
  })())
}

/** The fallback refuses pictures that are longer than 4096 pixels, which newer iPhones take. */
function fit(image: HTMLImageElement) {
  const { naturalWidth: width, naturalHeight: height } = image
  const scale = 4096 / Math.max(width, height)
  if (scale >= 1) return image
  const canvas = document.createElement('canvas')
  canvas.width = width * scale
  canvas.height = height * scale
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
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
