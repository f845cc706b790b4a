/*
 * Takes a shop order from unpaid to paid and answers the pages around that step. Routes that need
 * an order still open for payment go through one wrapper, which finds the order among the member's
 * own and turns it away when `whyNotPayable` gives a reason. The routes that look at an order
 * after payment do their own lookup, since that wrapper is for orders still to be paid.
 */
import {
  checkTradePassword,
  defineZone,
  done,
  forMembers,
  partnerOffer,
  partnerPage,
  receiveFromChatApp,
  refuse,
  whyNotPayable,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { offersFor, ordersOf, outsidePayment, pay, type Order } from '../core/shop/index.ts'

/** Answers for an order that still waits for its money. */
const unpaid =
  (answer: (order: Order, member: Member, fields: Fields, session: Session) => Reply) =>
  (fields: Fields, member: Member, session: Session) => {
    // Only this member's orders are searched, so the id of somebody else's order finds nothing. A
    // missing id becomes NaN, which equals no id.
    const order = ordersOf(member).find(({ id }) => id === Number(fields.id))
    if (!order) return refuse('订单不存在')
    const reason = whyNotPayable(order)
    return reason ? refuse(reason) : answer(order, member, fields, session)
  }

const routes = forMembers({
  'order.pay.get_pay': unpaid((order, member) => done(offersFor(order, member))),
  'order.pay.check': unpaid(() => done()),

  'order.pay.pay_windows': () =>
    done({
      info: {
        pay_windows_status: 0,
        pay_windows_text: '',
        pay_windows_status_xfj: 1,
        pay_windows_text_xfj: '使用消费券兑换的商品不参与满减活动，确认继续吗？',
      },
    }),

  'order.pay.complete': unpaid((order, member, fields) => {
    // The order number has to agree with the id, so a request that mixes two orders stops before
    // the password is looked at.
    if (fields.ordersn !== order.ordersn) return refuse('订单信息有误')
    const refusal = checkTradePassword(fields, member, 'pay_pass')
    if (refusal) return refusal
    // `pay` comes last, after both checks have passed. It gives back a text when the payment fails
    // and something falsy when it went through.
    const fault = pay(order, member, fields.type ?? '', fields)
    return fault ? refuse(fault) : done()
  }),

  'order.pay.pay_success': ({ id }, member) => {
    const order = ordersOf(member).find((one) => one.id === Number(id))
    // Status 0 is still unpaid and -1 is closed, so both are refused here.
    if (!order || order.status < 1) return refuse('订单尚未支付')
    const { ordersn, price, pay_e_credit, paytype, address } = order
    return done({ order: { ordersn, price, pay_credit2: '0.00', pay_e_credit, paytype }, address })
  },

  'order.pay.send_to_shopz': unpaid((order, member, _, session) =>
    done(partnerOffer(member, session, outsidePayment(order))),
  ),

  /** The tester's phone reports a payment in the chat app. */
  'sample.chat_paid': ({ prepayid }, member) => {
    receiveFromChatApp(member, prepayid)
    return done()
  },

  'order.pay.orderstatus': ({ id }, member) =>
    ordersOf(member).some((order) => order.id === Number(id) && order.status > 0) ? done() : refuse('等待支付'),
})

export default defineZone({ routes, pages: partnerPage })
