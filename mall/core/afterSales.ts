import { later, now, SECOND } from './clock.ts'
import type { Member } from './members.ts'
import { amount, cents } from './money.ts'
import { done, forMembers, refuse, requires, type Fields, type Reply, type Routes } from './reply.ts'
import { couriers, parcelFor } from './tracking.ts'

/** An after-sales application. */
export interface Refund {
  /** 0: refund; 1: return; 2: exchange. */
  rtype: number
  /** -1: refused; 0: waiting; 1: finished; 3: to be sent back; 4: sent back; 5: new goods are on their way. */
  status: -1 | 0 | 1 | 3 | 4 | 5
  reason: string
  content: string
  applyprice: string
  imgs: string[]
  createtime: string
  reply?: string
  express?: string
  expresscom?: string
  expresssn?: string
}

/** An order of any zone keeps its newest application in `refund`. */
export interface Refundable {
  id: number
  refund?: Refund
}

export const hasRefund = ({ refund }: Refundable) => !!refund && refund.status !== -1 && refund.status !== 1

/** The after-sales fields of an order's row. A refusal leaves the member free to apply again. */
export const refundFields = (order: Refundable) => ({
  refundstate: order.refund?.status === 1 ? 3 : Number(hasRefund(order)),
  refundid: order.refund ? order.id + 500_000 : 0,
})

/** An application for a sample order. */
export const sampleRefund = (refund: Pick<Refund, 'status' | 'applyprice'> & Partial<Refund>): Refund => ({
  rtype: 0,
  reason: '不想要了',
  content: '',
  imgs: [],
  createtime: now(),
  ...refund,
})

interface AfterSales<Order> {
  /** What the five routes begin with: 'order.refund'. */
  prefix: string
  orders: (member: Member) => Order[]
  /** Before shipment only a refund is offered, afterwards all three types; nothing where neither applies. */
  stage: (order: Order) => 'paid' | 'shipped' | undefined
  /** The most that can be refunded, as the server writes amounts. */
  maxRefund: (order: Order) => string
  /** Gives back so many cents' worth of the payment, and closes the order. */
  payBack: (order: Order, member: Member, cents: number) => void
  /** `reasons` is a record of names by code, not a list. */
  typesAsRecord?: boolean
}

const typeNames = ['退款（仅退款不退货）', '退货退款', '换货']
const MERCHANT_DELAY = 45 * SECOND
const returnTo = {
  refundaddress: {
    name: '澜禾售后仓',
    mobile: '0573-82001688',
    province: '浙江省',
    city: '嘉兴市',
    area: '秀洲区',
    address: '物流园北路18号3号库',
  },
  message: '请保持包装完好，并在包裹内附上订单编号。',
}

/**
 * A zone's five after-sales routes. The merchant answers each step within a minute, and refuses an application whose
 * explanation says 拆封.
 */
export function afterSalesRoutes<Order extends Refundable>(zone: AfterSales<Order>): Routes {
  const withOrder = (
    names: string[],
    handler: (order: Order, fields: Fields, member: Member, origin: string) => Reply,
  ) =>
    requires(['id', ...names], (fields, member: Member, { origin }: { origin: string }) => {
      const order = zone.orders(member).find(({ id }) => id === Number(fields.id))
      if (!order) return refuse('订单不存在')
      if (names.includes('refundid') && Number(fields.refundid) !== refundFields(order).refundid)
        return refuse('售后申请已变更，请返回后重试')
      return handler(order, fields, member, origin)
    })

  const typesOf = (order: Order) => (zone.stage(order) === 'paid' ? [0] : [0, 1, 2])

  /** Stores a step of the member's. The merchant answers it unless the member has changed or withdrawn it by then. */
  function awaitMerchant(order: Order, member: Member, refund: Refund) {
    order.refund = refund
    later(() => {
      if (order.refund !== refund) return
      if (refund.content.includes('拆封')) Object.assign(refund, { status: -1, reply: '商品已拆封使用，影响二次销售' })
      else if (refund.status === 0 && refund.rtype !== 0) refund.status = 3
      else if (refund.rtype === 2) refund.status = 5
      else {
        refund.status = 1
        zone.payBack(order, member, cents(refund.applyprice))
      }
    }, MERCHANT_DELAY)
    return done()
  }

  function refundRow({ id, refund }: Order, origin: string) {
    if (!refund) return false
    const { expresscom: rexpresscom, expresssn: rexpresssn } = parcelFor(id + 1)
    return {
      ...refund,
      images: refund.imgs.map((name) => `${origin}/app_upload/images/${name}`),
      ...(refund.status >= 3 && returnTo),
      ...(refund.status === 5 && { rexpresscom, rexpresssn }),
    }
  }

  return forMembers({
    [`${zone.prefix}.getrefund`]: withOrder([], (order, _fields, _member, origin) => {
      if (!order.refund && !zone.stage(order)) return refuse('该订单不能申请售后')
      const types = typesOf(order).map((id) => ({ id, str: typeNames[id]! }))
      return done({
        order: { ...refundFields(order), refundprice: zone.maxRefund(order) },
        reasons: zone.typesAsRecord ? Object.fromEntries(types.map(({ id, str }) => [id, str])) : types,
        refund: refundRow(order, origin),
        express_list: couriers.map(({ name, express }) => ({ name, express })),
      })
    }),

    [`${zone.prefix}.submit`]: withOrder(['refundid', 'rtype', 'reason', 'images'], (order, fields, member) => {
      const rtype = Number(fields.rtype)
      const price = cents(fields.price ?? '')
      if (!zone.stage(order) || !typesOf(order).includes(rtype)) return refuse('该订单不能申请此类售后')
      if (order.refund && order.refund.status > 0) return refuse('商家已处理，不能再修改申请')
      if (rtype !== 2 && !(price > 0)) return refuse('请输入退款金额')
      if (rtype !== 2 && price > cents(zone.maxRefund(order)))
        return refuse(`退款金额不能超过${zone.maxRefund(order)}元`)
      return awaitMerchant(order, member, {
        rtype,
        status: 0,
        reason: fields.reason!,
        content: fields.content ?? '',
        applyprice: amount(price || 0),
        imgs: JSON.parse(fields.images!),
        createtime: now(),
      })
    }),

    [`${zone.prefix}.express`]: withOrder(
      ['refundid', 'express', 'expresscom', 'expresssn'],
      (order, fields, member) => {
        const { express, expresscom, expresssn } = fields
        if (order.refund?.status !== 3 && order.refund?.status !== 4) return refuse('当前不需要填写快递单号')
        if (!couriers.some((one) => one.express === express && one.name === expresscom))
          return refuse('请重新选择快递公司')
        return awaitMerchant(order, member, { ...order.refund, status: 4, express, expresscom, expresssn })
      },
    ),

    [`${zone.prefix}.cancel`]: withOrder([], (order) => {
      if (!order.refund || order.refund.status === 1 || order.refund.status === 5) return refuse('该申请已不能取消')
      order.refund = undefined
      return done()
    }),

    [`${zone.prefix}.receive`]: withOrder(['refundid'], ({ refund }) => {
      if (refund?.status !== 5) return refuse('商家尚未发出换货物品')
      refund.status = 1
      return done()
    }),
  })
}
