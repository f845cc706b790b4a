/*
 * Runs a series of taps through `tapColumn`, each starting from the sort that the last one left.
 */
import { expect, test } from 'vitest'
import { tapColumn, unsorted } from './sort'

test('each tap on a column turns its direction, and another column begins anew', () => {
  const columns = ['minprice', 'salesreal', ''].map((order) => ({ label: order, order }))
  const sent = [0, 0, 0, 0, 1, 1, 2, 0].reduce(
    (sorts, column) => [...sorts, tapColumn(sorts.at(-1)!, columns, column)],
    [unsorted],
  )
  // The first entry is `unsorted` before any tap; the lone asc is column 2, whose order is empty.
  expect(sent.map(({ order, by }) => `${order} ${by}`.trim())).toEqual([
    '',
    'minprice asc',
    'minprice desc',
    'minprice',
    'minprice asc',
    'salesreal asc',
    'salesreal desc',
    'asc',
    'minprice asc',
  ])
})
