/*
 * Checks how a cart line's quantity is brought within its limits, and how an empty one is counted.
 */
import { expect, test } from 'vitest'
import { correctedTotal, piecesOf, type CartLine } from './lines'

/**
 * A purchase limit of 0 sets no cap: with these defaults a total of 3 stays 3.
 */
const line = (more: Partial<CartLine>) => ({ stock: 10, minbuy: 0, maxbuy: 0, totalmaxbuy: '0', ...more }) as CartLine

// In the last row the minimum lifts 1 to 5, then the cap of 3 brings it down.
test.each<[string, Partial<CartLine>, number]>([
  ['a quantity within its limits stays', { total: '3' }, 3],
  ['more than the stock comes down to it', { total: '7', stock: '5' }, 5],
  ['the lower of two limits holds', { total: 7, maxbuy: 4, totalmaxbuy: 3 }, 3],
  ['less than the minimum is raised to it', { total: 1, minbuy: 2 }, 2],
  ['what is sold out goes to nothing', { total: 2, stock: 0 }, 0],
  ['a minimum above the cap gives way to the cap', { total: 1, minbuy: 5, maxbuy: 3 }, 3],
])('%s', (_, limits, total) => {
  expect(correctedTotal(line(limits))).toBe(total)
})

test.each([
  ['', 1],
  [undefined, 1],
  ['0', 0],
  ['3', 3],
])('a line with %j pieces has %i', (total, pieces) => {
  expect(piecesOf(line({ total }))).toBe(pieces)
})
