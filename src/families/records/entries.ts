import { figure, numberOf, type Amount } from '@/app/values'

/** One movement of an asset, as most ledgers send it. */
export interface CreditLogEntry {
  remark?: string
  createtime?: string
  num?: Amount
}

/** An amount as an `EntryRow` shows it, with its sign and colour. Some ledgers count 0 as a gain. */
export function signed(amount: Amount, plusOnZero = false) {
  const isGain = numberOf(amount) > 0 || (plusOnZero && numberOf(amount) === 0)
  return { amount: (isGain ? '+' : '') + figure(amount), tone: isGain ? ('gain' as const) : ('loss' as const) }
}
