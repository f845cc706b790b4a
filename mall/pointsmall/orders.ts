/*
 * Keeps the orders of the points mall, from the split of a purchase's price to its parcel and
 * receipt. `purchaseOf` fixes what was bought and what it costs; the order carries that along, and
 * `rowOf` turns it into the texts a client shows. Routes find orders through the shared book
 * `orders` and change them in place, so a later list shows the new status.
 */
import {
  amount,
  daysAgo,
  defaultAddress,
  defineZone,
  done,
  expressReply,
  forMembers,
  now,
  orderBook,
  page,
  parcelFor,
  refuse,
  requires,
  type Address,
  type BookedOrder,
} from '../core/index.ts'
import { goodsById, type Goods, type Option } from '../core/shop/index.ts'
import { freightOf, POINTS, priceOf, pricesOf, priceText } from './goods.ts'

export const Status = { closed: -1, unpaid: 0, paid: 1, shipped: 2, completed: 3 }
/**
 * In the order of `Status`, shifted by one because closed is -1: unpaid, 0, is at index 1.
 */
const statusNames = ['已取消', '待付款', '待发货', '待收货', '已完成']

/**
 * Points and money grow with the count, freight is added once. Two pieces of a dearer thing at 100
 * yuan make a subtotal of 6600 and 13400, and a total of 6600 and 14000. Without an option
 * `marketprice` is undefined, and the prices fall back to the item's `minprice`.
 */
export function purchaseOf(item: Goods, option: Option | undefined, goods_num: number) {
  const unit = priceOf(item, option?.marketprice)
  const subtotal = { credit: unit.credit * goods_num, money: unit.money * goods_num }
  return {
    goods: {
      thumb: item.thumbs[0],
      title: item.title,
      optiontitle: option?.title ?? '',
      ...pricesOf(item, option?.marketprice),
    },
    goods_num,
    subtotal,
    total: { ...subtotal, money: subtotal.money + freightOf(item) },
  }
}

export type Purchase = ReturnType<typeof purchaseOf>

export interface PointsOrder extends BookedOrder, Purchase {
  address: Address
  pay_time?: string
  sendtime?: string
  finishtime?: string
}

/**
 * Item, count and status, oldest first.
 */
const past = [
  [1015, 2, Status.completed],
  [1040, 1, Status.closed],
  [1110, 1, Status.shipped],
  [1055, 3, Status.paid],
  [1110, 2, Status.unpaid],
] as const

export const orders = orderBook<PointsOrder>('DH', 83_001, (member) =>
  (member.hasHistory ? past : []).map(([id, count, status], n) => {
    // Ages run 9, 7, 5, 3, 1 days; a sixth entry would lie in the future. Later steps are taken
    // off the age: the shipped order, 5 days old, was paid 4.99 and sent 4.4 days ago. A closed
    // one, at -1, is below every step and has no such times.
    const [item, age] = [goodsById(id)!, 9 - n * 2]
    return {
      ...purchaseOf(item, item.options[0], count),
      status,
      address: defaultAddress(member)!,
      create_time: daysAgo(age),
      pay_time: status >= Status.paid ? daysAgo(age - 0.01) : '',
      sendtime: status >= Status.shipped ? daysAgo(age - 0.6) : '',
      finishtime: status === Status.completed ? daysAgo(age - 3) : '',
    }
  }),
)

/**
 * Goes by the time of sending, not the status, so a completed order still has its parcel.
 */
const parcelOf = ({ id, sendtime }: PointsOrder) => (sendtime ? parcelFor(id) : undefined)

/**
 * The spreads come first so that the order's own `id`, `status` and times win over fields of the
 * same name. Freight isn't stored: it is the total's money less the subtotal's.
 */
export function rowOf(order: PointsOrder) {
  const { id, order_sn, status, goods, goods_num, subtotal, total, create_time, pay_time, sendtime, finishtime } = order
  return {
    ...goods,
    ...parcelOf(order),
    id,
    logno: order_sn,
    status,
    status_str: statusNames[status + 1],
    statusstr: statusNames[status + 1],
    isreceive: status === Status.shipped,
    goods_num,
    credit: amount(total.credit),
    credit_type_str: POINTS,
    money: amount(subtotal.money),
    totalprice: amount(total.money),
    dispatch: amount(total.money - subtotal.money),
    real_pay_str: priceText(total),
    createtime: create_time,
    pay_time,
    sendtime,
    finishtime,
  }
}

export default defineZone({
  routes: forMembers({
    'creditshop.log.getlist': requires(['page'], (fields, member) => {
      const tab = Number(fields.order_status)
      // Tabs are one above the status: tab 1 asks for 0, unpaid. No tab, or 0, gives all orders,
      // and nowhere else do closed ones show.
      const found = orders.of(member).filter(({ status }) => !tab || status === tab - 1)
      return done(page(found.map(rowOf), fields))
    }),

    'creditshop.log.unidetail': orders.any(
      (order) => done({ address: order.address, goods: order.goods, log: rowOf(order) }),
      'logid',
    ),

    'creditshop.log.uniexpress': orders.paid((order) => {
      const shipping = { sentAt: order.sendtime, received: !!order.finishtime, address: order.address }
      return done(expressReply(parcelOf(order), shipping, { ...order.goods, total: order.goods_num }))
    }, 'logid'),

    'creditshop.log.setLogStatus': orders.any((order, _, { status }) => {
      // Two steps are open: '-1' closes an unpaid order and '1' completes a shipped one, which
      // then has status 3. Anything else leaves the order as it was, so a repeated request is
      // refused.
      if (status === '-1' && order.status === Status.unpaid) order.status = Status.closed
      else if (status === '1' && order.status === Status.shipped)
        Object.assign(order, { status: Status.completed, finishtime: now() })
      else return refuse('订单状态已变化，请刷新后重试')
      return done()
    }, 'logid'),
  }),
  samples: { 'pointsmall/order/detail': ['id=83003', 'id=83005'], 'pointsmall/order/logistics': 'id=83003' },
})
