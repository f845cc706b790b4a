/*
 * Describes an order of shipped goods and derives from it what a screen shows: the goods line, the
 * amount paid and the actions on offer. These functions only read the order, and the actions are
 * returned as data, either a link or a route with its fields and question. Which actions appear
 * depends on the order's status together with its after-sales state and kind of goods.
 */
import { figure, isSame, numberOf, type Amount, type Code, type Id } from '@/app/values'
import { giftNote } from '@/families/checkout/singleOrder'
import { when, type OrderAction } from '@/families/orders/actions'
import type { LineView, ShippingAddress } from '@/families/orders/order'
import type { SellerNotes } from '@/families/orders/rows'
import { buildUrl } from '@/runtime/url'

export const PinxuanStatus = { unpaid: 0, reserved: 1, toShip: 5, shipped: 6, received: 7, afterSales: 8 } as const

/** An order whose goods are shipped to the member. The list has only its first fields. */
export interface PinxuanOrder
  extends
    SellerNotes,
    Partial<
      Record<`${'create' | 'pay' | 'end' | 'delivery' | 'finish' | 'after_sale' | 'after_sale_finish'}_time`, string>
    > {
  id: Id
  order_sn?: string
  status?: Code
  status_name?: string
  /** 2: an order of the contribution shop, which is paid at its cashier. */
  goods_type?: Code
  /** 0: no after-sales; 3: closed; any other: in progress. */
  refundstate?: Code
  goods?: {
    thumb?: string
    title?: string
    optiontitle?: string
    goods_num?: Amount
    goods_price?: Amount
    give_credit_gx_num?: Amount
    credit_type_str?: string
  }
  buy_price?: Amount
  order_e_credit?: Amount

  goods_buy_price?: Amount
  pay_loss_credit_px?: Amount
  remark?: string
  address?: ShippingAddress
  express_sn?: string
  express_name?: string
}

/**
 * The spread comes first so that the computed values win over fields of the same name in `goods`.
 * A missing or zero count becomes 1.
 */
export const orderLine = ({ goods = {} }: PinxuanOrder): LineView => ({
  ...goods,
  total: goods.goods_num || 1,
  price: `￥${figure(goods.goods_price)}`,
  notes: [giftNote('品宣贡献值', goods.give_credit_gx_num)],
})

/**
 * The second part appears only above zero: an `order_e_credit` of 3 adds "+3" and then the
 * credit's own name, or nothing if the server sent none.
 */
export const amountPaid = ({ buy_price, order_e_credit, goods }: PinxuanOrder) =>
  `￥${figure(buy_price)}${numberOf(order_e_credit) > 0 ? `+${order_e_credit}${goods?.credit_type_str ?? ''}` : ''}`

/** `which` names the order in the question: 当前, or 当前选中. */
export function orderActions(id: Id, order: PinxuanOrder, which: string): OrderAction[] {
  const link = (name: string, screen: string) => ({ name, link: buildUrl(screen, { id }) })
  const is = (status: number) => isSame(order.status, status)
  // Converted to a number before it is tested for truth below: a reply of '0' is a truthy string
  // and would otherwise offer the progress link instead of the application.
  const refundstate = numberOf(order.refundstate)
  // A shipped order with state 0 gets 申请售后 and then 确认收货; with state 3 only 确认收货 remains.
  return [
    ...when(isSame(order.goods_type, 2) && is(PinxuanStatus.unpaid), {
      ...link('去付款', 'pinxuan/contribute/order/pay'),
      primary: true,
    }),
    ...when(
      refundstate !== 3 && (is(PinxuanStatus.shipped) || is(PinxuanStatus.afterSales)),
      refundstate ? link('查看进度', 'pinxuan/order/progress') : link('申请售后', 'pinxuan/order/refund'),
    ),
    ...when(is(PinxuanStatus.shipped), {
      name: '确认收货',
      question: `确认收货${which}订单？`,
      route: 'ryb.order.order_finish',
      fields: { order_goods_id: id },
      success: '确认收货成功',
      primary: true,
    }),
  ]
}
