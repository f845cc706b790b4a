/*
 * Turns the orders of the F shop into what the shared order screens draw: cards for the list,
 * lines, buttons, and parcel cards for the detail. Everything is derived from two codes, `status`
 * for the stage and `send_type` for one parcel or several. `orderCard` builds on `goodsLines` and
 * `orderActions`, while `parcelsOf` uses the same tracking rule as the buttons, so both unlock
 * tracking at the same stage. The functions keep no state and send nothing themselves; an action
 * only describes its route and fields.
 */
import { figure, numberOf, type Amount, type Code, type Id } from '@/app/values'
import { when, type OrderAction } from '@/families/orders/actions'
import type { CardView, LineView, ShippingAddress } from '@/families/orders/order'
import { packageLink } from '@/families/tracking/packages'
import { buildUrl } from '@/runtime/url'

/**
 * The order of the numbers matters: `isTrackable` compares with `>=`, so a closed order at -1
 * stays below every stage that can be tracked.
 */
export const Status = { closed: -1, unpaid: 0, paid: 1, shipped: 2, completed: 3 } as const

interface FshopLine {
  thumb?: string
  title?: string
  subtitle?: string
  optiontitle?: string
  total?: Amount
  /** The list sends `price`, the detail `goods_price`. */
  price?: Amount
  goods_price?: Amount
}

/**
 * Both a whole order and one entry of its packages have this shape, which lets `card` in
 * `parcelsOf` take either.
 */
export interface FshopParcel {
  /** 0: the order ships as one parcel; above 0: as several packages. */
  send_type?: Code
  express_name?: string
  express_sn?: string
}

export interface FshopOrder extends FshopParcel {
  order_sn?: string
  status: Code
  status_name?: string
  goods?: FshopLine[]
  pay_str?: string
  /** Above 0 while an after-sales application exists. */
  refundstate?: Code
  address?: ShippingAddress
  give_f_point_value?: Amount
  give_green_credit?: Amount
  goods_price_all?: Amount
  loss_credit_activate?: Amount
  create_time?: string
  pay_type_name?: string
  pay_time?: string
  remark?: string
}

const isSplit = (order: FshopOrder) => numberOf(order.send_type) > 0
/** Packages can be tracked as soon as the order is paid, a single parcel once it is shipped. */
const isTrackable = (order: FshopOrder) => numberOf(order.status) >= (isSplit(order) ? Status.paid : Status.shipped)

/** The buttons of an order. Only the list offers `tracking`: the detail has cards for its parcels. */
export function orderActions(id: Id, order: FshopOrder, { tracking = false } = {}): OrderAction[] {
  const link = (name: string, screen: string) => ({ name, link: buildUrl(screen, { id }) })
  const status = numberOf(order.status)
  // Decides between two buttons in the same place: an order with an application leads to its
  // progress, one without to the application form.
  const hasApplied = numberOf(order.refundstate) > 0
  // The array order is the button order. A `when` whose condition fails adds nothing, so a paid
  // single parcel (status 1, `send_type` 0) ends up with no buttons at all.
  return [
    ...when(status === Status.unpaid, {
      name: '取消订单',
      question: '确认取消当前订单？',
      route: 'f_shop.order.cancel',
      fields: { id },
      success: '取消订单成功',
    }),
    ...when(status === Status.unpaid, { ...link('立即支付', 'fshop/pay/index'), primary: true }),
    ...when(
      status === Status.shipped,
      hasApplied ? link('查看进度', 'fshop/order/progress') : link('申请售后', 'fshop/order/refund'),
    ),
    ...when(
      tracking && isTrackable(order),
      link('查看物流', isSplit(order) ? 'fshop/order/bundle' : 'fshop/order/logistics'),
    ),
    ...when(status === Status.shipped, {
      name: '确认收货',
      question: '确认收货当前订单？',
      route: 'f_shop.order.order_finish',
      fields: { order_id: id },
      success: '确认收货成功',
      primary: true,
    }),
  ]
}

/**
 * The spread comes first so that the computed `total` and `price` replace the raw ones. A missing
 * or zero `total` counts as 1 piece.
 */
export const goodsLines = ({ goods = [] }: FshopOrder, priceField: 'price' | 'goods_price') =>
  goods.map((line): LineView => ({
    ...line,
    total: numberOf(line.total) || 1,
    times: 'X',
    price: `￥${figure(line[priceField])}`,
  }))

export const orderCard = (order: FshopOrder & { id: Id }): CardView => ({
  number: `订单编号：${order.order_sn ?? ''}`,
  status: order.status_name,
  ended: numberOf(order.status) === Status.closed || numberOf(order.status) === Status.completed,
  lines: goodsLines(order, 'price'),
  paid: order.pay_str ? ['订单实付：', order.pay_str] : undefined,
  actions: orderActions(order.id, order, { tracking: true }),
  link: buildUrl('fshop/order/detail', { id: order.id }),
})

/** What each `ParcelCard` of the detail shows. */
export function parcelsOf(id: Id, order: FshopOrder, packages: (FshopParcel & { order_id?: Id })[] = []) {
  const card = (parcel: FshopParcel, link: string) => ({
    courier: parcel.express_name || '其他物流',
    number: parcel.express_sn,
    link,
  })
  // Checked before the split, so packages passed in for an unpaid or closed order give no cards.
  if (!isTrackable(order)) return []
  if (!isSplit(order)) return [card(order, buildUrl('fshop/order/logistics', { id }))]
  // Each package links with its own `order_id` and `send_type` plus its position in the list, not
  // with the `id` of the order, so the order of `packages` has to be kept.
  return packages.map((one, i) => card(one, packageLink('fshop/order/logistics', one.order_id, one.send_type, i)))
}
