/*
 * Lists a member's pick-up orders and lets the member confirm their receipt. Nothing stores an
 * order's status: `orderOf` works it out at each request from the time of asking, the clock and
 * the confirmed receipts. The list, the details and the confirmation all read orders through
 * `pickupOrders`, so they agree on the status.
 */
import {
  amount,
  byId,
  daysAgo,
  defineZone,
  done,
  expressDetail,
  formatTime,
  forMembers,
  memberState,
  MINUTE,
  now,
  nowMs,
  page,
  parcelFor,
  parseTime,
  pickupGoods,
  pickupsOf,
  refuse,
  requires,
  search,
  type Member,
  type Pickup,
} from '../core/index.ts'

const pastPickupsOf = memberState((member): Pickup[] =>
  member.hasHistory
    ? [
        { id: 8003, credit: 'credit1', lots: [], pieces: 2, createtime: daysAgo(2) },
        { id: 8002, credit: 'e_credit', lots: [], pieces: 6, createtime: daysAgo(3) },
        { id: 8001, credit: 'e_credit', lots: [], pieces: 3, createtime: daysAgo(26) },
      ]
    : [],
)
/** When the member confirmed a receipt, by the id of the pick-up. */
const receiptsOf = memberState((): Record<number, string> => ({ 8001: daysAgo(22) }))

/** A pick-up is shipped within two minutes after it was asked for. */
function orderOf({ id, credit, pieces, createtime }: Pickup, member: Member) {
  // An order placed at 10:00 has status 1 until 10:02, then 2 with 10:02 as its delivery time,
  // however late it is looked at. A confirmed receipt outranks both and gives 3.
  const shipsAt = parseTime(createtime) + MINUTE * 2
  const delivery_time = nowMs() >= shipsAt ? formatTime(shipsAt) : undefined
  const finish_time = receiptsOf(member)[id]
  const status = finish_time ? 3 : delivery_time ? 2 : 1
  const [address] = member.addresses
  return {
    id,
    order_sn: `TH2026${String(id).padStart(8, '0')}`,
    status,
    status_name: { 1: '待发货', 2: '待收货', 3: '已完成' }[status],
    credit_type: { e_credit: 0, credit1: 1 }[credit] ?? 2,
    thumb: pickupGoods.goods_thumb,
    title: pickupGoods.goods_title,
    subtitle: '干仓陈放五年',
    take_num: pieces,
    take_ml_num_one_e_credit: '1.00',
    pay_e_credit: amount(pieces * 100),
    address,
    create_time: createtime,
    pay_time: createtime,
    delivery_time,
    finish_time,
    ...expressDetail(delivery_time ? parcelFor(id) : undefined, {
      sentAt: delivery_time,
      received: !!finish_time,
      address,
    }),
  }
}

/**
 * Receipts are kept by id for both sources, so new pick-ups must not reuse the ids 8001 to 8003.
 */
const pickupOrders = (member: Member) =>
  [...pickupsOf(member), ...pastPickupsOf(member)].map((one) => orderOf(one, member))

/**
 * Serves the detail and the tracking screen alike, since `orderOf` already includes the tracking
 * fields.
 */
const detail = requires(['take_id'], ({ take_id }, member: Member) => {
  const order = byId(pickupOrders(member), take_id)
  return order ? done({ detail: order }) : refuse('提货订单不存在')
})

export default defineZone({
  routes: forMembers({
    'e_shop.take_ml.take_list': (fields, member) => done(page(search(pickupOrders(member), fields), fields)),
    'e_shop.take_ml.take_detail': detail,
    'e_shop.take_ml.take_express': detail,
    'e_shop.take_ml.take_finish': requires(['take_id'], ({ take_id }, member: Member) => {
      // Only a shipped order can be confirmed. An unknown id gives undefined, which is refused
      // too, as is a second confirmation.
      if (byId(pickupOrders(member), take_id)?.status !== 2) return refuse('该订单不能确认收货')
      // Recording the time is enough: the next read finds it and reports status 3.
      receiptsOf(member)[Number(take_id)] = now()
      return done()
    }),
  }),
  samples: { 'eshop/tihuo/order/detail': ['id=8002', 'id=8001'], 'eshop/tihuo/order/logistics': 'id=8002' },
})
