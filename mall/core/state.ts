import type { Member } from './members.ts'
import type { Session } from './session.ts'

function lazyState<Owner extends object, State>(create: (owner: Owner) => State) {
  const states = new WeakMap<Owner, State>()
  return (owner: Owner) => {
    if (!states.has(owner)) states.set(owner, create(owner))
    return states.get(owner)!
  }
}

/** State that the members of a session share, created at first use: `const marketOf = sessionState(() => ({ lots: [] }))`. */
export const sessionState = <State extends object>(create: (session: Session) => State) => lazyState(create)

/** State of one member, created at first use. */
export const memberState = <State extends object>(create: (member: Member) => State) => lazyState(create)
