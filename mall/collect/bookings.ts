/*
 * Keeps each member's bookings and carries a new one from payment to settlement. `book` takes the
 * stake at once and leaves two timers behind, which change the stored booking and pay out. The
 * rows and details are worked out from the status and the stake whenever they are asked for, so
 * they follow the timers by themselves. `book` checks no balance or allowance; its caller must do
 * so first.
 */
import {
  amount,
  cents,
  daysAgo,
  defineZone,
  done,
  earn,
  forMembers,
  later,
  MINUTE,
  move,
  now,
  orderBook,
  page,
  requires,
  type BookedOrder,
  type Member,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'
import { sessionById, sessionId, type GroupSession } from './sessions.ts'

// A booking costs 2 percent in fuel. It is settled with 3 percent on top, and 1 percent in shopping points.

const statusNames = ['待出仓', '已出仓', '已结算', '已退回']

interface Booking extends BookedOrder {
  /**
   * The session as it was at booking time. Its status does not move on, so the rows take only
   * lasting facts from it, such as title and goods.
   */
  session: GroupSession
  /** In hundredths. */
  credit: number
  success_time?: string
  compute_time?: string
}

/**
 * Rounds to whole hundredths: 1 percent of 2050 is 20.5 and gives 21.
 */
const share = (credit: number, percent: number) => Math.round((credit * percent) / 100)
export const fuelFor = (credit: number) => share(credit, 2)

/**
 * A round lasts an hour, so `24 * (n - 6)` puts each session as many days back as its booking. The
 * first sample is six days old with a stake of 20.00; the last, one day old, still waits and has
 * no later times.
 */
export const bookings = orderBook<Booking>('TG', 81_001, ({ hasHistory }) =>
  (hasHistory ? [2, 2, 3, 2, 1, 0] : []).map((status, n) => ({
    status,
    session: sessionById(sessionId(24 * (n - 6), n % 2 ? 1 : 0))!,
    credit: 2000 + 1000 * (n % 4),
    create_time: daysAgo(6 - n),
    success_time: status ? daysAgo(5.96 - n) : '',
    compute_time: status > 1 ? daysAgo(5.9 - n) : '',
  })),
)

/** Takes the points and the fuel. The booking leaves the warehouse after a minute, and is settled after another. */
export function book(member: Member, session: GroupSession, credit: number) {
  move(member, 'credit1', -credit, '参与团购')
  move(member, 'fuel', -fuelFor(credit), '参与团购消耗')
  const booking = bookings.add(member, { session, credit })
  later(() => Object.assign(booking, { status: 1, success_time: now() }))
  // For a stake of 1000, 1030 come back and 10 shopping points are added; the 20 of fuel stay
  // spent. The numbers 1, 0 and 2, 0 stand for the kind of income and the place of its name in the
  // table in `income.ts`.
  later(() => {
    Object.assign(booking, { status: 2, compute_time: now() })
    move(member, 'credit1', credit + share(credit, 3), '团购结算')
    move(member, 'shop_credit', share(credit, 1), '参团赠送')
    earn(member, 'gather.user_profit_list', 1, 0, share(credit, 3), { sn: booking.order_sn, type_name: '参团收益' })
    earn(member, 'gather.user_profit_list', 2, 0, share(credit, 1), { sn: booking.order_sn, type_name: '参团赠送' })
  }, 2 * MINUTE)
  return booking
}

/**
 * Statuses 0 and 1 share the last case, where stake and fuel are still held. A returned booking
 * gives back both, without a bonus, plus one piece of the session's goods.
 */
function settlementOf({ status, credit, session }: Booking) {
  const returned = { back_credit: amount(credit) }
  if (status === 2)
    return { ...returned, bonus_credit: amount(share(credit, 3)), bonus_goods_ticket: amount(share(credit, 1)) }
  if (status === 3)
    return { ...returned, back_fuel: amount(fuelFor(credit)), back_goods_num: 1, goods_title: titleOf(session) }
  return { keep_credit: amount(credit), keep_fuel: amount(fuelFor(credit)) }
}

const titleOf = ({ goods_id }: GroupSession) => goodsById(goods_id)!.title

function rowOf({ session, credit, order_sn, ...booking }: Booking) {
  const { title, period, goods_id, thumb, all_credit } = session
  return {
    ...booking,
    buy_sn: order_sn,
    status_name: statusNames[booking.status],
    session_title: `${title} ${period}期`,
    goods_id,
    thumb,
    all_credit,
    buy_credit: amount(credit),
    buy_fuel: amount(fuelFor(credit)),
  }
}

/** What a member may still book in a session, in hundredths. */
export const allowanceOf = (member: Member, { id }: GroupSession) =>
  bookings.of(member).reduce((left, one) => left - (one.session.id === id ? one.credit : 0), cents('100'))

export default defineZone({
  routes: forMembers({
    'gather.pay.buy_log_list': requires(['page'], (fields, member) => {
      // The field is text, so '0' counts as given and finds the waiting bookings, while an empty
      // one lets all through.
      const found = bookings.of(member).filter(({ status }) => !fields.status || status === Number(fields.status))
      return done(page(found.map(rowOf), fields))
    }),
    'gather.pay.buy_log_detail': bookings.any(
      (booking) => done({ detail: { ...rowOf(booking), ...settlementOf(booking) } }),
      'buy_log_id',
    ),
  }),
  samples: { 'collect/order/detail': ['id=81001', 'id=81003'] },
})
