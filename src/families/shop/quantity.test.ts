/*
 * Checks the least and greatest quantity of one purchase; a limit of 0 doesn't count, and empty
 * stock leaves max below min.
 */
import { expect, test } from 'vitest'
import { quantityBounds } from './quantity'

test.each([
  [[10, 0], { min: 1, max: 10 }],
  [['10', '2', '5', '3'], { min: 2, max: 3 }],
  [[10, 0, 0, '0'], { min: 1, max: 10 }],
  [[4, 0, 9, 12], { min: 1, max: 4 }],
  [[0, 3, 5], { min: 3, max: 0 }],
] as const)('stock, minimum and limits %j bound the quantity', ([stock, least, ...limits], bounds) => {
  expect(quantityBounds(stock, least, ...limits)).toEqual(bounds)
})
