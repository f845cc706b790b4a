/*
 * Maps group-buying orders to the shared card and button views. `status` drives everything: it
 * picks the buttons, and it tells whether the card counts as ended. `orderCard` calls
 * `orderActions` for the list, and a detail screen can call the same function with 'detail' to get
 * other wording and other behaviour after success. The status numbers belong to this zone alone,
 * so they must not be mixed with `Status` of the F shop, where 1 means paid.
 */
import { isSame, numberOf, type Amount, type Code, type Id } from '@/app/values'
import { giftNote } from '@/families/checkout/singleOrder'
import { when, type OrderAction } from '@/families/orders/actions'
import type { CardView, ShippingAddress } from '@/families/orders/order'
import type { SellerNotes } from '@/families/orders/rows'
import { buildUrl } from '@/runtime/url'

/** Here -1 is an order to be paid; in the other zones it is a closed one. */
export const GroupBuyOrderStatus = { unpaid: -1, notFormed: 1, lost: 2, paid: 3, shipped: 7, completed: 8 } as const
const { unpaid, notFormed, lost, shipped, completed } = GroupBuyOrderStatus

export interface GroupBuyOrder extends SellerNotes {
  order_sn?: string
  status?: Code
  status_name?: string
  thumb?: string
  title?: string
  subtitle?: string
  optiontitle?: string
  /** Only an order of type 1 has a quantity, `single_num`. */
  order_type?: Code
  single_num?: Amount
  pg_contribution?: Amount
  green_credit?: Amount
  pay_str?: string
  goods_pay_str?: string
  price?: Amount
  remark?: string
  express_sn?: string
  express_name?: string
  address?: ShippingAddress
  create_time?: string
  pay_time?: string
  pay_type_name?: string
  compute_time?: string
  delivery_time?: string
  finish_time?: string
  after_sale_time?: string
  after_sale_finish_time?: string
}

/**
 * An order of type 1 with `single_num` 3 gives 3. Any other type gives 1, and so does type 1 with
 * a quantity of 0, since the `||` catches both.
 */
export const quantityOf = ({ order_type, single_num }: GroupBuyOrder) =>
  (isSame(order_type, 1) && numberOf(single_num)) || 1

/** The draw has called the order off. */
export const hasFailed = ({ status }: GroupBuyOrder) => isSame(status, notFormed) || isSame(status, lost)

export function orderActions(id: Id, { status }: GroupBuyOrder, screen: 'list' | 'detail'): OrderAction[] {
  const isInList = screen === 'list'
  const order = isInList ? '拼购订单' : '订单'
  // False on the detail screen, where spreading it adds nothing. The cancel action also relies on
  // that false to fall back to `leaveAfterMs`, so the two options never occur together.
  const inList = isInList && { ignoreMessage: true as const }
  // An unpaid order gets cancel and pay, a shipped one gets the receipt button, and any other
  // status gives an empty array. The two routes name the order differently: cancelling sends `id`,
  // confirming receipt sends `order_id`.
  return [
    ...when(isSame(status, unpaid), {
      name: '取消订单',
      question: `确认取消当前${order}？`,
      route: 'groupbuy.order.cancel',
      fields: { id },
      success: '取消订单成功',
      ...(inList || { leaveAfterMs: 500 }),
    }),
    ...when(isSame(status, unpaid), {
      name: '支付订单',
      link: buildUrl('pingou/contribute/order/pay', { id }),
      primary: true,
    }),
    ...when(isSame(status, shipped), {
      name: '确认收货',
      question: `确认收货当前${order}？`,
      route: 'groupbuy.order.order_finish',
      fields: { order_id: id },
      success: '确认收货成功',
      primary: true,
      ...inList,
    }),
  ]
}

/**
 * An order makes a single line, built from its own fields, as there is no list of goods. Without
 * `pay_str` the paid part is left undefined rather than shown with an empty amount.
 */
export function orderCard(order: GroupBuyOrder & { id: Id }): CardView {
  const { id, thumb, title, subtitle, pg_contribution, pay_str } = order
  return {
    number: `订单编号：${order.order_sn ?? ''}`,
    status: order.status_name,
    ended: hasFailed(order) || isSame(order.status, completed),
    lines: [
      {
        thumb,
        title,
        subtitle,
        times: '数量：',
        total: quantityOf(order),
        notes: [giftNote('拼购贡献值', pg_contribution)],
      },
    ],
    paid: pay_str ? ['实付：', pay_str] : undefined,
    actions: orderActions(id, order, 'list'),
    link: buildUrl('pingou/order/detail', { id }),
  }
}
