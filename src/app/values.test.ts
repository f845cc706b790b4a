import { expect, test } from 'vitest'
import { dropEmpty, listOf } from './values'

test.each([
  ['every way to write nothing', { a: false, b: null, c: [], d: {}, id: 1 }, { id: 1 }],
  ['nothing inside rows', { list: [{ id: 1, gifts: false }, null] }, { list: [{ id: 1 }] }],
  ['a record of nothing', { level: { name: null }, id: 1 }, { id: 1 }],
  ['zeros and empty texts stay', { a: 0, b: '0', c: '', d: [0, ''] }, { a: 0, b: '0', c: '', d: [0, ''] }],
])('a reply is cleaned: %s', (_, sent, read) => expect(dropEmpty(sent)).toStrictEqual(read))

test('a list is read from a list, a record with gaps, or nothing', () => {
  expect([['a'], { 0: 'a', 2: 'c' }, undefined, '' as never].map(listOf)).toEqual([['a'], ['a', 'c'], [], []])
})
