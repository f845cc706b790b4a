/*
 * Keeps the orders whose goods are sent to a member, and serves their list, detail, tracking,
 * receipt, address and after-sales routes. Other modules build an order with `shippedGoods`, add
 * it to `pinxuanOrders` and pass it to `dispatch`, which marks it paid and ships it by a timer.
 * The stored status decides what a member may do next, while tracking is worked out from the
 * order's id and times. `rowOf` joins both into the row that the client gets.
 */
import {
  afterSalesRoutes,
  amount,
  byId,
  cents,
  daysAgo,
  defaultAddress,
  defineZone,
  done,
  expressDetail,
  forMembers,
  hasRefund,
  later,
  move,
  now,
  orderBook,
  page,
  parcelFor,
  refundFields,
  refuse,
  sampleRefund,
  search,
  type Address,
  type BookedOrder,
  type Member,
  type Refund,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'

export interface PinxuanOrder extends BookedOrder {
  /** 2: an order of the contribution shop. */
  goods_type: number
  goods: {
    thumb: string
    title: string
    goods_num: number
    goods_price: string
    give_credit_gx_num: string
    credit_type_str?: string
  }
  /**
   * A copy taken when the order is made, so replacing the fields of the address book entry later
   * leaves the order as it was.
   */
  address: Address
  remark: string
  /** The money, the receipts and the fee that it costs. */
  buy_price: string
  order_e_credit?: string
  pay_loss_credit_px: string
  /**
   * This and the next two times are filled in as the order advances; a missing one means that the
   * step has not been reached.
   */
  pay_time?: string
  delivery_time?: string
  finish_time?: string
  refund?: Refund
  /** How many more parcels it was sent in. */
  moreParcels?: number
}

/**
 * The numbers must rise with progress, since `pastOrders` compares them by size. `afterSales` is
 * what `rowOf` shows in place of the stored status.
 */
export const OrderStatus = { unpaid: 0, reserved: 1, toShip: 5, shipped: 6, received: 7, afterSales: 8 } as const
const statusNames: Record<number, string> = {
  0: '待付款',
  1: '预约中',
  5: '待发货',
  6: '待收货',
  7: '已收货',
  8: '退换货',
}

/** One piece of goods, as an order that is shipped holds it. */
export const shippedGoods = (member: Member, { thumb, title }: { thumb: string; title: string }, price: string) => ({
  goods_type: 1,
  goods: { thumb, title, goods_num: 1, goods_price: price, give_credit_gx_num: '0.00' },
  address: { ...defaultAddress(member)! },
  remark: '',
  buy_price: price,
  pay_loss_credit_px: amount(Math.ceil(cents(price) * 0.02)),
})

function pastOrders(member: Member) {
  // The times follow from the status: a paid order gets a payment time, one past `toShip` also a
  // delivery time one day later. With 8 days, it was paid 8 days ago and sent 7 days ago. `more`
  // is spread last, so it can replace any field.
  const past = (goodsid: number, status: number, days: number, more: Partial<PinxuanOrder> = {}) => ({
    ...shippedGoods(member, goodsById(goodsid)!, goodsById(goodsid)!.minprice),
    status,
    create_time: daysAgo(days),
    ...(status > 0 && { pay_time: daysAgo(days) }),
    ...(status > 5 && { delivery_time: daysAgo(days - 1) }),
    ...more,
  })
  if (!member.hasHistory) return []
  // The order of the entries matters, because the samples at the end refer to them by id: 70002 is
  // the one with a refund, 70003 the one in several parcels, 70004 the one still to ship.
  return [
    past(1002, OrderStatus.received, 21, { goods_type: 2, finish_time: daysAgo(17) }),
    past(1032, OrderStatus.shipped, 8, {
      refund: sampleRefund({ rtype: 1, status: 3, applyprice: '20.00', reason: '其它' }),
    }),
    past(1044, OrderStatus.shipped, 3, { moreParcels: 4 }),
    past(1056, OrderStatus.toShip, 1),
    past(1062, OrderStatus.reserved, 0.5),
    past(1008, OrderStatus.unpaid, 0.2, { goods_type: 2 }),
  ]
}

export const pinxuanOrders = orderBook<PinxuanOrder>('PX', 70_001, pastOrders)

/** Marks an order as paid. It leaves the warehouse a minute later. */
export function dispatch(order: PinxuanOrder) {
  // Changes the object in place, so callers must pass the order that `add` gave them and not a
  // copy of it.
  Object.assign(order, { status: OrderStatus.toShip, pay_time: now() })
  later(() => Object.assign(order, { status: OrderStatus.shipped, delivery_time: now() }))
}

/**
 * There is no parcel until `delivery_time` is set, and `finish_time` alone decides whether it
 * counts as received.
 */
const trackingFor = ({ id, delivery_time, finish_time, address }: PinxuanOrder) =>
  expressDetail(delivery_time ? parcelFor(id) : undefined, { sentAt: delivery_time, received: !!finish_time, address })

function rowOf(order: PinxuanOrder) {
  // The raw refund is taken out of the row; `refundFields` supplies the client's form of it.
  const { refund: _, ...fields } = order
  const { express_name, express_sn } = trackingFor(order)
  // Only the row shows the after-sales status. The order keeps its own, which the checks in the
  // routes below rely on.
  const status = hasRefund(order) ? OrderStatus.afterSales : order.status
  return {
    ...fields,
    ...refundFields(order),
    express_name,
    express_sn,
    status,
    status_name: statusNames[status],
    goods_buy_price: order.buy_price,
  }
}

const withOrder = (handler: Parameters<typeof pinxuanOrders.any>[0]) => pinxuanOrders.any(handler, 'order_goods_id')

export default defineZone({
  routes: {
    ...forMembers({
      'ryb.order.order_list': (fields, member) =>
        done(page(search(pinxuanOrders.of(member).map(rowOf), fields), fields)),
      'ryb.order.order_detail': withOrder((order) => done({ detail: rowOf(order) })),
      'ryb.order.order_express': withOrder((order) => {
        // Further parcels take the ids that follow the order's own: order 70003 with 4 more uses
        // 70004 to 70007. Without `moreParcels` the list is empty.
        const express_sn_list = Array.from(
          { length: order.moreParcels ?? 0 },
          (_, n) => parcelFor(order.id + n + 1).expresssn,
        )
        return done({ detail: { ...order.goods, ...trackingFor(order), express_sn_list } })
      }),
      'ryb.order.order_finish': withOrder((order) => {
        // Receipt can be confirmed only while the order is shipped, so a second confirmation is
        // refused and the first finish time stays.
        if (order.status !== OrderStatus.shipped) return refuse('该订单不能确认收货')
        Object.assign(order, { status: OrderStatus.received, finish_time: now() })
        return done()
      }),
      'ryb.order.update_address': withOrder((order, member, { address_id }) => {
        const address = byId(member.addresses, address_id)
        if (!address) return refuse('收货地址不存在')
        // Once the timer in `dispatch` has run, the parcel is on its way and the address is fixed.
        if (order.status !== OrderStatus.toShip) return refuse('订单已发货，不能修改地址')
        order.address = { ...address }
        return done()
      }),
    }),
    ...afterSalesRoutes({
      prefix: 'ryb.refund',
      orders: pinxuanOrders.of,
      // After-sales has a stage for shipped orders only; `undefined` stands for none.
      stage: ({ status }) => (status === OrderStatus.shipped ? 'shipped' : undefined),
      // The limit is the money paid. For a pick-up from the exchange shop that is half of the
      // price, as the other half was paid in receipts.
      maxRefund: (order) => order.buy_price,
      payBack(order, member, refunded) {
        move(member, 'credit2', refunded, `订单${order.order_sn}售后退款`)
        // Ends the shipped stage, so the repaid order has no after-sales stage left and its
        // receipt can't be confirmed again.
        order.status = OrderStatus.received
      },
      typesAsRecord: true,
    }),
  },
  samples: {
    'pinxuan/order/detail': ['id=70003', 'id=70004', 'id=70006'],
    'pinxuan/order/logistics': 'id=70003',
    'pinxuan/order/refund': 'id=70003',
    'pinxuan/order/progress': 'id=70002',
    'pinxuan/order/express': 'id=70002',
    'pinxuan/order/address': 'orderid=70004&id=301',
  },
})
