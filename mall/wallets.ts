import type { Entry, Member } from './member.ts'
import { amount } from './money.ts'

/** A wallet keeps what a member got at one price. All is counted in hundredths. */
export interface Wallet {
  id: number
  walletsn: string
  price: number
  credits: Record<string, number>
  ledgers: Record<string, Entry[]>
}

/** What one wallet has of an asset, or gives of it. */
export interface Lot extends Pick<Wallet, 'id' | 'walletsn' | 'price'> {
  num: number
}

const prices = [1250, 880, 660, 1180, 1320, 960, 1460, 1080, 720, 1640]

export const newWallets = (mid: number) =>
  prices.map((price, n): Wallet => {
    const id = mid * 10 + n
    return { id, walletsn: `QB${88_000 + id}`, price, credits: {}, ledgers: {} }
  })

export const walletOf = ({ wallets }: Member, id?: string) => wallets.find((wallet) => wallet.id === Number(id))

/** Receipts, the warehouses, consumption points and T points lie in wallets; any other asset is worth one yuan apiece. */
const inWallets = /^(frozen_)?([lf]_)?(e_credit|expense_credit|credit1)$/

/** Where a member has an asset. */
export function lotsOf({ wallets, credits }: Member, credit: string): Lot[] {
  if (!inWallets.test(credit)) return [{ id: 0, walletsn: '', price: 100, num: credits[credit] ?? 0 }]
  return wallets
    .map(({ id, walletsn, price, credits }) => ({ id, walletsn, price, num: credits[credit] ?? 0 }))
    .filter(({ num }) => num > 0)
}

/** What a payment in cents takes of an asset, from the last wallet on; nothing where the member has too little. */
export function lotsFor(member: Member, credit: string, cents: number) {
  const lots = []
  for (const { price, num, ...wallet } of lotsOf(member, credit).toReversed()) {
    if (cents <= 0) break
    const taken = Math.min(num, Math.ceil((cents * 100) / price))
    lots.push({ ...wallet, price, num: taken })
    cents -= Math.round((taken * price) / 100)
  }
  return cents > 0 ? [] : lots
}

/** Which wallets a movement touches where nobody chooses one: they gain by turns, and the last that has some gives. */
export function lotsMoved(member: Member, credit: string, amount: number) {
  if (!inWallets.test(credit)) return []
  const { wallets, ledgers } = member
  if (amount >= 0) return [{ id: wallets[(ledgers[credit]?.length ?? 0) % wallets.length]!.id, num: amount }]
  let left = -amount
  return lotsOf(member, credit)
    .toReversed()
    .map(({ id, num }) => {
      const given = Math.min(num, left)
      left -= given
      return { id, num: given }
    })
    .filter(({ num }) => num)
}

/** What an asset is worth, in cents. */
export const worth = (member: Member, credit: string) =>
  lotsOf(member, credit).reduce((sum, { price, num }) => sum + Math.round((price * num) / 100), 0)

/** Lots as a client reads them. */
export const told = (lots: Lot[]) =>
  lots.map(({ price, num, ...wallet }) => ({ ...wallet, price: amount(price), num: amount(num) }))
