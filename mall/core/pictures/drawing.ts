/** The parts that every picture of the mall is made of. */
export type Things = { body: string }[]

/** An SVG with a background of one hue. Its body refers to the things as `#thing0`, `#thing1` and so on. */
export function svg([width, height]: readonly [number, number], hue: number, things: Things, body: string, corner = 0) {
  const symbols = things.map(({ body }, n) => `<symbol id="thing${n}" viewBox="0 0 128 128">${body}</symbol>`).join('')
  const shade = `stop-color="hsl(${hue}, 50%, 25%)"`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<defs>
<radialGradient id="ground" cy="0.4" r="0.8"><stop stop-color="hsl(${hue}, 90%, 97%)"/><stop offset="1" stop-color="hsl(${hue}, 75%, 87%)"/></radialGradient>
<radialGradient id="shadow"><stop ${shade} stop-opacity="0.4"/><stop offset="1" ${shade} stop-opacity="0"/></radialGradient>
${symbols}
</defs>
<rect width="100%" height="100%" rx="${corner}" fill="url(#ground)"/>
${body}
</svg>`
}

/** Where a thing stands on a stage: its number, the way right and down from the middle, its size and its tilt. */
export type Place = [thing: number, right: number, down: number, size: number, tilt?: number]

/** The middle, the floor and the width of a stage. */
export type Stage = readonly [x: number, foot: number, width: number]

export const stand = (places: Place[], things: number, [x, foot, unit]: Stage) =>
  places
    .map(([n, right, down, size, tilt = 0]) => {
      const [cx, bottom, side] = [x + right * unit, foot + down * unit, size * unit]
      return `<ellipse cx="${cx}" cy="${bottom - side * 0.03}" rx="${side * 0.46}" ry="${side * 0.07}" fill="url(#shadow)"/>
<use href="#thing${n % things}" x="${cx - side / 2}" y="${bottom - side}" width="${side}" height="${side}" transform="rotate(${tilt} ${cx} ${bottom - side / 2})"/>`
    })
    .join('\n')

/** A round platform: one sees its top and its front. */
export function platform([x, foot, width]: Stage, top: string, front: string) {
  const [rx, ry] = [width / 2, width / 11]
  return `<path d="M${x - rx} ${foot}v${ry}a${rx} ${ry} 0 0 0 ${width} 0v${-ry}" fill="${front}"/>
<ellipse cx="${x}" cy="${foot}" rx="${rx}" ry="${ry}" fill="${top}"/>`
}
