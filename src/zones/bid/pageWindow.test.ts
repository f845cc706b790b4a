/*
 * Pins where the page bar's window stands after a move.
 */
import { expect, test } from 'vitest'
import { windowAfter, type PageWindow } from './pageWindow'

// Reaching max 7 gives [7 - 1, 7 + 6].
test.each<[PageWindow, number, number, PageWindow]>([
  [[1, 7], 5, 20, [1, 7]],
  [[1, 7], 7, 20, [6, 13]],
  [[1, 7], 12, 12, [5, 12]],
  [[6, 13], 6, 20, [1, 7]],
  [[11, 18], 11, 20, [4, 11]],
])('from %j, page %i of %i shows %j', (from, n, pages, to) => {
  expect(windowAfter(from, n, pages)).toEqual(to)
})
