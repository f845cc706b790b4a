/*
 * Turns one participation record into the ordered lines a member reads about it. The status is
 * reduced to two questions, whether the group failed or the member won, and each line combines one
 * of them, or none, with the presence of its own value. Lines without a value to show are left out
 * entirely.
 */
import { numberOf, type Amount, type Code } from '@/app/values'

/**
 * The numeric order matters: `outcomeLines` counts every status from `won` upwards as won, so
 * `pieced` (9) shows rewards too, as would a new code above 3.
 */
export const ParticipationStatus = { waiting: 0, notFormed: 1, lost: 2, won: 3, pieced: 9 } as const

export interface ParticipationRecord {
  thumb?: string
  title?: string
  subtitle?: string
  status?: Code
  status_name?: string
  full_price?: Amount
  /** What was paid, as the member reads it. */
  back_str?: string
  pay_price?: Amount
  pay_type_name?: string
  loss_quota_credit?: Amount
  loss_give_credit2?: Amount
  win_give_e_credit?: Amount
  win_give_e_credit_times?: Amount
  send_win_give_type?: Code
  loss_deduct_fuel?: Amount
  create_time?: string
  compute_time?: string
}

const rewardUnits: Record<Code, string> = { 1: 'E仓单', 2: '消费积分' }
const isAbove0 = (amount: Amount) => numberOf(amount) > 0

/** What a participation has cost and brought, line by line. */
export function outcomeLines(row: ParticipationRecord) {
  const { waiting, notFormed, lost, won } = ParticipationStatus
  const status = numberOf(row.status)
  const hasFailed = status === notFormed || status === lost
  const hasWon = status >= won
  // Codes without an entry give an empty unit: with type 0 and a multiple of 2 the line reads
  // 奖励价值2倍.
  const unit = rewardUnits[row.send_win_give_type ?? ''] ?? ''
  // Returns an array of one or none, so spreading it drops the line. The text is built even if the
  // condition fails, but an "undefined" in it is then discarded.
  const line = (condition: unknown, text: string, isReward = false) => (condition ? [{ text, isReward }] : [])
  return [
    ...line(row.pay_type_name, `支付方式：${row.pay_type_name}`),
    ...line(hasFailed && isAbove0(row.loss_quota_credit), `拼购额度：${row.loss_quota_credit}`),
    ...line(hasFailed && isAbove0(row.pay_price) && row.back_str, `原路退回：${row.back_str}`),
    ...line(status === lost && row.loss_give_credit2, `奖励${row.loss_give_credit2}`, true),
    ...line(hasWon && isAbove0(row.win_give_e_credit), `奖励${row.win_give_e_credit}${unit}`, true),
    ...line(hasWon && isAbove0(row.win_give_e_credit_times), `奖励价值${row.win_give_e_credit_times}倍${unit}`, true),
    ...line(isAbove0(row.loss_deduct_fuel), `扣除：${row.loss_deduct_fuel}燃料`),
    ...line(row.create_time, `参与时间：${row.create_time}`),
    ...line(status !== waiting && row.compute_time, `开团时间：${row.compute_time}`),
  ]
}
