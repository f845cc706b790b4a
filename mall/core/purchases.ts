// What any zone needs to take orders and payments of its own.
import { Hono } from 'hono'
import { lotsFor, take } from './assets.ts'
import { now, nowSeconds } from './clock.ts'
import type { Member } from './members.ts'
import { byId, refuse, type Fields, type Reply } from './reply.ts'
import type { Session } from './session.ts'
import { memberState } from './state.ts'

/** The address that a confirmation proposes. */
export const defaultAddress = ({ addresses }: Member) => addresses.find(({ isdefault }) => isdefault) ?? addresses[0]

/** What every order has. */
export interface BookedOrder {
  id: number
  order_sn: string
  /** -1: closed; 0: to be paid; above 0: paid. */
  status: number
  create_time: string
}

type NewOrder<Order> = Omit<Order, keyof BookedOrder> & Partial<Order>

/**
 * A zone's orders, member by member. Ids count up from `firstId`, and `past` gives the sample orders, the oldest first.
 */
export function orderBook<Order extends BookedOrder>(
  prefix: string,
  firstId: number,
  past: (member: Member) => NewOrder<Order>[] = () => [],
) {
  function book(orders: Order[], fields: NewOrder<Order>) {
    const id = firstId + orders.length
    const create_time = fields.create_time ?? now()
    const order = { id, order_sn: prefix + create_time.replace(/\D/g, '') + id, status: 0, create_time, ...fields }
    orders.unshift(order as Order)
    return order as Order
  }

  /** The newest first. */
  const of = memberState((member) => {
    const orders: Order[] = []
    for (const fields of past(member)) book(orders, fields)
    return orders
  })

  type Handler = (order: Order, member: Member, fields: Fields, session: Session) => Reply
  /** A route about the order whose id is in `field`, unless `refusal` has a reason against it. */
  const route =
    (refusal: (order: Order) => string | false) =>
    (handler: Handler, field = 'id') =>
    (fields: Fields, member: Member, session: Session) => {
      const order = byId(of(member), fields[field])
      const reason = order ? refusal(order) : '订单不存在'
      return reason ? refuse(reason) : handler(order!, member, fields, session)
    }

  return {
    of,
    add: (member: Member, fields: NewOrder<Order>) => book(of(member), fields),
    any: route(() => false),
    unpaid: route(whyNotPayable),
    paid: route(({ status }) => status < 1 && '订单尚未支付'),
  }
}

export const whyNotPayable = ({ status }: { status: number }) =>
  status > 0 ? '该订单已支付，请在“我的订单”中查看' : status < 0 && '该订单已关闭'

/** One part of a price: so many cents' worth of an asset. */
export interface Cost {
  credit: string
  name: string
  cents: number
}

/** Why the member can't pay these costs, if so. */
export function shortage(member: Member, costs: Cost[]) {
  const short = costs.find(({ credit, cents }) => cents > 0 && !lotsFor(member, credit, cents).length)
  return short && `${short.name}不足`
}

/** Takes all of the costs and writes the ledgers, or takes none and returns the refusal. */
export function charge(member: Member, costs: Cost[], remark: string) {
  const reason = shortage(member, costs)
  if (reason) return refuse(reason)
  for (const { credit, cents } of costs) take(member, credit, lotsFor(member, credit, cents), remark)
}

/** An order that is paid outside the mall. `settle` runs when the money arrives, if the order is still unpaid then. */
interface OutsidePayment {
  order: { status: number }
  order_sn: string
  settle: () => void
}

function receive(payment?: OutsidePayment) {
  if (payment?.order.status === 0) payment.settle()
}

const chatAppPayments = memberState(() => new Map<string, OutsidePayment>())

/** A cashier's `wechat` block. The sample phone asks the tester how the payment ends. */
export function chatAppOffer(member: Member, payment: OutsidePayment) {
  chatAppPayments(member).set(payment.order_sn, payment)
  return {
    success: true,
    appid: 'wx3f0c5d1b7a9e2468',
    partnerid: '1600000001',
    prepayid: [payment.order_sn],
    package: 'Sign=WXPay',
    noncestr: crypto.randomUUID().replaceAll('-', ''),
    timestamp: nowSeconds(),
    sign: 'SAMPLE',
  }
}

export const receiveFromChatApp = (member: Member, prepayid = '') => receive(chatAppPayments(member).get(prepayid))

/** Whoever scans a code has a session of their own, so these are found by a token. */
const partnerPayments = new Map<string, OutsidePayment & { price: string }>()

/** The result that a QR code is drawn from. Its URL opens `partnerPage`. */
export function partnerOffer({ mobile }: Member, { origin }: Session, payment: OutsidePayment & { price: string }) {
  const token = crypto.randomUUID()
  partnerPayments.set(token, payment)
  return { pay_url: `${origin}/app/partner?token=${token}`, ordersn: payment.order_sn, mobile }
}

/** The payment partner's page. */
export const partnerPage = new Hono().all('/app/partner', (c) => {
  const payment = partnerPayments.get(c.req.query('token') ?? '')
  if (!payment) return c.notFound()
  if (c.req.method === 'POST') receive(payment)
  const { order, order_sn, price } = payment
  const outcome = order.status < 0 ? '订单已关闭' : order.status ? '支付成功' : '<button>确认支付</button>'
  return c.html(`<!doctype html><html lang="zh-CN"><meta name="viewport" content="width=device-width">
<title>云收款</title><style>
body { margin: 0; font: 16px/1.6 system-ui; text-align: center; background: #f7f7f7 }
form { margin: 12vh 24px; padding: 40px 24px; border-radius: 16px; background: #fff }
b { display: block; font-size: 40px }
button { width: 100%; margin-top: 32px; padding: 12px; border: 0; border-radius: 24px; background: #07c160; color: #fff; font: inherit }
</style><form method="post">澜禾集市<br>订单 ${order_sn}<b>￥${price}</b>${outcome}</form></html>`)
})
