import type { Amount } from '@/app/values'

/** What an unlock of red points consumes, costs and gives: in its preview, and in its record. */
export interface UnlockFigures {
  loss_red_point: Amount
  loss_dividend_credit: Amount
  loss_f_credit: Amount
  loss_e_credit: Amount
  loss_credit1: Amount
  expect_get: Amount
  fee: Amount
}

/** The receipts that an unlock can consume. The index is sent as `type`. */
export const receiptKinds = [
  { name: 'F仓单', consumed: 'loss_f_credit' },
  { name: 'E仓单', consumed: 'loss_e_credit' },
  { name: 'T仓单', consumed: 'loss_credit1' },
] as const

export const receiptTabs = Object.fromEntries(receiptKinds.map(({ name }, type) => [name, type]))
