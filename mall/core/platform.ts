import { memberState } from './state.ts'

/** A member's account on the trading platform 岑衡所. One sample member has bound one; the others can do so. */
export const platformAccountOf = memberState(({ mid }) => ({ id: mid === 4 ? 'CH60218844' : '' }))
