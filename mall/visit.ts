import { newMembers, type Member } from './member.ts'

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

export const newVisit = (origin: string): Visit => ({ origin, members: newMembers(), codes: new Map() })
