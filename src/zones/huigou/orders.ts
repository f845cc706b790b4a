/*
 * Adapts orders of the `huigou` zone to the shared order views. The card serves the list; the
 * buttons, lines and rows serve the detail screen. Which buttons an order gets is decided by the
 * shared `listActions` and `shopActions`, and this zone supplies its cashier and the notes on
 * points and contribution. All functions are pure mappings of the order they are given.
 */
import { figure, numberOf } from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import type { OrderAction } from '@/families/orders/actions'
import type { CardView, LineView } from '@/families/orders/order'
import type { OrderGoodsLine } from '@/families/shop/orderLine'
import { paidText, type ListedOrder } from '@/families/shop/shopOrder'
import { listActions, shopActions } from '@/families/shopOrders/actions'
import { timesOf, unitPrice, type DetailedOrder, type LoadedDetail } from '@/families/shopOrders/detail'
import { hasEnded, linesOf } from '@/families/shopOrders/list'
import { buildUrl } from '@/runtime/url'

/**
 * Shared by list and detail, so that both pay at the same cashier.
 */
const pay = { name: '去付款', cashier: 'huigou/pay/pay' }

/**
 * Yields false instead of a text when nothing is given, so `notes` can hold entries that are not
 * strings.
 */
const tPointsNote = ({ give_f_expense_credit_price: value }: OrderGoodsLine) =>
  numberOf(value) > 0 && `赠送价值：${value}的T积分`
const givesContribution = (line: OrderGoodsLine) => numberOf(line.give_e_contribution_num) > 0

/**
 * In each line, the fields after the spread override the raw ones: `subtitle` is blanked on
 * purpose, and a missing or zero `total` becomes 1.
 */
export const orderCard = (order: ListedOrder): CardView => ({
  number: `订单号：${order.ordersn}`,
  status: order.statusstr,
  ended: hasEnded(order),
  lines: linesOf(order).map((line) => ({
    ...line,
    subtitle: undefined,
    total: numberOf(line.total) || 1,
    price: `￥${figure(line.price)}`,
    whole: true,
    notes: [tPointsNote(line), givesContribution(line) && `赠送贡献值：${line.give_e_contribution_num}`],
  })),
  paid: [`共${numberOf(order.goods_num)}件商品，实付`, `￥${figure(order.price)}`],
  actions: listActions(order, { pay }),
  link: buildUrl('huigou/order/detail', { id: order.id }),
})

export function detailActions({ order, canreturn }: LoadedDetail): OrderAction[] {
  const actions = shopActions(order, { which: '当前选中', pay })
  // The order of the spreads is the order of the buttons, which the test pins for vouchers,
  // after-sales and receipt.
  return [
    ...actions.discard(600),
    ...actions.pay(),
    ...actions.voucher(),
    ...actions.afterSalesInDetail(canreturn),
    ...actions.receive('当前'),
  ]
}

export const detailLine = (line: OrderGoodsLine): LineView => ({
  ...line,
  total: numberOf(line.total) || 1,
  times: 'x',
  price: unitPrice(line),
  notes: [tPointsNote(line), givesContribution(line) && `赠送：${line.give_e_contribution_num}贡献值`],
})

/**
 * The freight row gets false unless the freight is above 0, while the other amounts are formatted
 * even at zero.
 */
export const amountRows = (order: DetailedOrder): InfoRow[] => [
  ['商品小计', `￥${figure(order.goodsprice)}`],
  ['订单金额', `￥${figure(order.price)}`],
  ['运费', numberOf(order.dispatchprice) > 0 && `￥${order.dispatchprice}`],
  ['买家留言', order.remark],
  ['合计实付', { total: paidText(order) }],
]

export function timeRows(detail: LoadedDetail): InfoRow[] {
  const { paid, sent, completed } = timesOf(detail)
  return [
    ['订单编号', { copy: detail.order.ordersn }],
    ['创建时间', detail.order.createtime],
    ['支付时间', paid],
    ['发货时间', sent],
    ['完成时间', completed],
  ]
}
