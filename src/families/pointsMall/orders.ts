import { cents, figure, isOn, isSame, numberOf, yuan, type Amount, type Code, type Flag, type Id } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import { when, type OrderAction } from '../orders/actions'
import type { LineView } from '../orders/order'

/** The prices of goods in the points mall. */
export interface PointsPrices {
  /** The list price and the sale price, in yuan. */
  price?: Amount
  sale_price?: Amount
  /** What they cost, in points and money, as the server words it. */
  price_str?: string
}

export interface PointsGoodsLine extends PointsPrices {
  thumb?: string
  title?: string
  optiontitle?: string
}

export interface PointsOrder extends PointsGoodsLine {
  id: Id
  logno?: string
  /** 0: to be paid; above 1: shipped. Lists word it in `status_str`, the detail in `statusstr`. */
  status?: Code
  status_str?: string
  statusstr?: string
  /** Its receipt can be confirmed. */
  isreceive?: Flag
  goods_num?: Amount
  real_pay_str?: string
  /** The points of all pieces, and their name. */
  credit?: Amount
  credit_type_str?: string
  /** The money for all pieces, and the money in all. */
  money?: Amount
  totalprice?: Amount
  dispatch?: Amount
  expresscom?: string
  expresssn?: string
  createtime?: string
  pay_time?: string
  sendtime?: string
  finishtime?: string
}

export const listPrices = ({ price, sale_price }: PointsPrices) => [
  `原价:￥${figure(price)}`,
  `售价:￥${figure(sale_price)}`,
]

export const quantityOf = ({ goods_num }: Pick<PointsOrder, 'goods_num'>) => numberOf(goods_num) || 1

/** A goods line with the server's price texts. */
export function pointsLine(goods: PointsGoodsLine, total: Amount): LineView {
  const { thumb, title, optiontitle, price_str } = goods
  return { thumb, title, optiontitle, notes: listPrices(goods), price: price_str, times: 'x', total }
}

const plusMoney = (amount: Amount, text: Amount) => (numberOf(amount) > 0 ? `+￥${text}` : '')

/** The price of one piece and the paid total, worked out from the order's amounts. */
export function computedPrices(order: PointsOrder) {
  const { credit, credit_type_str = '', money, totalprice } = order
  const apiece = (amount: Amount) => yuan(Math.round(cents(amount) / quantityOf(order)))
  return {
    unit: `${apiece(credit)}${credit_type_str} ${plusMoney(money, apiece(money))}`.trim(),
    paid: `${figure(credit)}${credit_type_str}${plusMoney(totalprice, totalprice)}`,
  }
}

/** The buttons of an order. `subject` is what their questions call it. */
export function orderActions(id: Id, order: PointsOrder, subject: '当前订单' | '当前选中订单'): OrderAction[] {
  const setStatus = (status: number) => ({ route: 'creditshop.log.setLogStatus', fields: { logid: id, status } })
  const isUnpaid = isSame(order.status, 0)
  return [
    ...when(isUnpaid, { name: '取消订单', question: `确认取消${subject}？`, ...setStatus(-1), success: '取消成功' }),
    ...when(isUnpaid, { name: '支付订单', primary: true, link: buildUrl('pointsmall/pay/pay', { id }) }),
    ...when(isOn(order.isreceive), {
      name: '确认收货',
      primary: true,
      question: `确认收货${subject}？`,
      ...setStatus(1),
      success: '确认收货成功',
    }),
  ]
}
