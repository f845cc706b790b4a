/** A picture of another host can be drawn only if it was requested with CORS; a cached copy may not have been. */
export const bypassCache = (url: string) => `${url}${url.includes('?') ? '&' : '?'}timeStamp=${Date.now()}`

export async function loadImage(src: string) {
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src })
  await image.decode()
  return image
}

/** A canvas to draw on in units, with `density` pixels for each. */
export function createCanvas(width: number, height: number, density = 2) {
  const canvas = Object.assign(document.createElement('canvas'), { width: width * density, height: height * density })
  const context = canvas.getContext('2d')!
  context.scale(density, density)
  return context
}

type Draw = (context: CanvasRenderingContext2D, image: HTMLImageElement, x: number, y: number, size: number) => void

/** Draws the middle square of a picture. */
export const drawSquare: Draw = (context, image, x, y, size) => {
  const { naturalWidth: width, naturalHeight: height } = image
  const side = Math.min(width, height)
  context.drawImage(image, (width - side) / 2, (height - side) / 2, side, side, x, y, size, size)
}

/** Draws a picture on a white disc, and clipped to it. */
export const drawAvatar: Draw = (context, image, x, y, size) => {
  context.save()
  context.fillStyle = '#FFFFFF'
  context.beginPath()
  context.arc(x + size / 2, y + size / 2, size / 2, 0, 2 * Math.PI)
  context.fill()
  context.clip()
  drawSquare(context, image, x, y, size)
  context.restore()
}
