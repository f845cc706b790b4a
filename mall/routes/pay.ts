/*
 * Takes payment for orders, either at once with the payment password or through a partner's page
 * opened on another device. `unpaid` finds the order and lets it through while its status is 0.
 * For the partner, 'order.pay.send_to_shopz' files the order under a token, the page settles that
 * same object, and the member's 'order.pay.orderstatus' then sees the change.
 */
import { Hono } from 'hono'
import type { Member } from '../member.ts'
import type { Order } from '../orders.ts'
import { offersFor, pay, settle } from '../payment.ts'
import { done, forMembers, refuse, type Fields, type Reply } from '../reply.ts'
import type { Visit } from '../visit.ts'

/** Answers for an order that still waits for its money. */
const unpaid =
  (answer: (order: Order, member: Member, fields: Fields, visit: Visit) => Reply) =>
  (fields: Fields, member: Member, visit: Visit) => {
    // Looks among the member's own orders; a missing `id` becomes NaN and matches none.
    const order = member.orders.find(({ id }) => id === Number(fields.id))
    if (!order) return refuse('订单不存在')
    if (order.status > 0) return refuse('该订单已支付，请在“我的订单”中查看')
    if (order.status < 0) return refuse('该订单已关闭')
    return answer(order, member, fields, visit)
  }

export const cashier = forMembers({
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
    // `id` has already found the order; `ordersn` must belong to the same one.
    if (fields.ordersn !== order.ordersn) return refuse('订单信息有误')
    if (fields.pay_pass !== member.paypassword) return refuse('交易密码错误，请重新输入')
    // `pay` gives back the reason when it fails, and nothing when it succeeds.
    const fault = pay(order, member, fields.type ?? '', fields)
    return fault ? refuse(fault) : done()
  }),

  'order.pay.pay_success': ({ id }, { orders }) => {
    // Not wrapped in `unpaid`, which would refuse the very orders this one is for.
    const order = orders.find((one) => one.id === Number(id))
    if (!order || order.status < 1) return refuse('订单尚未支付')
    const { ordersn, price, pay_e_credit, paytype, address } = order
    return done({ order: { ordersn, price, pay_credit2: '0.00', pay_e_credit, paytype }, address })
  },

  'order.pay.send_to_shopz': unpaid((order, { mobile }, _, { origin }) => {
    const token = crypto.randomUUID()
    // The order itself is kept, not a copy, so settling it changes the member's order. Entries
    // aren't removed: the page can be loaded again after payment and then shows the outcome.
    collecting.set(token, order)
    return done({ pay_url: `${origin}/app/partner?token=${token}`, ordersn: order.ordersn, mobile })
  }),

  'order.pay.orderstatus': ({ id }, { orders }) =>
    orders.some((order) => order.id === Number(id) && order.status > 0) ? done() : refuse('等待支付'),
})

/** The orders for which the payment partner has been asked to collect. */
const collecting = new Map<string, Order>()

/** The partner's page, as whoever scans the code finds it on a phone of their own. */
export const partner = new Hono()

partner.all('/app/partner', (c) => {
  // Without a token the key is '', which no order is filed under.
  const order = collecting.get(c.req.query('token') ?? '')
  if (!order) return c.notFound()
  // Opening the page by GET just shows it. The status check keeps a second POST from settling
  // again.
  if (c.req.method === 'POST' && order.status === 0) settle(order, 21)
  // Read after settling, so the answer to the POST already tells the new status. The button is
  // there while the order is unpaid, and its form has no action, so it posts back to the same
  // address, token included.
  const outcome = order.status < 0 ? '订单已关闭' : order.status ? '支付成功' : '<button>确认支付</button>'
  return c.html(`<!doctype html><html lang="zh-CN"><meta name="viewport" content="width=device-width">
<title>云收款</title><style>
body { margin: 0; font: 16px/1.6 system-ui; text-align: center; background: #f7f7f7 }
form { margin: 12vh 24px; padding: 40px 24px; border-radius: 16px; background: #fff }
b { display: block; font-size: 40px }
button { width: 100%; margin-top: 32px; padding: 12px; border: 0; border-radius: 24px; background: #07c160; color: #fff; font: inherit }
</style><form method="post">澜禾集市<br>订单 ${order.ordersn}<b>￥${order.price}</b>${outcome}</form></html>`)
})
