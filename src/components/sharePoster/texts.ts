/** Tells how wide a text gets in the current font. */
type Measure = (text: string) => number

/** The text as far as it fits, then "…". */
function shorten(text: string, width: number, measure: Measure) {
  const letters = [...text]
  while (letters.length && measure(letters.join('')) >= width - measure('…')) letters.pop()
  return `${letters.join('')}…`
}

export const fit = (text: string, width: number, measure: Measure) =>
  measure(text) <= width ? text : shorten(text, width, measure)

/** One line, or two of which the second ends in "…". */
export function wrap(text: string, width: number, measure: Measure) {
  if (measure(text) <= width) return [text]
  const letters = [...text]
  let length = letters.length
  while (measure(letters.slice(0, length).join('')) >= width) length--
  return [letters.slice(0, length).join(''), shorten(letters.slice(length).join(''), width, measure)]
}
