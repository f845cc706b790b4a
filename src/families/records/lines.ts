import { numberOf, type Amount } from '@/app/values'

/** The lines of a record by their labels, in their order. `false` leaves a line out. */
export type Lines = Record<string, Amount | false | { strong: Amount }>

/** For lines that stand only where there is something to tell. */
export const above0 = (amount: Amount) => numberOf(amount) > 0 && amount
