/*
 * Keeps goods that are no longer sold on until their owner exchanges, activates, gives away or
 * takes delivery of them. `withOpenOrders` turns a list of ids into a batch with its value and
 * fee, which both the preview and `dispose` use. `dispose` picks the handler by `dispose_type`,
 * and only when that returns no refusal does it close the orders. Handlers therefore run while the
 * orders are still open, which the gift depends on.
 */
import {
  amount,
  amountsOf,
  cents,
  charge,
  DAY,
  daysAgo,
  defineZone,
  done,
  forMembers,
  forPayers,
  lotsFor,
  move,
  now,
  nowMs,
  orderBook,
  page,
  parseTime,
  receiverOf,
  refuse,
  requires,
  search,
  toSeconds,
  type BookedOrder,
  type Cost,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'
import { dispatch, pinxuanOrders, shippedGoods } from './orders.ts'

/** `status` is the disposal that it went through; 0 while it waits for one. */
interface Settlement extends BookedOrder {
  goods: { thumb: string; title: string }
  buy_price: string
  dispose_time?: string
  give_credit_gx_num_change?: string
  give_expense_credit_num?: string
  /**
   * The giver and the receiver of a gift. Both the given order and the receiver's copy carry them,
   * and `rowOf` recognises a gift by `dec_user`.
   */
  dec_user?: { mobile: string; date_time: string }
  inc_user?: { mobile: string; date_time: string }
}

/**
 * The client sends the same numbers as `dispose_type`, and `dispose` stores them as the status.
 * `expired` has no handler, so a request for it is refused.
 */
const Disposal = { open: 0, exchange: 1, activate: 2, gift: 3, expired: 4, deliver: 5 } as const

function pastSettlements(member: Member) {
  const past = (goodsid: number, status: number, days: number, more: Partial<Settlement> = {}) => {
    const { thumb, title, minprice } = goodsById(goodsid)!
    return { goods: { thumb, title }, buy_price: minprice, status, create_time: daysAgo(days), ...more }
  }
  const gift = {
    dec_user: { mobile: member.mobile, date_time: daysAgo(11) },
    inc_user: { mobile: '13926018842', date_time: daysAgo(11) },
  }
  if (!member.hasHistory) return []
  // The last three entries are still open and 3, 2 and 1 days old, which leaves them 4, 5 and 6
  // days until delivery.
  return [
    past(1011, Disposal.expired, 30),
    past(1023, Disposal.deliver, 24),
    past(1035, Disposal.exchange, 18, { give_credit_gx_num_change: '68.00' }),
    past(1047, Disposal.activate, 15, { give_expense_credit_num: '12.00' }),
    past(1059, Disposal.gift, 12, gift),
    ...[1071, 1083, 1095].map((goodsid, n) => past(goodsid, Disposal.open, 3 - n)),
  ]
}

export const settlements = orderBook<Settlement>('JS', 72_001, pastSettlements)

/**
 * Counts to 7 days after creation and isn't held at 0, so it turns negative once that time has
 * passed.
 */
const secondsToDelivery = ({ create_time }: Settlement) => toSeconds(parseTime(create_time) + 7 * DAY - nowMs())

function rowOf(order: Settlement) {
  const isOpen = order.status === Disposal.open
  // The four actions are shown or hidden together; a closed order offers none.
  const offers = Object.fromEntries(
    ['appreciate', 'give', 'delivery', 'change'].map((name) => [`is_show_${name}`, isOpen]),
  )
  return {
    ...order,
    ...offers,
    dispose_type: order.status,
    is_give_order: !!order.dec_user,
    left_delivery_time: isOpen ? secondsToDelivery(order) : 0,
  }
}

interface Batch {
  orders: Settlement[]
  /** What they are worth together, and the fee of 2 percent, in cents. */
  value: number
  /**
   * Taken once from the total, so rounding up adds less than one cent to the whole batch.
   */
  fee: number
}

const withOpenOrders = (handler: (batch: Batch, member: Member, fields: Fields, session: Session) => Reply) =>
  requires(['order_id', 'dispose_type'], (fields, member: Member, session: Session) => {
    const ids = fields.order_id.split(',')
    // Ids that belong to another member or to a closed order drop out here, which the next line
    // notices by the count.
    const orders = settlements.of(member).filter(({ id, status }) => ids.includes(`${id}`) && status === Disposal.open)
    // The batch is refused as a whole if one id fails. An id given twice also fails, as two ids
    // then find one order. Since `split` returns at least one entry, a batch that passes is never
    // empty, and handlers may use its first order.
    if (orders.length < ids.length) return refuse('订单不存在或已处理')
    const value = orders.reduce((sum, order) => sum + cents(order.buy_price), 0)
    return handler({ orders, value, fee: Math.ceil(value * 0.02) }, member, fields, session)
  })

/**
 * Alternatives, of which the member pays one: a batch worth 100.00 costs 10.00 in receipts or 8.00
 * in fee credit, four times the usual 2.00.
 */
const activationCosts = ({ value, fee }: Batch): Cost[] => [
  { credit: 'e_credit', name: 'E仓单', cents: Math.ceil(value / 10) },
  { credit: 'credit_px', name: '品宣手续费', cents: fee * 4 },
]

/**
 * The number and the remaining time come from the first order and stand for the batch. `loss_num`
 * adds up the lots that each way of paying would use.
 */
const preview = withOpenOrders((batch, member) =>
  done({
    order_sn: batch.orders[0]!.order_sn,
    msg: '提货交收后商品将寄往您的默认地址，可在“我的订单”中查看。',
    end_price: amount(batch.value),
    give_credit_gx: amount(batch.value),
    loss_credit_px: amount(batch.fee),
    left_delivery_time: secondsToDelivery(batch.orders[0]!),
    ...amountsOf(member, ['e_credit', 'credit_px', 'credit_activate']),
    loss_types: activationCosts(batch).map(({ credit, name, cents }) => ({
      type: credit,
      name,
      loss_num: amount(lotsFor(member, credit, cents).reduce((sum, { num }) => sum + num, 0)),
      value: credit === 'e_credit' ? amount(cents) : 0,
    })),
  }),
)

/**
 * `undefined` means success, and `dispose` then closes the orders.
 */
type Dispose = (batch: Batch, member: Member, fields: Fields, session: Session) => Reply | undefined
const chargeFee = (member: Member, fee: number, remark: string) =>
  charge(member, [{ credit: 'credit_px', name: '品宣手续费', cents: fee }], remark)

/** Each returns its refusal, if any. */
const disposals: Record<string, Dispose> = {
  [Disposal.exchange]({ orders: [order], value, fee }, member) {
    // The fee is taken before the value is credited: goods worth 100.00 cost 2.00 and bring 100.00
    // in `credit_gx`.
    const refusal = chargeFee(member, fee, '交收兑换手续费')
    if (refusal) return refusal
    move(member, 'credit_gx', value, '交收库兑换')
    order!.give_credit_gx_num_change = amount(value)
  },
  [Disposal.activate](batch, member, { appreciate_type }) {
    // `appreciate_type` must name one of the two credits; anything else finds no cost and is
    // refused without a charge.
    const cost = activationCosts(batch).find(({ credit }) => credit === appreciate_type)
    const refusal = cost ? charge(member, [cost], '交收订单激活') : refuse('请选择激活消耗方式')
    if (refusal) return refusal
    // The value becomes `credit_change`, the quota that the exchange shop takes for half of a
    // price.
    move(member, 'credit_change', batch.value, '交收订单激活')
  },
  [Disposal.gift]({ orders: [order], fee }, giver, { mobile }, session) {
    const receiver = receiverOf(session, giver, mobile)
    // A string is the reason why the gift can't be made; otherwise the result is the receiving
    // member.
    if (typeof receiver === 'string') return refuse(receiver)
    const refusal = chargeFee(giver, fee, '交收转赠手续费')
    if (refusal) return refusal
    // Both parties are written before the copy below is taken, so the receiver's order shows them
    // too.
    Object.assign(order!, {
      dec_user: { mobile: giver.mobile, date_time: now() },
      inc_user: { mobile: receiver.mobile, date_time: now() },
    })
    // The id stays with the giver's order. The status is copied while it is still open, so the
    // receiver can dispose of the goods in turn; closing the order first would hand over a closed
    // one.
    const { id: _, ...gift } = order!
    settlements.add(receiver, gift)
  },
  // Takes no fee. `void` makes the result `undefined`, so it counts as success.
  [Disposal.deliver]: ({ orders: [order] }, member) =>
    void dispatch(pinxuanOrders.add(member, shippedGoods(member, order!.goods, order!.buy_price))),
}

const dispose = withOpenOrders((batch, member, fields, session) => {
  const perform = disposals[fields.dispose_type!]
  const refusal = perform ? perform(batch, member, fields, session) : refuse('处理方式有误')
  // After a refusal the orders stay open and can be tried again. Otherwise they leave the open
  // status, and `withOpenOrders` won't accept them a second time.
  if (!refusal)
    for (const order of batch.orders) Object.assign(order, { status: Number(fields.dispose_type), dispose_time: now() })
  return refusal ?? done()
})

export default defineZone({
  routes: {
    ...forMembers({
      'ryb.order.end_order_list': requires(['dispose_type'], (fields, member: Member) =>
        done(page(search(settlements.of(member).map(rowOf), fields), fields)),
      ),
      'ryb.order.end_order_dispose_detail': preview,
    }),
    ...forPayers({ 'ryb.order.end_order_dispose': dispose }, 'pay_pass'),
  },
  samples: { 'pinxuan/jiaoshou/gift/apply': { via: ['pinxuan/jiaoshou/index', '转赠'] } },
})
