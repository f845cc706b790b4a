import type { Amount } from '@/app/values'

/** What has left a release order on another way than to the member. */
export const moves = { change_green_credit: '已转换', amount_change: '已划转', amount_bestow: '已转赠' }
export type Moved = keyof typeof moves

export type ReleaseTotals = Partial<Record<'amount_has' | 'amount_left' | Moved, Amount>>

/** The totals over a list of orders or payments. What was converted is told for each order only. */
export const totalsOf = (totals: ReleaseTotals, moved?: Moved): Record<string, Amount> => ({
  已释放: totals.amount_has,
  ...(moved && moved !== 'change_green_credit' && { [moves[moved]]: totals[moved] }),
  待释放: totals.amount_left,
})
