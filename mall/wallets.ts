import { move, type Member } from './member.ts'
import { amount } from './money.ts'

/** What one piece of an asset is worth, in cents, in each of its wallets by turns. Other assets are worth one yuan. */
const levels: Record<string, number[]> = {
  credit1: [1250, 1180, 1320],
  e_credit: [880, 860],
  expense_credit: [100],
}
/** How much a wallet holds, in hundredths. */
const size = 20_000

/** The wallets in which a member holds an asset, the fullest first. */
function walletsOf({ mid, credits }: Member, credit: string) {
  const prices = levels[credit] ?? [100]
  return Array.from({ length: Math.ceil((credits[credit] ?? 0) / size) }, (_, n) => ({
    id: mid * 1000 + n,
    walletsn: `QB${880_000 + mid * 1000 + n}`,
    price: prices[n % prices.length]!,
    num: Math.min(size, credits[credit]! - n * size),
  }))
}

/** What a payment in cents takes of an asset, from the last wallet on; nothing where the member has too little. */
export function lotsFor(member: Member, credit: string, cents: number) {
  const lots = []
  for (const { price, ...wallet } of walletsOf(member, credit).toReversed()) {
    if (cents <= 0) break
    const num = Math.min(wallet.num, Math.ceil((cents * 100) / price))
    lots.push({ ...wallet, price: amount(price), num })
    cents -= Math.round((num * price) / 100)
  }
  return cents > 0 ? [] : lots
}
type Lot = ReturnType<typeof lotsFor>[number]

/** The same as a client reads it. */
export const told = (lots: Lot[]) => lots.map(({ num, ...lot }) => ({ ...lot, num: amount(num) }))

/** Takes them, and says how much it was, in hundredths. */
export function take(member: Member, credit: string, lots: Lot[], remark: string) {
  const num = lots.reduce((sum, lot) => sum + lot.num, 0)
  if (num) move(member, credit, -num, remark)
  return num
}
