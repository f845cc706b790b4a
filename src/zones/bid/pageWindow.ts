/** The first and the last number that the page bar shows. */
export type PageWindow = [min: number, max: number]

export const firstWindow: PageWindow = [1, 7]

/** Where the numbers stand after a move to page `n`. */
export function windowAfter([min, max]: PageWindow, n: number, pages: number): PageWindow {
  if (n < 5 || n === 6) return firstWindow
  if (n === pages) return [n - 7, n]
  if (n >= max) return [n - 1, n + 6]
  return n <= min ? [n - 7, n] : [min, max]
}
