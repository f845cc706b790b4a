/*
 * Checks that the wallets' lots add up to the member's totals, before and after payments that
 * lotsFor splits and `take` books.
 */
import { expect, test } from 'vitest'
import { take, type Member } from './member.ts'
import { newVisit } from './visit.ts'
import { lotsFor, lotsOf } from './wallets.ts'

test('a member has what the wallets hold together, also after payments', () => {
  const member = newVisit('').members[2]!
  const together = (credit: string) => lotsOf(member, credit).reduce((sum, { num }) => sum + num, 0)
  const assets = ['e_credit', 'l_e_credit', 'f_e_credit', 'expense_credit', 'credit1', 'f_expense_credit']
  const held = ({ credits }: Member) => assets.flatMap((name) => [credits[name] ?? 0, credits[`frozen_${name}`] ?? 0])

  // 0 cents takes nothing, so the first round checks the starting state; the later payments add
  // up.
  for (const cents of [0, 100, 99_999]) {
    take(member, 'e_credit', lotsFor(member, 'e_credit', cents), '')
    expect(assets.flatMap((name) => [together(name), together(`frozen_${name}`)])).toEqual(held(member))
  }
  // Too large a payment yields no lots at all, not a partial one.
  expect(lotsFor(member, 'e_credit', 99_999_999)).toEqual([])
})
