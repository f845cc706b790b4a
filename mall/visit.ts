import { daysAgo, move, newMembers, type Member } from './member.ts'
import { keepBooks, live } from './past.ts'
import { orderOften } from './pastOrders.ts'

/** One browser session: a mall of its own, with all its people, so that visitors never disturb one another. */
export interface Visit {
  /** Where the visitor's browser finds the mall. */
  origin: string
  members: Member[]
  /** Who is logged in. */
  member?: Member
  /** The newest SMS code on each phone, and what it is good for. */
  codes: Map<string, { temp: string; code: string }>
}

export function newVisit(origin: string): Visit {
  const members = newMembers()
  for (const member of members) if (member.account) orderOften(member)
  const [, verified, signed, blacklisted, , bookkeeper] = members
  move(verified!, 'credit2', 80_000, '订单退款', daysAgo(12))
  live(signed!, blacklisted!)
  live(blacklisted!, verified!)
  keepBooks(bookkeeper!, 2000)
  return { origin, members, codes: new Map() }
}
