/*
 * Opens category levels from a small tree with `openLevels` and checks the names in each row and
 * the id that `chosenOf` finds on the lowest.
 */
import { expect, test } from 'vitest'
import { chosenOf, openLevels, type CategoryTree } from './categories'

const named = (...ids: number[]) => ids.map((id) => ({ id, name: `${id}` }))
const top = [{ id: '', name: '全部' }, ...named(1, 2)]
/**
 * The empty list of 2 ends the descent there. 11 brings its own 全部, so none is put before it,
 * while 1 and 12 get one.
 */
const tree: CategoryTree = {
  children: { 1: named(11, 12), 2: [] },
  grandchildren: { 11: [{ id: '11', name: '全部' }, ...named(111)], 12: named(121, 122) },
}

// Each case gives path, wanted ids, rows and chosen id. An added 全部 takes index 0, so path [1, 2]
// leads to 1, then 12.
test.each<[string, number[], string[], string[], string | number]>([
  ['all goods have no second level', [0], [], ['全部 1 2'], ''],
  ['a category opens its second level at 全部', [1], [], ['全部 1 2', '全部 11 12'], 1],
  ['a category without a second level lists its goods', [2], [], ['全部 1 2'], 2],
  ['the second level opens the third', [1, 2], [], ['全部 1 2', '全部 11 12', '全部 121 122'], 12],
  ['the third level is the last', [1, 2, 1], [], ['全部 1 2', '全部 11 12', '全部 121 122'], 121],
  ['a 全部 with its id as text stands once', [1, 1], [], ['全部 1 2', '全部 11 12', '全部 111'], '11'],
  [
    'wanted categories are chosen on the way down',
    [],
    ['1', '12', '122'],
    ['全部 1 2', '全部 11 12', '全部 121 122'],
    122,
  ],
  ['what is wanted but unknown gives way to the first', [1], ['', '99'], ['全部 1 2', '全部 11 12'], 1],
])('%s', (_, path, wanted, rows, chosen) => {
  const levels = openLevels(tree, top, path, wanted)
  expect(levels.map(({ entries }) => entries.map(({ name }) => name).join(' '))).toEqual(rows)
  expect(chosenOf(levels)?.id).toBe(chosen)
})

test('a mall without categories has nothing to choose', () => {
  // An empty top still makes one level, whose index 0 finds no entry.
  expect(chosenOf(openLevels({}, [], []))).toBeUndefined()
})
