import { figure, numberOf, type Amount } from '@/app/values'

/** One movement of an asset. The ledgers of the server tell the same things, but name the time and the amount differently. */
export interface CreditLogEntry {
  remark?: string
  createtime?: string
  create_time?: string
  date?: string
  num?: Amount
  amount?: Amount
  price?: Amount
}

export const timeOf = ({ createtime, create_time, date }: CreditLogEntry) => createtime ?? create_time ?? date
export const numOf = ({ num, amount, price }: CreditLogEntry) => num ?? amount ?? price

/** An amount as an `EntryRow` shows it: with its sign and colour. Some ledgers count 0 as a gain. */
export function signed(num: Amount, zeroGains = false) {
  const gained = numberOf(num) > 0 || (zeroGains && numberOf(num) === 0)
  return { amount: (gained ? '+' : '') + figure(num), tone: gained ? ('gain' as const) : ('loss' as const) }
}
