import encodeQR from 'qr'

/** How sharp the picture is, in pixels for each of its units. */
const density = 3

/** A QR code as a data URL: dark on white, with a white border. Sizes are in units. */
export function qrPicture(text: string, { size = 180, border = 10, color = '#333' } = {}) {
  const withoutEdge = <Item>(line: Item[]) => line.slice(1, -1)
  const rows = withoutEdge(encodeQR(text, 'raw', { border: 1 })).map(withoutEdge)
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = (size + 2 * border) * density
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.fillStyle = color
  // Each module ends where the next begins, in whole pixels.
  const at = (n: number) => Math.round((border + (n * size) / rows.length) * density)
  for (const [y, row] of rows.entries())
    for (const [x, dark] of row.entries())
      if (dark) context.fillRect(at(x), at(y), at(x + 1) - at(x), at(y + 1) - at(y))
  return canvas.toDataURL()
}
