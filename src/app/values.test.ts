/*
 * Pins down how `dropEmpty` cleans a reply and how `listOf` reads what should be a list. The
 * comparison is strict, so an emptied field must be gone, not just undefined.
 */
import { expect, test } from 'vitest'
import { dropEmpty, listOf } from './values'

// Each row holds a name, the value sent and the value read. Eight digits alone don't make a key an
// id: 12345678 turns into a list row that carries the same id, while 20261230 stays a key.
// Likewise "8,315.00" loses its comma, but "1,234" keeps it.
test.each([
  ['every way to write nothing', { a: false, b: null, c: [], d: {}, id: 1 }, { id: 1 }],
  ['nothing inside rows', { list: [{ id: 1, gifts: false }, null] }, { list: [{ id: 1 }] }],
  ['a record of nothing', { level: { name: null }, id: 1 }, { id: 1 }],
  ['zeros and empty texts stay', { a: 0, b: '0', c: '', d: [0, ''] }, { a: 0, b: '0', c: '', d: [0, ''] }],
  ['grouped thousands', { a: '8,315.00', b: '-1,208,315.5' }, { a: '8315.00', b: '-1208315.5' }],
  ['rounding errors', { a: 59.699999999999996, b: 0.30000000000000004 }, { a: 59.7, b: 0.3 }],
  [
    'rows under their ids',
    { list: { 7: { id: 7 }, 1234567: { price: 5 }, 12345678: { id: '12345678' } } },
    { list: [{ id: 7 }, { price: 5 }, { id: '12345678' }] },
  ],
  ['rows under their days stay', { 20261230: { full: 1 } }, { 20261230: { full: 1 } }],
  ['lists by id stay', { children: { 1052: [{ id: 1 }] } }, { children: { 1052: [{ id: 1 }] } }],
  ['ids, lists and words stay', ['1,234', '12,345.6元', 9007199254740991], ['1,234', '12,345.6元', 9007199254740991]],
])('a reply is cleaned: %s', (_, sent, read) => expect(dropEmpty(sent)).toStrictEqual(read))

test('a list is read from a list, a record with gaps, or nothing', () => {
  // The gap at key 1 closes, so "c" moves up to index 1.
  expect([['a'], { 0: 'a', 2: 'c' }, undefined, '' as never].map(listOf)).toEqual([['a'], ['a', 'c'], [], []])
})
