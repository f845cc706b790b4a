import { figure, numberOf, type Amount } from '@/app/values'

/** The server's ready-made price text where it sends one, else the price in yuan. */
export const payText = ({ pay_str, start_price }: { pay_str?: string; start_price?: Amount }) =>
  pay_str || `￥${figure(start_price)}`

export const freightText = (fare: Amount) => (numberOf(fare) > 0 ? `运费：${fare}` : '快递：包邮')

/** An amount between two texts, as a row of `GainRows`; empty unless the amount is above 0. */
export const gainText = (before: string, amount: Amount, after: string) =>
  numberOf(amount) > 0 ? `${before}${amount}${after}` : ''
