import { isSame, numberOf, type Amount, type Code, type Id } from '@/app/values'
import type { Gains } from './types'

/** One line of goods, in an order or on the way to one. */
export interface OrderGoodsLine extends Partial<Record<Gains, Amount>> {
  goodsid: Id
  thumb: string
  title: string
  subtitle?: string
  optiontitle?: string
  /** How many pieces. */
  total: Amount
  marketprice?: Amount
  /** What all pieces cost together; a checkout has no such price. */
  price?: Amount
  /** 2: a gift. */
  status?: Code
  region_type?: Code
  region_text?: string
}

export const isGift = (line: Pick<OrderGoodsLine, 'status'>) => isSame(line.status, 2)

/** What the member gets for a line once the goods have arrived. */
export function lineGains(line: OrderGoodsLine) {
  const gain = (before: string, asset: Gains, after: string) =>
    numberOf(line[asset]) > 0 ? [`${before}${line[asset]}${after}`] : []
  const assets = [...gain('', 'credit1', 'T仓单'), ...gain('', 'contribute', '贡献值'), ...gain('', 'fuel', '燃料')]
  return [
    ...(assets.length ? [`确认收货后可得:${assets.join('、')}`] : []),
    ...gain('赠送价值:', 'e_special_expense_credit_price', '的消费积分'),
    ...gain('赠送:', 'e_special_credit_tq', '特区贡献值'),
    ...gain('赠送价值:', 'give_f_expense_credit_price', '的T积分'),
    ...gain('赠送:', 'give_e_contribution_num', '贡献值'),
  ]
}
