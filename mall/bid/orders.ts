/*
 * Keeps the orders by which goods travel from a holding to the member. `sendOut` opens an order
 * with status 1 and a delayed step ships it; the routes then list, show, track and finish what the
 * book holds. The shape of the address decides whether there is a parcel: a member's own address
 * leads to a delivery, the pickup point does not.
 */
import {
  amount,
  cents,
  daysAgo,
  defaultAddress,
  defineZone,
  done,
  expressReply,
  forMembers,
  later,
  now,
  orderBook,
  page,
  parcelFor,
  refuse,
  requires,
  type Address,
  type BookedOrder,
  type Member,
} from '../core/index.ts'
import type { Holding } from './holdings.ts'
import { pickupPoint, wares } from './lots.ts'

/** A holding on its way to the member: 1 to be shipped, 2 shipped, 3 completed. */
interface SendOrder extends BookedOrder, Pick<Holding, 'title' | 'thumb' | 'price' | 'coin'> {
  address: Address | typeof pickupPoint
  sentAt?: string
}

/** Their ids run from 91001. */
const orders = orderBook<SendOrder>('ZT', 91_001, (member) =>
  (member.hasHistory ? [3, 3, 2, 1] : []).map((status, n) => {
    const { title, thumbs, marketprice } = wares[(n * 9 + 4) % wares.length]!
    // The samples are 11, 7.6, 4.2 and 0.8 days old, so the completed ones lie furthest back.
    const create_time = daysAgo(11 - n * 3.4)
    // The second sample is a pickup for every member; the others become one when there is no
    // default address.
    const address = (n !== 1 && defaultAddress(member)) || pickupPoint
    const goods = { title, thumb: thumbs[0]!, price: cents(marketprice), coin: n % 2 ? 0 : 400 }
    return { ...goods, status, create_time, address, sentAt: status > 1 ? create_time : undefined }
  }),
)

/** Turns a holding into an order, which ships by itself. */
export function sendOut(member: Member, holding: Holding, address: SendOrder['address']) {
  const { title, thumb, price, coin } = holding
  // Set at once, not in the delayed step, so that a second request finds the holding gone from the
  // collectable stages.
  holding.stage = 'collected'
  // The address is copied, so a later edit of the member's entry leaves the order as it was.
  const order = orders.add(member, { title, thumb, price, coin, address: { ...address }, status: 1 })
  // Cannot overwrite a completed order, since `auction.order.finish` refuses status 1.
  later(() => Object.assign(order, { status: 2, sentAt: now() }))
}

/**
 * The pickup point has a `name` but no `realname`, which tells the two kinds apart.
 */
const isDelivered = ({ address }: SendOrder) => 'realname' in address
const parcelOf = (order: SendOrder) => (isDelivered(order) && order.sentAt ? parcelFor(order.id) : undefined)

const orderRow = (order: SendOrder) => ({
  id: order.id,
  ordersn: order.order_sn,
  status: order.status,
  statusstr: ['待发货', '待收货', '已完成'][order.status - 1],
  title: order.title,
  thumb: order.thumb,
  goods_num: 1,
  price: amount(order.price),
  now_price: amount(order.price),
  coin: amount(order.coin),
  money: amount(order.price - order.coin),
  is_send: Number(isDelivered(order)),
  createtime: order.create_time,
  ...parcelOf(order),
})

export default defineZone({
  routes: forMembers({
    'auction.get_goods_order': requires(['page'], (fields, member) => {
      const listed = orders.of(member).filter(({ status }) => !fields.status || status === Number(fields.status))
      return done(page(listed.map(orderRow), fields, 10))
    }),

    'auction.buy_order_detail': orders.any((order) => done({ order: orderRow(order), address: order.address })),

    'auction.order.finish': orders.any((order) => {
      if (order.status !== 2) return refuse('该订单不能确认收货')
      order.status = 3
      return done()
    }),

    'auction.order.get_express': orders.any((order) => {
      const { sentAt, status, address, title, thumb } = order
      const shipping = { sentAt, address, received: status === 3 }
      return done(expressReply(parcelOf(order), shipping, [{ title, thumb, total: 1 }]))
    }),
  }),
})
