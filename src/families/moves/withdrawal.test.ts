/*
 * Pins the fee arithmetic, in cents, and the texts that refuse a withdrawal.
 */
import { expect, test } from 'vitest'
import { costsOf, validateWithdrawal } from './withdrawal'

// Above 100000 cents the fee is rounded down: 100001 * 6 / 1000 = 600.006 gives 600. Where the fee
// exceeds the amount, 300 against 600, 0 is left, not -300.
test.each([
  ['first', 500, 0, 500],
  ['first', 5000, 0, 5000],
  ['first', 5001, 600, 4401],
  ['first', 100000, 600, 99400],
  ['first', 100001, 600, 99401],
  ['later', 300, 600, 0],
  ['later', 601, 600, 1],
  ['later', 5000, 600, 4400],
  ['later', 138000, 828, 137172],
])('of a %s withdrawal of %i cents the fee takes %i, and %i reach the card', (which, amount, free, money) => {
  expect(costsOf(amount, which === 'first')).toEqual({ free, money })
})

test.each(['', '0', '0.00', '05', '5.', '5.001', '-5', '1e2', '1,000'])('%j is no amount', (amount) => {
  expect(validateWithdrawal(amount, true)).toBe('请输入正确的数量金额')
})

test('only the first withdrawal may be 6 yuan or less', () => {
  expect(validateWithdrawal('6', true)).toBe('')
  // The bound is exclusive: 600 cents fail, 601 pass.
  expect(validateWithdrawal('6', false)).toBe('非首笔最低提现金额为6元（不含6元）')
  expect(validateWithdrawal('6.01', false)).toBe('')
})
