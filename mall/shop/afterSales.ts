/*
 * Works out refunds for the shop and hands its rules to the shared refund routes. The ceiling and
 * the share paid back both rest on paidFor, so they must stay in step.
 */
import { afterSalesRoutes, amount, cents, defineZone, move, type Member } from '../core/index.ts'
import { assetThatPaid, ordersOf, type Order } from '../core/shop/index.ts'

/** The price, and what was taken from the balance when the order was made. */
const paidFor = (order: Order) => cents(order.price) + cents(order.deductcredit2)

/**
 * If an asset paid, its share is scaled: with pay_e_credit 50.00, paidFor 10000 and refunded 4000,
 * 2000 goes back. Otherwise refunded goes to credit2 unscaled.
 */
function payBack(order: Order, member: Member, refunded: number) {
  const asset = assetThatPaid(order)
  const num = asset ? Math.round((cents(order.pay_e_credit) * refunded) / paidFor(order)) : refunded
  move(member, asset ?? 'credit2', num, `订单${order.ordersn}售后退款`)
  Object.assign(order, { status: -1, remarkclose: '售后退款完成' })
}

export default defineZone({
  routes: afterSalesRoutes({
    prefix: 'order.refund',
    orders: ordersOf,
    stage: ({ status }) => (status === 1 ? 'paid' : status === 2 ? 'shipped' : undefined),
    maxRefund: (order) => amount(paidFor(order)),
    payBack,
  }),
  samples: {
    'order/refund': ['id=30001', 'id=20030'],
    'order/progress': ['id=20030', 'id=20025', 'id=30002', 'id=30003'],
    'order/express': 'id=30002',
  },
})
