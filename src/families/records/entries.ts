import { figure, numberOf, type Amount } from '@/app/values'

/** One movement of an asset, as the ledgers of the server tell it. */
export interface CreditLogEntry {
  remark?: string
  createtime?: string
  /** The ledgers of some zones name the time so. */
  create_time?: string
  num: Amount
}

/** An amount as an `EntryRow` shows it: with its sign and colour. Some ledgers count 0 as a gain. */
export function signed(num: Amount, zeroGains = false) {
  const gained = numberOf(num) > 0 || (zeroGains && numberOf(num) === 0)
  return { amount: (gained ? '+' : '') + figure(num), tone: gained ? ('gain' as const) : ('loss' as const) }
}

/** The word under an amount. */
export const directionOf = (num: Amount) => (numberOf(num) >= 0 ? '收入' : '支出')
