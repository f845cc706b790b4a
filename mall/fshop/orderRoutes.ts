/*
 * Lists the F-mall's orders, shows their parcels and moves them on: an unpaid order can be
 * cancelled, a shipped one confirmed or refunded. The list and the detail share one row builder,
 * while a split shipment is also broken down into packages. Changes of status are written straight
 * to the order that the order book hands over.
 */
import {
  afterSalesRoutes,
  amount,
  cents,
  defineZone,
  done,
  expressDetail,
  forMembers,
  linesInPackage,
  move,
  packageIndex,
  page,
  refundFields,
  refuse,
  requires,
  type Member,
} from '../core/index.ts'
import { fshopOrders, type FshopOrder } from './orders.ts'

/**
 * Indexed by status; the key for closed orders is quoted because a bare negative number can't be a
 * key.
 */
const names = { '-1': '已关闭', 0: '待付款', 1: '待发货', 2: '待收货', 3: '已完成' }

/** An order as the list and the detail read it. */
function orderRow(order: FshopOrder) {
  // The refund is taken out so that it isn't passed on raw; refundFields supplies what the reader
  // sees of it.
  const { goods, parcels, refund: _, ...row } = order
  // With exactly one parcel its express fields are merged into the row. With none or several, that
  // spread adds nothing, and send_type 1 points to the packages instead.
  const isSplit = parcels.length > 1
  return {
    ...row,
    ...refundFields(order),
    ...(!isSplit && parcels[0]),
    status_name: names[order.status],
    send_type: Number(isSplit),
    goods: goods.map((line) => ({
      ...line,
      goods_price: line.start_price,
      price: amount(cents(line.start_price) * line.total),
    })),
    goods_price_all: order.price,
    give_f_point_value: order.give_f_point,
  }
}

/**
 * Packages are numbered from 1 for the reader, while linesInPackage takes the index from 0.
 */
const packagesOf = ({ id, parcels, goods }: FshopOrder) =>
  parcels.map((parcel, n) => ({
    ...parcel,
    order_id: id,
    send_type: n + 1,
    goods: linesInPackage(goods, n, parcels.length),
  }))

const routes = forMembers({
  'f_shop.order.order_list': requires(['page'], (fields, member: Member) => {
    // The status is tested as text, so '0' still filters for unpaid orders; only an absent or
    // empty one lists them all.
    const orders = fshopOrders.of(member).filter(({ status }) => !fields.status || status === Number(fields.status))
    return done(page(orders.map(orderRow), fields, 10))
  }),

  'f_shop.order.order_detail': fshopOrders.any(
    (order) =>
      done({
        statustr: names[order.status],
        detail: orderRow(order),
        order_goods: order.parcels.length > 1 ? packagesOf(order) : [],
      }),
    'order_id',
  ),

  'f_shop.order.cancel': fshopOrders.unpaid((order) => {
    order.status = -1
    return done()
  }),

  'f_shop.order.order_finish': fshopOrders.any((order) => {
    // Only an order on its way can be completed, which also refuses a second confirmation.
    if (order.status !== 2) return refuse('该订单不能确认收货')
    order.status = 3
    return done()
  }, 'order_id'),

  'f_shop.order.order_express': fshopOrders.paid((order, _member, { bundle }) => {
    const bundlelist = packagesOf(order)
    // Undefined for an order without parcels: the detail then has no parcel or sending time and
    // shows all goods of the order.
    const one = bundlelist[packageIndex(bundle)]
    const parcel = one && { expresscom: one.express_name, expresssn: one.express_sn }
    // The time of payment serves as the time of sending.
    const shipping = { sentAt: one && order.pay_time, received: order.status === 3, address: order.address }
    return done({ detail: { ...expressDetail(parcel, shipping), goods: one?.goods ?? order.goods }, bundlelist })
  }, 'order_id'),
})

const afterSales = afterSalesRoutes({
  prefix: 'f_shop.refund',
  orders: fshopOrders.of,
  // Only status 2 has a stage for after-sales; every other status gives undefined.
  stage: ({ status }) => (status === 2 ? 'shipped' : undefined),
  maxRefund: ({ price }) => price,
  payBack(order, member, refunded) {
    // The refund goes to credit2, whichever asset paid. Closing the order afterwards also takes
    // away its after-sales stage.
    move(member, 'credit2', refunded, `F商城订单${order.order_sn}售后退款`)
    order.status = -1
  },
})

/**
 * The sample ids refer to the past orders, which are numbered from 50001.
 */
export default defineZone({
  routes: { ...routes, ...afterSales },
  samples: {
    'fshop/order/detail': ['id=50004', 'id=50003', 'id=50007'],
    'fshop/order/bundle': { query: 'id=50004', blank: 'withoutLists' },
    'fshop/order/logistics': ['id=50005', 'id=50004&sendtype=3&bundle=67'],
    'fshop/order/refund': 'id=50005',
    'fshop/order/progress': 'id=50003',
    'fshop/order/express': 'id=50003',
  },
})
