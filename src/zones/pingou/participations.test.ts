/*
 * Pins down which outcome lines appear for a status, their wording and their order, and how a
 * bar's percentage is kept within 0 and 100.
 */
import { expect, test } from 'vitest'
import { outcomeLines } from './participations'
import { percentOf } from './sessions'

/**
 * The amounts of lost and won outcomes are all present at once, so the status of a row has to hold
 * back the ones that don't belong to it.
 */
const everything = {
  back_str: '￥9.90',
  pay_price: '9.90',
  loss_quota_credit: '1.00',
  loss_give_credit2: '0.20',
  win_give_e_credit: '3.00',
  win_give_e_credit_times: 2,
  compute_time: '10:00',
}

test.each([
  [{ status: '0', loss_deduct_fuel: '0.50' }, '扣除：0.50燃料'],
  [{ status: 1 }, '拼购额度：1.00 原路退回：￥9.90 开团时间：10:00'],
  [{ status: '2' }, '拼购额度：1.00 原路退回：￥9.90 奖励0.20 开团时间：10:00'],
  [{ status: 2, pay_price: '0.00', loss_quota_credit: '0.00' }, '奖励0.20 开团时间：10:00'],
  [{ status: 3, send_win_give_type: '1' }, '奖励3.00E仓单 奖励价值2倍E仓单 开团时间：10:00'],
  [{ status: 9, send_win_give_type: 0, win_give_e_credit: '0.00' }, '奖励价值2倍 开团时间：10:00'],
])('a participation with %o reads %s', (row, lines) => {
  // Splitting at spaces works only while no single line contains one.
  expect(outcomeLines({ ...everything, ...row }).map(({ text }) => text)).toEqual(lines.split(' '))
})

test.each([
  ['3', '10', 30],
  [12, 10, 100],
  [3, 0, 0],
  [-1, 10, 0],
  [undefined, 10, 0],
])('%s of %s fills %s percent of a bar', (count, target, percent) => {
  expect(percentOf(count, target)).toBe(percent)
})
