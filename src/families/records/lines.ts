import { numberOf, type Amount } from '@/app/values'
import type { InfoValue } from '@/components/InfoList/rows'

/** The lines of a record by their labels, in their order. `false` leaves a line out. */
export type Lines = Record<string, InfoValue>

/** For lines that stand only where there is something to tell. */
export const above0 = (amount: Amount) => numberOf(amount) > 0 && amount
