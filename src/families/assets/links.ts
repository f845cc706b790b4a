import { Routers } from '@/app/helpers'

/** A screen to open, or what else a tap does. `false` leaves the entry out. */
export type Link = string | (() => void) | false

/** The entries of a menu that are shown: their labels, and what a tap does. */
export const entriesOf = (links: Record<string, Link>) =>
  Object.entries(links).flatMap(([label, link]) =>
    link ? [{ label, open: typeof link === 'function' ? link : () => Routers(link) }] : [],
  )
