/*
 * Checks how chosen items lead to an option, and what a tap does to the choice. The tests share
 * one set of items and options, so a changed id or stock shifts the outcome of several rows.
 */
import { expect, test } from 'vitest'
import { findOption, pick, type Choice } from './variants'

const item = (id: number) => ({ id, title: `${id}` })
/**
 * Typed as never, which fits wherever an item is expected.
 */
const [white, black, medium, large] = [9, 10, 12, 13].map(item) as [never, never, never, never]
/**
 * Ids are sorted as numbers before comparing, so '12_9' and the choice 9, 12 both become '9_12'.
 */
const options = [
  { id: 1, specs: '12_9', stock: 5 },
  { id: 2, specs: '9_13', stock: '2' },
  { id: 3, specs: '10_12', stock: 0 },
  { id: 4, specs: 9, stock: 1 },
]

test.each<[string, Choice, number | undefined]>([
  ['in whatever order the option names them', [white, medium], 1],
  ['in whatever order the groups stand', [large, white], 2],
  ['also a single one, named by a number', [white], 4],
  ['not before every group has one', [white, undefined], undefined],
  ['not where the combination is not made', [black, large], undefined],
  ['not where there is nothing to choose', [], undefined],
])('chosen items make an option, %s', (_, choice, id) => {
  expect(findOption(options, choice)?.id).toBe(id)
})

test.each([
  ['accepted', [undefined, medium], 0, white, { choice: [white, medium], option: options[0], refused: false }],
  ['still open', [undefined, undefined], 0, white, { choice: [white, undefined], option: undefined, refused: false }],
  ['not made', [white, large], 0, black, { choice: [black, large], option: undefined, refused: false }],
  ['too few left', [white, medium], 1, large, { choice: [white, undefined], refused: true }],
  ['sold out', [white, medium], 0, black, { choice: [undefined, medium], refused: true }],
] as const)('a tap on an item, with three pieces wanted: %s', (_, choice, group, tapped, outcome) => {
  // Only option 1, with 5 pieces, passes; the stock '2' of option 2 is text, hence Number.
  const isEnough = ({ stock }: { stock: number | string }) => Number(stock) >= 3
  // The copy turns the readonly tuple into the mutable array that Choice is.
  expect(pick([...choice], group, tapped, { options, isEnough })).toEqual(outcome)
})
