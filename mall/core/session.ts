import { HOUR, newClock, type Clock } from './clock.ts'
import type { Member } from './members.ts'

/** One browser session is a mall of its own, with all its people, so that visitors never disturb one another. */
export interface Session {
  /** Where the visitor's browser finds the mall. */
  origin: string
  members: Member[]
  /** Who is logged in. */
  member?: Member
  clock: Clock
}

export const newSession = (origin: string, members: Member[]): Session => ({ origin, members, clock: newClock() })

/** Keeps sessions until they have been idle for too long, or until newer ones need the room. */
export function sessionStore({ maxIdle = 12 * HOUR, maxCount = 100 } = {}) {
  const entries = new Map<string, { session: Session; usedAt: number }>()
  return (id: string, create: () => Session) => {
    const session = entries.get(id)?.session ?? create()
    // Set anew, so that the map stays in the order of last use.
    entries.delete(id)
    entries.set(id, { session, usedAt: Date.now() })
    for (const [oldest, { usedAt }] of entries) {
      if (entries.size <= maxCount && Date.now() - usedAt < maxIdle) break
      entries.delete(oldest)
    }
    return session
  }
}
