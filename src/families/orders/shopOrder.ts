import { PayTypeUnit } from '@/app/format'
import { numberOf, type Amount } from '@/app/values'

/** What has been paid for an order: money, an amount of an asset that `paytype` names, or both. */
export interface Paid {
  price?: Amount
  pay_credit2?: Amount
  pay_e_credit?: Amount
  paytype?: string | number
}

export function paidText({ price, pay_credit2, pay_e_credit, paytype }: Paid) {
  if (numberOf(pay_e_credit) <= 0) return `￥${price}`
  const money = numberOf(pay_credit2) > 0 ? `￥${pay_credit2}+` : ''
  return money + pay_e_credit + PayTypeUnit(paytype)
}
