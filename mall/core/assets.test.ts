/*
 * Checks that a member's own balance, which `move` books separately from the wallets, equals the
 * wallets' sum.
 */
import { expect, test } from 'vitest'
import { balanceOf, lotsFor, lotsOf, take } from './assets.ts'
import { loadZones } from './loadZones.ts'
import { sampleMembers } from './sampleMembers.ts'

await loadZones()

test('a member has what the wallets hold together, also after payments', () => {
  const member = sampleMembers()[2]!
  const assets = ['e_credit', 'l_e_credit', 'f_e_credit', 'expense_credit', 'credit1', 'f_expense_credit'].flatMap(
    (name) => [name, `frozen_${name}`],
  )
  const inWallets = (credit: string) => lotsOf(member, credit).reduce((sum, { num }) => sum + num, 0)

  expect(inWallets('e_credit')).toBeGreaterThan(0)
  // For 0 cents `lotsFor` gives no lots and `take` books nothing, so this round checks the history
  // alone.
  for (const cents of [0, 100, 99_999]) {
    take(member, 'e_credit', lotsFor(member, 'e_credit', cents), '')
    expect(assets.map(inWallets)).toEqual(assets.map((credit) => balanceOf(member, credit)))
  }
  // A price beyond all wallets together yields no lots, not a partial payment.
  expect(lotsFor(member, 'e_credit', 99_999_999)).toEqual([])
})
