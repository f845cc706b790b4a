/*
 * Moves the zone's assets between a member's balances and between members. Conversions are
 * described by a quote that says what is taken and what is given. For a gift, the giver is charged
 * for the gift and its fee before the receiver gets it. Reservations and placements live in state
 * kept for each member, apart from the balances: a reservation adds quota to a balance a minute
 * after it is made, and a placement takes a user off the list of those still free.
 */
import {
  amount,
  amountsOf,
  byId,
  cents,
  channelOf,
  conversionRoutes,
  defineZone,
  done,
  exchange,
  formatTime,
  forMembers,
  forPayers,
  HOUR,
  later,
  logGift,
  memberState,
  MINUTE,
  move,
  now,
  nowMs,
  page,
  receiverOf,
  refuse,
  requires,
  sampleGifts,
  sampleLedger,
  sampleLog,
  SECOND,
  timeSlots,
  type Member,
  type Session,
} from '../core/index.ts'

const shown =
  'credit2 e_credit expense_credit pack_credit shop_credit credit_xfj credit_gx credit_px credit_activate credit_change credit_put'.split(
    ' ',
  )
/**
 * Named by both the transfer and the sample log, so that the two use the same records.
 */
const changes = 'member.credit_all_change_log'

const buyFeeCredit = conversionRoutes({
  preview: 'ryb.buy_credit_px_detail',
  submit: 'ryb.buy_credit_px',
  quantity: 'buy_num',
  remark: '购买品宣手续费',
  // A text as the result is a refusal. `num` is in hundredths: 25000 leaves 5000 and is refused,
  // while 30000 passes and is exchanged one to one.
  quote: (num, member) =>
    num % 100_00
      ? '需以100倍整数购买'
      : {
          reply: { detail: { ...amountsOf(member, ['credit2', 'credit_px']), buy_credit_px_times: '100' } },
          takes: { credit2: num },
          gives: { credit_px: num },
        },
})

/**
 * The time can be given because the sample log makes rows for days gone by.
 */
const transferRow = (num: number, at = now()) => ({
  change_credit_type: 'credit_gx',
  gain_credit_type: 'pg_contribution',
  change_credit_num: amount(num),
  gain_credit_num: amount(num),
  create_time: at,
})

const transfer = conversionRoutes({
  preview: 'auction.log.credit_gx_to_pg_contribution_detail',
  submit: 'auction.log.credit_gx_to_pg_contribution',
  records: changes,
  quantity: 'change_num',
  remark: '品宣贡献值划转拼购贡献值',
  quote: (num, member) => ({
    reply: { detail: amountsOf(member, ['credit_gx']) },
    takes: { credit_gx: num },
    gives: { pg_contribution: num },
    row: transferRow(num),
  }),
})

/** A gift of one of the zone's assets, for a share of it in fee credit. */
function gift(bestow_type: string, feeRate: number) {
  // The preview may come without a number, which then counts as 0. The fee is rounded up: 150.50
  // at 0.01 is 150.5 hundredths and costs 151.
  const feeFor = (bestow_num = '') => Math.ceil((cents(bestow_num) || 0) * feeRate)
  const give = requires(['mobile', 'bestow_num'], ({ mobile, bestow_num }, giver: Member, session: Session) => {
    // A text is the reason why there is no receiver.
    const receiver = receiverOf(session, giver, mobile)
    if (typeof receiver === 'string') return refuse(receiver)
    const [num, fee] = [cents(bestow_num), feeFor(bestow_num)]
    // When the gift is `credit_px` itself, the second key replaces the first and the fee is not
    // taken. That only works out because its rate is 0.
    const refusal = exchange(giver, { takes: { credit_px: fee, [bestow_type]: num } }, `转赠给${receiver.mobile}`)
    if (refusal) return refusal
    move(receiver, bestow_type, num, `${giver.mobile}转赠`)
    logGift(giver, receiver, { bestow_type, bestow_num: amount(num), loss_credit_px_num: amount(fee) })
    return done()
  })
  const routes = {
    ...forMembers({
      'member.bestow_detail': ({ bestow_num }, member) =>
        done({ detail: { ...amountsOf(member, [bestow_type]), loss_credit_px: amount(feeFor(bestow_num)) } }),
    }),
    ...forPayers({ 'member.bestow': give }),
  }
  // Both gifts use the same route names, and `when` tells them apart by the asset in the request.
  return { when: { bestow_type }, routes }
}

/** A reservation of listing quota is settled a minute after it was made, with four fifths of it. */
const reservationOf = memberState(() => ({ status: 2, reserved: 0, granted: 0, settlesAt: 0 }))
const reservationWindow = () => timeSlots({ length: 3 * HOUR })[1]
/**
 * In hundredths, so 500.00; a member without history can reserve nothing.
 */
const reservable = (member: Member) => (member.hasHistory ? 500_00 : 0)

const reservation = forMembers({
  'ryb.sub_limit_detail'(_, member) {
    // `settlesAt` is 0 until a reservation is made, so the countdown first runs to the end of the
    // window and then to the settlement. It stops at 0.
    const { status, reserved, granted, settlesAt } = reservationOf(member)
    return done({
      detail: {
        status,
        status_text: status === 4 ? '本轮预约已结算' : reserved ? '距离结算倒计时' : '距离结束倒计时',
        left_time: Math.max(0, Math.ceil(((settlesAt || reservationWindow().end) - nowMs()) / SECOND)),
        is_sub: reserved ? 1 : 0,
        sub_limit_num: amount(reserved),
        sub_limit_num_max: amount(reservable(member)),
        end_limit_num: amount(granted),
      },
    })
  },
  'ryb.sub_limit': requires(['sub_limit_num'], ({ sub_limit_num }, member: Member) => {
    const [state, num] = [reservationOf(member), cents(sub_limit_num)]
    // `reserved` is kept after the settlement, so it blocks a second reservation then as well.
    if (state.reserved) return refuse('今日已预约')
    // Written as a negation so that NaN from an unreadable number is refused too.
    if (!(num > 0) || num > reservable(member)) return refuse('预约额度有误')
    Object.assign(state, { reserved: num, settlesAt: nowMs() + MINUTE })
    later(() => {
      // The full 50000 grants 40000. It is stored first because the move reads it from the state.
      Object.assign(state, { status: 4, granted: Math.floor(num * 0.8) })
      move(member, 'credit_put', state.granted, '预约挂售额度结算')
    })
    return done()
  }),
})

const placedBy = memberState(() => new Set<number>())
/**
 * Computed anew on each call, so a user who was just placed is gone from the list and from the
 * lookup.
 */
const placeable = (member: Member) => channelOf(member, 'ryb').filter(({ id }) => !placedBy(member).has(id))

/**
 * The amounts in `history` are in hundredths, with a minus for what was taken. The sample
 * transfers go round through 1000, 2000 and 3000 by day.
 */
export default defineZone({
  routes: {
    ...forMembers({
      'ryb.index_detail'(_, member) {
        // Relies on the start coming before the end among the values of the slot.
        const [start_time, end_time] = Object.values(reservationWindow()).map((ms) => formatTime(ms).slice(11))
        return done({
          detail: {
            ...amountsOf(member, shown),
            px_award: member.hasHistory ? '1286.40' : '0.00',
            start_time,
            end_time,
          },
        })
      },
      'ryb.placement_user_list': requires(['page', 'psize'], (fields, member: Member) =>
        done(page(placeable(member), fields, Number(fields.psize))),
      ),
      'ryb.placement_user': requires(
        ['placement_user_id', 'placement_by_mobile'],
        (fields, member: Member, { members }: Session) => {
          const user = byId(placeable(member), fields.placement_user_id)
          if (!user) return refuse('该用户已被安置')
          if (!members.some(({ mobile }) => mobile === fields.placement_by_mobile)) return refuse('该手机号不是会员')
          // Marked only after both checks, so a refused request leaves the user free.
          placedBy(member).add(user.id)
          return done()
        },
      ),
    }),
    ...buyFeeCredit,
    ...transfer,
    ...reservation,
  },
  overrides: [gift('credit_gx', 0.01), gift('credit_px', 0)],
  history: [
    sampleLedger('credit_px', [
      ['购买品宣手续费', 10_000],
      ['品宣抢购', -4360],
      ['品宣挂售', -3280],
    ]),
    sampleLedger('credit_gx', [
      ['贡献值商城购物赠送', 4950],
      ['品宣贡献值划转拼购贡献值', -2000],
    ]),
    sampleLedger('credit_change', [
      ['交收订单激活', 9900],
      ['兑换商城购物', -9500],
    ]),
    sampleLedger('credit_put', [
      ['预约挂售额度结算', 16_000],
      ['品宣挂售', -12_900],
    ]),
    sampleGifts('credit_gx'),
    sampleGifts('credit_px'),
    sampleLog(changes, (day, at) => transferRow(1000 * (1 + (day % 3)), at)),
  ],
})
