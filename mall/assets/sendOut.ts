/*
 * Handles sending assets out to the member's linked platform account, with the previews that lead
 * up to it. Per-member state holds what was sent of each asset, the settled quantity and the older
 * form's orders, and the previews read the same state that a send-out updates. A submission passes
 * its checks first, then moves the assets, and only then changes the state and writes the log.
 */
import {
  amount,
  amountOf,
  byId,
  cents,
  daysAgo,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  log,
  memberState,
  now,
  pickupGoods,
  pickupNotice,
  platformAccountOf,
  refuse,
  requires,
  worth,
  type Member,
} from '../core/index.ts'

// Send-outs to 岑衡所, for every asset and form. Quantities are in hundredths.

/** The assets that can go out. Those with a `fee`, in cents apiece, also settle a tenth in goods. */
const assets: Record<string, { name: string; quota: number; fee?: number }> = {
  credit1: { name: 'T仓单', quota: 50_000, fee: 5 },
  e_credit: { name: 'E仓单', quota: 80_000, fee: 5 },
  l_e_credit: { name: '锁仓库', quota: Infinity },
  f_e_credit: { name: '冻结库', quota: 20_000 },
}

/**
 * A quantity of 1000 is ten pieces, so at 5 cents each the fee is 50, and 100 is settled in goods.
 * Both round up. The division by 100 is needed because the quantity is in hundredths and the fee
 * is per piece.
 */
const costsOf = (num: number, fee = 5) => ({ fee: Math.ceil((num * fee) / 100), settled: Math.ceil(num / 10) })

/**
 * The orders last 60 days by the end time that the list computes from `age`, which is why the one
 * aged 75 is marked as expired. `left` is what remains of an order, and `today` caps what can go
 * out under it now. Members without a history start with no orders.
 */
const stateOf = memberState(({ hasHistory }) => ({
  sent: {} as Record<string, number>,
  settled: hasHistory ? 3600 : 0,
  /** What the older form draws on. */
  orders: hasHistory
    ? [
        { id: 31, age: 6, total: 30_000, left: 22_500, today: 3000, status: 0 },
        { id: 32, age: 19, total: 12_500, left: 5000, today: 1250, status: 0 },
        { id: 33, age: 27, total: 8000, left: 2400, today: 0, status: 0 },
        { id: 34, age: 75, total: 6000, left: 1800, today: 0, status: -1 },
      ]
    : [],
}))

/**
 * An asset outside the table has no quota, and an infinite one stays infinite whatever was sent.
 * For credit1, having sent 12,000 leaves 38,000.
 */
const quotaOf = (member: Member, credit: string) => (assets[credit]?.quota ?? 0) - (stateOf(member).sent[credit] ?? 0)

const valued = (member: Member, credit: string) => ({
  [credit]: amountOf(member, credit),
  [`${credit}_price`]: amount(worth(member, credit)),
})

const routes = {
  ...forMembers({
    'gather.credit1_detail': (_, member) =>
      done({
        detail: {
          ...valued(member, 'credit1'),
          ...valued(member, 'frozen_credit1'),
          buy_credit1: '320.00',
          back_credit1: '286.00',
          keep_credit: '24.00',
          fail_keep_credit: '10.00',
        },
      }),

    'e_shop.e_credit_detail': ({ amount: wanted = '' }, member) => {
      // Uses the default fee of 5, which is the one e_credit has in the table; change both
      // together.
      const { fee, settled } = costsOf(cents(wanted))
      return done({
        detail: {
          ...valued(member, 'e_credit'),
          ...valued(member, 'frozen_e_credit'),
          ...Object.fromEntries(Object.keys(assets).map((credit) => [credit, amountOf(member, credit)])),
          ...pickupGoods,
          credit1_price: '12.80',
          now_price: '13.20',
          e_credit_send_hxq_fee_num: amount(fee),
          e_credit_settlement_num: amount(settled),
          rest_num: amount(stateOf(member).settled),
          need_msg: pickupNotice,
        },
      })
    },

    'member.get_hxq_id': requires(['credit_type'], ({ credit_type }, member: Member) => {
      // The first order is offered as the preset. It is undefined for a member without orders,
      // hence the fallbacks below.
      const [preset] = stateOf(member).orders
      // An infinite quota is sent as an empty string, as it has no amount to show.
      const quota = quotaOf(member, credit_type)
      return done({
        hxq_id: platformAccountOf(member).id,
        out_num: Number.isFinite(quota) ? amount(quota) : '',
        exchange_id: preset?.id,
        send_hxq_stock_day: amount(preset?.today ?? 0),
      })
    }),

    'member.hxq_exchange_list': (_, member) =>
      done({
        list: stateOf(member).orders.map(({ id, age, total, left, today, status }) => ({
          id,
          status,
          status_name: status ? '已过期' : '',
          order_no: `DC2026${80_000 + id * 137}`,
          createtime: daysAgo(age),
          exchange_end_time: daysAgo(age - 60),
          total_exchangeable: amount(total),
          can_exchangeable: amount(left),
          pre_exchangeable: amount(today),
        })),
      }),
  }),

  ...forPayers(
    {
      'member.send_hxq_stock': requires(['amount'], (fields, member: Member) => {
        const { credit_type = 'credit1', walletid, exchange_id } = fields
        const num = cents(fields.amount)
        const asset = assets[credit_type]
        const state = stateOf(member)
        const order = byId(state.orders, exchange_id)
        if (!platformAccountOf(member).id) return refuse('请先绑定岑衡所账户')
        // Written as a negated comparison so that NaN is refused along with zero and negative
        // quantities.
        if (!asset || !(num > 0)) return refuse('兑出信息有误')
        if (num > quotaOf(member, credit_type)) return refuse('超出可兑出额度')
        // An id that matches no order counts as a limit of 0 and is refused. Without an id, only
        // the quota applies.
        if (exchange_id && num > (order?.today ?? 0)) return refuse('超出该单当日最大可兑出数量')

        // Only the forms with a wallet show costs, so only they are charged.
        const { fee, settled } = walletid && asset.fee ? costsOf(num, asset.fee) : { fee: 0, settled: 0 }
        const remark = `${asset.name}兑出至岑衡所`
        // Takes the asset and the fee together, or returns a refusal. It has to come before the
        // state changes below, or a refused send-out would still use up quota.
        const refusal = exchange(member, { takes: { [credit_type]: num, credit2: fee } }, remark, walletid)
        if (refusal) return refusal
        // Adds up over all send-outs of the asset, and this sum is what lowers the quota.
        state.sent[credit_type] = (state.sent[credit_type] ?? 0) + num
        state.settled += settled
        // Sending 1000 under order 31 brings `left` from 22,500 to 21,500 and `today` from 3000 to
        // 2000.
        if (order) Object.assign(order, { left: order.left - num, today: order.today - num })
        // Type 2 with a negative amount is how the record page recognises outgoing rows; it strips
        // the minus from their sum.
        log(member, 'member.send_hxq_stock_log', { type: 2, credit_type, remark, createtime: now(), num: amount(-num) })
        return done()
      }),
    },
    'password',
  ),
}

export default defineZone({ routes, samples: { 'tcangdan/hxq': [{}, { member: '13800000004' }] } })
