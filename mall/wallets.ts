import { move, type Member } from './member.ts'
import { amount } from './money.ts'

/** One of a member's wallets. All that lies in it is worth the same a piece, in cents. */
export interface Wallet {
  id: number
  walletsn: string
  price: number
  /** What it holds of each asset, in hundredths. */
  holds: Record<string, number>
}

const levels = [1250, 880, 660]
export const newWallets = (mid: number): Wallet[] =>
  levels.map((price, n) => ({ id: mid * 10 + n, walletsn: `QB${88_000 + mid * 10 + n}`, price, holds: {} }))

/** The assets that lie in wallets. Any other is worth one yuan a piece. */
const kept = ['e_credit', 'l_e_credit', 'f_e_credit', 'expense_credit', 'credit1', 'f_expense_credit']

/** Spreads what a member has over the wallets. */
export function fillWallets({ wallets, credits }: Member) {
  for (const credit of kept.flatMap((name) => [name, `frozen_${name}`]))
    for (const [n, wallet] of wallets.entries())
      if (n) wallet.holds[credit] = Math.floor((credits[credit] ?? 0) / 1000 / (n + 2)) * 1000
}

/** What a wallet holds of an asset. All that no other holds lies in the first. */
export function heldIn({ wallets, credits }: Member, wallet: Wallet, credit: string) {
  if (wallet !== wallets[0]) return wallet.holds[credit] ?? 0
  return wallets.slice(1).reduce((left, { holds }) => left - (holds[credit] ?? 0), credits[credit] ?? 0)
}

/** Adds to an asset in one wallet, or takes from it. */
export function moveIn(member: Member, wallet: Wallet, credit: string, num: number, remark: string) {
  wallet.holds[credit] = heldIn(member, wallet, credit) + num
  move(member, credit, num, remark)
}

/** The wallets that hold an asset, and how much. */
export const lotsOf = (member: Member, credit: string) =>
  member.wallets
    .map((wallet) => ({ wallet, ...wallet, num: heldIn(member, wallet, credit) }))
    .filter(({ num }) => num > 0)

/** What a payment in cents takes of an asset; nothing where the member has too little. */
export function lotsFor(member: Member, credit: string, cents: number) {
  const other = { wallet: undefined, id: 0, walletsn: '', price: 100, num: member.credits[credit] ?? 0 }
  const lots = []
  for (const lot of kept.includes(credit) ? lotsOf(member, credit) : [other]) {
    if (cents <= 0) break
    const num = Math.min(lot.num, Math.ceil((cents * 100) / lot.price))
    lots.push({ ...lot, num })
    cents -= Math.round((num * lot.price) / 100)
  }
  return cents > 0 ? [] : lots
}
type Lot = ReturnType<typeof lotsFor>[number]

/** The same as a client reads it. */
export const told = (lots: Lot[]) =>
  lots.map(({ id, walletsn, price, num }) => ({ id, walletsn, price: amount(price), num: amount(num) }))

/** Takes them, and says how much it was, in hundredths. */
export function take(member: Member, credit: string, lots: Lot[], remark: string) {
  for (const { wallet, num } of lots)
    if (wallet) moveIn(member, wallet, credit, -num, remark)
    else move(member, credit, -num, remark)
  return lots.reduce((sum, { num }) => sum + num, 0)
}
