import { Hono } from 'hono'
import {
  checkTradePassword,
  defineZone,
  done,
  forMembers,
  refuse,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { offersFor, ordersOf, pay, settle, type Order } from '../core/shop/index.ts'

/** Answers for an order that still waits for its money. */
const unpaid =
  (answer: (order: Order, member: Member, fields: Fields, session: Session) => Reply) =>
  (fields: Fields, member: Member, session: Session) => {
    const order = ordersOf(member).find(({ id }) => id === Number(fields.id))
    if (!order) return refuse('订单不存在')
    if (order.status > 0) return refuse('该订单已支付，请在“我的订单”中查看')
    if (order.status < 0) return refuse('该订单已关闭')
    return answer(order, member, fields, session)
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
    if (fields.ordersn !== order.ordersn) return refuse('订单信息有误')
    const refusal = checkTradePassword(fields, member, 'pay_pass')
    if (refusal) return refusal
    const fault = pay(order, member, fields.type ?? '', fields)
    return fault ? refuse(fault) : done()
  }),

  'order.pay.pay_success': ({ id }, member) => {
    const order = ordersOf(member).find((one) => one.id === Number(id))
    if (!order || order.status < 1) return refuse('订单尚未支付')
    const { ordersn, price, pay_e_credit, paytype, address } = order
    return done({ order: { ordersn, price, pay_credit2: '0.00', pay_e_credit, paytype }, address })
  },

  'order.pay.send_to_shopz': unpaid((order, { mobile }, _, { origin }) => {
    const token = crypto.randomUUID()
    collecting.set(token, order)
    return done({ pay_url: `${origin}/app/partner?token=${token}`, ordersn: order.ordersn, mobile })
  }),

  /** The tester's phone reports a payment in the chat app. An order's number is its `prepayid`. */
  'sample.chat_paid': ({ prepayid }, member) => {
    const order = ordersOf(member).find(({ ordersn, status }) => ordersn === prepayid && status === 0)
    if (order) settle(order, 21)
    return done()
  },

  'order.pay.orderstatus': ({ id }, member) =>
    ordersOf(member).some((order) => order.id === Number(id) && order.status > 0) ? done() : refuse('等待支付'),
})

/** The orders for which the payment partner has been asked to collect. */
const collecting = new Map<string, Order>()

/** The partner's page, as whoever scans the code finds it on a phone of their own. */
const partner = new Hono()

partner.all('/app/partner', (c) => {
  const order = collecting.get(c.req.query('token') ?? '')
  if (!order) return c.notFound()
  if (c.req.method === 'POST' && order.status === 0) settle(order, 21)
  const outcome = order.status < 0 ? '订单已关闭' : order.status ? '支付成功' : '<button>确认支付</button>'
  return c.html(`<!doctype html><html lang="zh-CN"><meta name="viewport" content="width=device-width">
<title>云收款</title><style>
body { margin: 0; font: 16px/1.6 system-ui; text-align: center; background: #f7f7f7 }
form { margin: 12vh 24px; padding: 40px 24px; border-radius: 16px; background: #fff }
b { display: block; font-size: 40px }
button { width: 100%; margin-top: 32px; padding: 12px; border: 0; border-radius: 24px; background: #07c160; color: #fff; font: inherit }
</style><form method="post">澜禾集市<br>订单 ${order.ordersn}<b>￥${order.price}</b>${outcome}</form></html>`)
})

export default defineZone({ routes, pages: partner })
