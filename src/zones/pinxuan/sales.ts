import { figure, isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import type { LineView } from '@/families/orders/order'
import { above0 } from '@/families/records/lines'

export const SaleStatus = { reserved: 1, held: 2, onSale: 3, completed: 4, queued: 5 } as const

/** Goods that the member holds and can list for sale in a later session. */
export interface SaleOrder {
  id: Id
  order_sn?: string
  status?: Code
  status_name?: string
  /** 3: goods of the exchange shop. */
  goods_type?: Code
  goods?: { thumb?: string; title?: string; optiontitle?: string }
  buy_price?: Amount
  create_time?: string
  pay_time?: string
  sale_session_date?: string
  sale_price?: Amount
  unsold_num?: Amount
  give_expense_credit_num?: Amount
  /** Seconds until the order goes to the settlement store. */
  left_end_time?: Amount
  /** It may be picked up. */
  is_show_end_order?: Flag
}

export const isExchangeGoods = ({ goods_type }: SaleOrder) => isSame(goods_type, 3)

export const saleLine = (order: SaleOrder): LineView => ({
  ...order.goods,
  tags: [isExchangeGoods(order) && '兑换'],
  times: 'x',
  total: 1,
  price: `￥${figure(order.buy_price)}`,
})

export const hasBeenListed = ({ status }: SaleOrder) => numberOf(status) > SaleStatus.held

export const listingRows = (order: SaleOrder): InfoRow[] => [
  [isSame(order.status, SaleStatus.onSale) ? '预计出售时间' : '出售时间', order.sale_session_date],
  ['出售价', hasBeenListed(order) && `￥${figure(order.sale_price)}`],
  ['已流售次数', above0(order.unsold_num)],
]

/** The consumption points that a completed order has brought; `false` if none. */
export const subsidyOf = (order: SaleOrder) =>
  isSame(order.status, SaleStatus.completed) && above0(order.give_expense_credit_num)
