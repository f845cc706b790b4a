import { numberOf, type Amount, type Flag } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

/** One way to pay in the reply of `f_shop.order.get_pay`. */
export interface FshopPayKind {
  success?: Flag
  balance?: Amount
  /** What the payment would take, or why this kind can't pay. */
  pay_str?: string
  /** Sent back with the payment. */
  type?: string
  /** Receipts only: the part paid in money, the part paid in receipts, and the activation quota used up. */
  money_value?: Amount
  deduct_value?: Amount
  deduct_credit_activate?: Amount
  wallet_info?: WalletLot[]
}

/** In the order shown. `receipt` names the receipts that a kind pays with. */
export const payKinds = [
  { type: 'credit', block: 'balance_info', title: '余额支付', receipt: '' },
  { type: 'credit_xfj', block: 'credit_xfj_info', title: '消费券支付', receipt: '' },
  { type: 'e_credit', block: 'e_credit_info', title: 'E仓单支付', receipt: 'E仓单' },
  { type: 'credit1', block: 'credit1_info', title: 'T仓单支付', receipt: 'T仓单' },
  { type: 'fuel', block: 'fuel_info', title: '燃料支付', receipt: '' },
] as const

export type FshopOffer = { order_sn?: string; price?: Amount } & Partial<
  Record<(typeof payKinds)[number]['block'], FshopPayKind>
>

/** The parts of a payment with receipts that are above 0: `short` for the password popup, `line` for the wallet table. */
export function receiptCosts(
  { money_value, deduct_value, deduct_credit_activate: quota }: FshopPayKind,
  receipt: string,
) {
  return [
    { amount: money_value, short: `￥${money_value}`, line: `需兑换支付余额：￥${money_value}` },
    { amount: deduct_value, short: `价值${deduct_value}${receipt}`, line: `需兑换支付${receipt}：价值${deduct_value}` },
    { amount: quota, short: `${quota}激活额度`, line: `需消耗激活额度：${quota}` },
  ].filter(({ amount }) => numberOf(amount) > 0)
}
