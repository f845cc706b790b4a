import { amount, formatTime, HOUR, MINUTE, nowMs, timeSlots, toSeconds } from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'

// Every hour is a round of two sessions. Round 0 runs when the visit begins, and an id tells round and kind.

const kinds = [
  { title: '惠民专场', goods_id: 1002, all_credit: '5000.00', isPremium: false },
  { title: '臻选专场', goods_id: 1110, all_credit: '20000.00', isPremium: true },
]

export const sessionId = (round: number, kind: 0 | 1) => 50_000 + round * 10 + kind

const startOf = (round: number) => timeSlots({ length: HOUR, gap: 0 })[1].start + round * HOUR
export const currentRound = () => Math.floor((nowMs() - startOf(0)) / HOUR)

export const State = { upcoming: 1, running: 3, redPacket: 4, over: 5 }

/** A premium session must be pre-booked and offers insurance, and its red packets are gone at once. */
export function sessionById(id: number | string) {
  const kind = kinds[Number(id) % 10]
  if (!kind) return
  const round = Math.floor((Number(id) - sessionId(0, 0)) / 10)
  const [start, end] = [startOf(round), startOf(round + 1)]
  const age = currentRound() - round
  const hour = (ms: number) => formatTime(ms).slice(11)
  return {
    ...kind,
    id: Number(id),
    period: `${2600 + round}`,
    thumb: goodsById(kind.goods_id)!.thumbs[0],
    status_type: age < 0 ? State.upcoming : ([State.running, State.redPacket][age] ?? State.over),
    left_time: age > 0 ? 0 : toSeconds((age ? start : end) - nowMs()) + 1,
    buy_time: `开售时间：${hour(start)}-${hour(end)}`,
    compute_time: `结算时间：${hour(end + 10 * MINUTE)}`,
    is_show_back_sum: age === 1 ? 1 : 0,
    pack_sum: amount(kind.isPremium ? 0 : 18_860),
  }
}

export type GroupSession = NonNullable<ReturnType<typeof sessionById>>
