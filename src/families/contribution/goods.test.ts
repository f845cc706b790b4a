import { expect, test } from 'vitest'
import { boundsOf } from './goods'

test.each([
  { stock: '100', limit: 5, goods: { usermaxbuy: '3' }, min: 1, max: 3 },
  { stock: 4, limit: 5, goods: { minbuy: '2' }, min: 2, max: 4 },
  { stock: 9, limit: -1, goods: {}, min: 1, max: 9 },
  { stock: '0', limit: 5, goods: { usermaxbuy: 3 }, min: 1, max: Infinity },
  { stock: undefined, limit: 0, goods: { minbuy: 2 }, min: 2, max: Infinity },
])('a stock of $stock and a limit of $limit allow $min to $max pieces', ({ goods, min, max, ...terms }) => {
  expect(boundsOf(goods, terms)).toEqual({ min, max })
})
