/*
 * Lets a member activate an order by giving up quota and receipts for points at a chosen level.
 * `waiting` finds the order and turns away those that can't be activated; the preview and the
 * activation then both rely on `quote`, so what is shown is worked out as it is charged. The same
 * handlers serve the routes of both zones.
 */
import {
  amount,
  amountsOf,
  byId,
  cents,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  lotRows,
  lotsFor,
  refuse,
  requires,
  take,
  worth,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { addSampleOrders, canActivate, ordersOf, type Order, type SampleOrder } from '../core/shop/index.ts'

/** A higher level consumes more quota and more receipts, and gives more T points. The two highest are locked. */
const levels = [5, 10, 15, 20, 30, 40, 50, 80].map((ratio, i) => ({
  id: i + 1,
  title: ['入门档', '进阶档'][i] ?? '',
  appreciate_ratio: `${ratio}.00`,
}))

/**
 * Returns the costs, or a string with the reason for a refusal; callers must test for the string
 * first.
 */
function quote(order: Order, member: Member, levelid?: string) {
  const level = byId(levels, levelid)
  if (!level) return '档次不存在'
  if (level.id > 6) return '您的会员等级暂不能选择该档次'
  // The ratio is a percentage of the goods' price. For goods at 200.00 and level 2, 20000 × 10 /
  // 100 gives a value of 2000 (20.00), and a fifth of it, 400 (4.00), becomes points.
  const value = Math.round((cents(order.goodsprice) * Number(level.appreciate_ratio)) / 100)
  const lots = lotsFor(member, 'e_credit', value)
  return lots.length ? { value, lots, points: Math.round(value / 5) } : 'E仓单不足'
}

const waiting = (answer: (order: Order, member: Member, fields: Fields) => Reply) =>
  requires(['order_id'], (fields, member: Member) => {
    const order = byId(ordersOf(member), fields.order_id)
    return order && canActivate(order) ? answer(order, member, fields) : refuse('该订单无需激活')
  })

const preview = waiting((order, member, { levelid }) => {
  const balances = {
    oder_sn: order.ordersn,
    e_credit: amount(worth(member, 'e_credit')),
    credit1: amount(worth(member, 'credit1')),
    ...amountsOf(member, ['credit_activate', 'credit_xfj', 'fuel']),
  }
  // Without a level there is nothing to quote yet, so the reply offers the levels to choose from.
  if (!levelid) return done({ ...balances, level: levels })
  const costs = quote(order, member, levelid)
  if (typeof costs === 'string') return refuse(costs)
  // Pieces are counted from the chosen lots and differ from `value`, which is what those lots must
  // cover.
  const pieces = amount(costs.lots.reduce((sum, { num }) => sum + num, 0))
  return done({
    ...balances,
    loss_credit_activate: amount(costs.value),
    loss_types: [{ name: 'E仓单', loss_num: pieces, value: amount(costs.value), wallets_list: lotRows(costs.lots) }],
    f_expense_credit_num: amount(costs.points),
    f_expense_credit_value: amount(costs.value * 2),
    take_num: pieces,
  })
})

const activate = waiting((order, member, { levelid }) => {
  const costs = quote(order, member, levelid)
  if (typeof costs === 'string') return refuse(costs)
  const remark = `激活订单${order.ordersn}`
  // Quota goes first because this step can still refuse. Were the receipts taken before it, a
  // member short of quota would lose them and get nothing.
  const refusal = exchange(
    member,
    { takes: { credit_activate: costs.value }, gives: { frozen_f_expense_credit: costs.points } },
    remark,
  )
  if (refusal) return refusal
  take(member, 'e_credit', costs.lots, remark)
  // Set last, after everything has been paid.
  order.activated = true
  return done()
})

/**
 * The sample screen below opens order 31003, so keep that id and leave the order unactivated.
 */
const orders: SampleOrder[] = [
  { id: 31_001, days: 15, status: -1, goods: { 氨基酸洗发水: 1 }, region_type: '1' },
  { id: 31_004, days: 11, status: 3, goods: { 福鼎白茶: 2 }, region_type: '1', activated: true, unlocked: true },
  { id: 31_005, days: 8, status: 2, goods: { 护眼台灯: 1 }, region_type: '1', activated: true },
  { id: 31_002, days: 5, status: 2, goods: { 纯羊毛围巾: 1 }, region_type: '1', activated: true, unlocked: true },
  { id: 31_003, days: 0.6, status: 1, goods: { 福鼎白茶: 1 }, region_type: '1' },
]

export default defineZone({
  routes: {
    ...forMembers({
      'e_shop.appreciate.order_appreciate_info': preview,
      'e_special.appreciate.order_appreciate_info': preview,
    }),
    ...forPayers(
      { 'e_shop.appreciate.order_appreciate': activate, 'e_special.appreciate.order_appreciate': activate },
      'pay_pass',
    ),
  },
  history: [{ of: ['orders'], create: (member) => addSampleOrders(member, orders) }],
  samples: { 'eshop/order/jihuo': 'id=31003&type=1' },
})
