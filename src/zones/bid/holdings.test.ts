/*
 * Checks which moves a holding offers for its status and flags, given as numbers or as strings.
 */
import { expect, test } from 'vitest'
import { movesOf } from './holdings'

// The rows generated at the end cover the statuses that offer nothing, whose expected text is
// empty.
test.each([
  [{ status: 0 }, '转售 一键置换 提货'],
  [{ status: '0', is_deliver: '0', is_special_mall: '0', is_high: '0' }, '转售 一键置换 提货'],
  [{ status: 0, is_high: '1' }, '一键置换 拆单 提货'],
  [{ status: 0, is_special_mall: 1 }, '寄售 一键置换 提货'],
  [{ status: 0, is_deliver: '-1' }, '重新转售 一键置换'],
  [{ status: 0, is_deliver: -1, is_special_mall: 1, is_high: 1 }, '寄售 一键置换 拆单'],
  [{ status: 0, is_deliver: 1 }, '一键置换'],
  [{ status: 3 }, '一键置换'],
  [{ status: 3, is_sale: 1 }, '转售 一键置换 提货'],
  [{ status: 4, is_high: 1 }, '一键置换 提货'],
  ...[1, 2, 5, 6].map((status): [{ status: number }, string] => [{ status }, '']),
])('a holding with %j offers "%s"', (fields, moves) => {
  // Joined into one string, the moves are checked for their order too.
  expect(movesOf({ id: 1, ...fields }).join(' ')).toBe(moves)
})
