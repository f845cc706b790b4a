/*
 * Turns an order into the data of a card. `orderCard` builds the labels and the goods line, and
 * takes its button from `orderActions`, which tests for the shipped status. Both compare the
 * status through `isSame`.
 */
import { figure, isSame, type Amount, type Code, type Id } from '@/app/values'
import { when, type OrderChange } from '@/families/orders/actions'
import type { CardView } from '@/families/orders/order'
import { buildUrl } from '@/runtime/url'

export const Status = { paid: 1, shipped: 2, completed: 3 } as const

/** A holding on its way to the member. */
export interface ListingOrder {
  id: Id
  ordersn?: string
  status?: Code
  statusstr?: string
  thumb?: string
  title?: string
  goods_num?: Amount
  price?: Amount
}

/** The one thing that a member can do to an order. */
export const orderActions = (id: Id, status?: Code, more?: Partial<OrderChange>) =>
  when(isSame(status, Status.shipped), {
    name: '确认收货',
    primary: true,
    question: '确认收货当前订单？',
    route: 'auction.order.finish',
    fields: { id },
    success: '确认收货成功',
    ...more,
  })

/**
 * `ended` holds at status 3 alone, so an order at 2 still counts as running. A missing `ordersn`
 * leaves the bare label, whereas a missing `goods_num` reaches the line as undefined.
 */
export const orderCard = ({ id, ordersn = '', status, statusstr, goods_num, ...goods }: ListingOrder): CardView => ({
  number: `订单编号：${ordersn}`,
  status: statusstr,
  ended: isSame(status, Status.completed),
  lines: [
    { thumb: goods.thumb, title: goods.title, total: goods_num, times: '数量：', price: `￥${figure(goods.price)}` },
  ],
  actions: orderActions(id, status, { ignoreMessage: true }),
  link: buildUrl('bid/detail', { id }),
})
