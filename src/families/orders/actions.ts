import type { Fields } from '@/app/client'

/** A button of an order: it opens a screen, runs something on this one, or changes the order after a question. */
export type OrderAction = { name: string; primary?: true } & ({ link: string } | { run: () => void } | OrderChange)

export interface OrderChange {
  question: string
  route: string
  fields: Fields
  /** The toast after a success, where the reply has no message. */
  success: string
  /** The toast is always `success`. */
  ignoreMessage?: true
  /** The screen goes back this long after a success, and doesn't reload. */
  leaveAfterMs?: number
}

/** One row of a zone's table of buttons: `[...when(isUnpaid, pay), ...when(isShipped, receive)]`. */
export const when = (condition: unknown, action: OrderAction) => (condition ? [action] : [])
