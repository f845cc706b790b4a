/*
 * Runs `stateOf` and `deliverySession` over tables of session states, with codes both as numbers
 * and as strings.
 */
import { expect, test } from 'vitest'
import { deliverySession, stateOf } from './sessions'

// A set `sub_status` switches 'preorder' to the 'preordered' table: status 2 loses its action and
// 3 gains one. Status 9 is in no table, so the state itself is undefined.
test.each([
  ['fund', '3', 0, 'enter'],
  ['open', 3, 0, 'enter'],
  ['open', 2, 0, undefined],
  ['preorder', 1, 0, undefined],
  ['preorder', 2, '0', 'preorder'],
  ['preorder', 2, '1', undefined],
  ['preorder', 3, 0, undefined],
  ['preorder', 3, '1', 'enter'],
  ['preorder', 4, 1, undefined],
  ['open', 9, 1, undefined],
] as const)('a %s session in status %j with sub_status %j offers %s', (kind, status_type, sub_status, action) => {
  expect(stateOf({ id: 1, status_type, sub_status }, kind)?.action).toBe(action)
})

test.each([
  ['open', 2, '交割场还未开始'],
  ['preorder', 2, undefined],
  ['open', 3, undefined],
  ['preorder', '4', '交割场已结束'],
] as const)('the last delivery session of %s sessions, in status %j, refuses with %s', (kind, status_type, refusal) => {
  // Two sessions have number 5. The search runs from the end, so id 2 decides although id 1 is
  // running.
  const sessions = [
    { id: 1, number: 5, status_type: 3 },
    { id: 2, number: '5', status_type },
    { id: 3, number: 1, status_type: 3 },
  ]
  // `toEqual` ignores undefined properties, so a result without `refusal` matches too.
  expect(deliverySession(sessions, kind)).toEqual({ id: 2, refusal })
})

test('a delivery session that is not listed has not started', () => {
  expect(deliverySession([{ id: 3, number: 1, status_type: 3 }], 'open').refusal).toBe('交割场还未开始')
})
