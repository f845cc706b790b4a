/*
 * Runs the group sessions for a member: listing, pre-booking, insuring, booking and red packets.
 * `sessionRoute` turns the id into a session, and `bookingRoute` adds the checks that the trial
 * request and the real booking have in common. What a member has pre-booked or grabbed is kept in
 * `stateOf`, while bookings and policies live in their own order books. A premium session must be
 * pre-booked before it can be booked, and a red packet can be had only in the round after the
 * session ran.
 */
import {
  amount,
  amountsOf,
  balanceOf,
  cents,
  defineZone,
  done,
  earn,
  exchange,
  forMembers,
  forPayers,
  logOf,
  memberState,
  MINUTE,
  move,
  nowMs,
  parseTime,
  refuse,
  requires,
  search,
  sumOf,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { allowanceOf, book, bookings, fuelFor } from './bookings.ts'
import { policies, premium } from './insurance.ts'
import { currentRound, sessionById, sessionId, State, type GroupSession } from './sessions.ts'

/** The ids of the sessions that a member has pre-booked, and of those whose red packet the member has had. */
const stateOf = memberState(() => ({ preBooked: new Set<number>(), grabbed: new Set<number>() }))

/**
 * Compares ids, because `sessionById` builds a new object on each call.
 */
const isInsured = (member: Member, { id }: GroupSession) => policies.of(member).some((one) => one.session.id === id)
const mustPreBook = (member: Member, { id, isPremium }: GroupSession) => isPremium && !stateOf(member).preBooked.has(id)

function buttonOf(member: Member, session: GroupSession) {
  // The running state comes first because its text depends on the member. A state missing from the
  // record below, such as `over`, falls through to the last text.
  if (session.status_type === State.running) return mustPreBook(member, session) ? '预约参团' : '立即参团'
  return { [State.upcoming]: '即将开始', [State.redPacket]: '抢红包' }[session.status_type] ?? '已结束'
}

function rowOf(member: Member, session: GroupSession) {
  // `isPremium` goes out only under other names. Insurance is asked for until the session has run,
  // which relies on `upcoming` and `running` being the lowest numbers in `State`.
  const { isPremium, ...shown } = session
  return {
    ...shown,
    status_str: buttonOf(member, session),
    is_need_sub: isPremium,
    is_sub: stateOf(member).preBooked.has(session.id),
    is_need_insure: isPremium && session.status_type <= State.running,
    is_insure: isInsured(member, session),
    insure_num: premium,
  }
}

const sessionRoute = (handler: (session: GroupSession, member: Member, fields: Fields) => Reply) =>
  requires(['session_log_id'], (fields, member: Member) => {
    // An id whose last digit names no kind of session yields nothing and is refused.
    const session = sessionById(fields.session_log_id)
    return session ? handler(session, member, fields) : refuse('场次不存在')
  })

const bookingRoute = (handler: (session: GroupSession, member: Member, credit: number, fields: Fields) => Reply) =>
  sessionRoute((session, member, fields) => {
    const credit = cents(fields.buy_num ?? '')
    if (session.status_type !== State.running) return refuse('该场次不在开售时间内')
    if (mustPreBook(member, session)) return refuse('请先预约该场次')
    // The negated comparison also catches NaN, which `credit <= 0` would let through. A stake of
    // 10000, the full allowance of an untouched session, needs 200 of fuel as well.
    if (!(credit > 0) || credit > allowanceOf(member, session)) return refuse('超出本场可预约积分')
    if (credit > balanceOf(member, 'credit1')) return refuse('T仓单不足')
    if (fuelFor(credit) > balanceOf(member, 'fuel')) return refuse('燃料不足')
    return handler(session, member, credit, fields)
  })

const members = forMembers({
  'gather.get_session_list'(_, member) {
    // Pairs of round offset and kind, in display order: the running round, the one with red
    // packets, then the next and an ended one, both of the regular kind.
    const shown = [
      [0, 0],
      [0, 1],
      [-1, 0],
      [-1, 1],
      [1, 0],
      [-2, 0],
    ] as const
    // Kind 1 is income in `credit1`; the shopping points of kind 2 are left out.
    const gather_bonus = sumOf(search(logOf(member, 'gather.user_profit_list'), { kind: '1' }), 'price')
    return done({
      list: shown.map(([round, kind]) => rowOf(member, sessionById(sessionId(currentRound() + round, kind))!)),
      member: { ...amountsOf(member, ['credit1', 'fuel', 'shop_credit']), gather_bonus },
    })
  },
  'gather.get_session_detail': sessionRoute((session, member) => {
    const left_user_buy_credit = amount(allowanceOf(member, session))
    return done({ session: { ...rowOf(member, session), insurance_sum: '386.00', left_user_buy_credit } })
  }),

  'gather.sub.sub': sessionRoute(({ id }, member) => {
    if (!balanceOf(member, 'credit1')) return refuse('持有T仓单后才能预约该场次', -1)
    // Pre-booking needs a balance but takes nothing from it. Repeating it changes nothing, as the
    // ids form a set.
    stateOf(member).preBooked.add(id)
    return done()
  }),

  'gather.pack.grab': sessionRoute(({ id, status_type, isPremium }, member) => {
    const { grabbed } = stateOf(member)
    if (status_type !== State.redPacket || isPremium) return refuse('红包已派完', -1)
    if (grabbed.has(id)) return refuse('您已领取过该红包', -2)
    grabbed.add(id)
    // Between 88 and 687 hundredths, fixed by session and member: session 50000 and member 2 give
    // 50262 % 600 = 462, so 5.50.
    const won = 88 + ((id + member.mid * 131) % 600)
    move(member, 'credit1', won, '团购红包')
    earn(member, 'gather.user_profit_list', 1, 2, won, { sn: `HB${id}`, type_name: '红包收益' })
    return done({ pack_sum: amount(won) })
  }),

  'gather.insurance.insure': sessionRoute((session, member) => {
    if (isInsured(member, session)) return refuse('您已购买过该场次的保险')
    // `exchange` returns a refusal or nothing, and the policy is added only once the premium has
    // been paid.
    const refusal = exchange(member, { takes: { credit1: cents(premium) } }, '购买团购保险')
    if (!refusal) policies.add(member, { session, status: 1 })
    return refusal ?? done()
  }),

  'gather.pay.buy_check': bookingRoute((_session, _member, credit) => done({ loss_fuel: amount(fuelFor(credit)) })),
})

const buy = bookingRoute((session, member, credit, { repetition }) => {
  const [last] = bookings.of(member)
  // Within ten minutes of the booking found above, another needs `repetition` set to 1. A member
  // without bookings passes straight on.
  const isRecent = last && nowMs() - parseTime(last.create_time) < 10 * MINUTE
  if (isRecent && repetition !== '1') return refuse('近期已有预约', -2)
  return done({ buy_log_id: book(member, session, credit).id })
})

/**
 * Only the booking itself goes through `forPayers`; the trial request moves nothing.
 */
export default defineZone({
  routes: { ...members, ...forPayers({ 'gather.pay.buy': buy }, 'pay_pass') },
  samples: { 'collect/join': `id=${sessionId(0, 0)}` },
})
