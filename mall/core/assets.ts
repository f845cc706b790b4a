import { now } from './clock.ts'
import { ensureHistory, insertByTime } from './history.ts'
import type { Member } from './members.ts'
import { amount } from './money.ts'
import { memberState } from './state.ts'

// Quantities of assets are counted in hundredths, prices in cents.

/** One movement of an asset. */
export type Entry = {
  remark: string
  createtime: string
  num: string
}

/** A wallet keeps what a member got at one price. */
export interface Wallet {
  id: number
  walletsn: string
  price: number
  owner: Member
}

/** What one wallet has of an asset, or gives of it. */
export interface Lot extends Omit<Wallet, 'owner'> {
  num: number
}

type Holder = Member | Wallet

const prices = [1250, 880, 660, 1180, 1320, 960, 1460, 1080, 720, 1640]

export const walletsOf = memberState((owner) =>
  prices.map((price, n): Wallet => {
    const id = owner.mid * 10 + n
    return { id, walletsn: `QB${88_000 + id}`, price, owner }
  }),
)

export const walletOf = (member: Member, id?: string | number) =>
  walletsOf(member).find((wallet) => wallet.id === Number(id))

const accounts = new WeakMap<Holder, Record<string, { balance: number; ledger: Entry[] }>>()

function accountOf(holder: Holder, credit: string) {
  ensureHistory('owner' in holder ? holder.owner : holder, credit)
  if (!accounts.has(holder)) accounts.set(holder, {})
  return (accounts.get(holder)![credit] ??= { balance: 0, ledger: [] })
}

/** What a member or a wallet has of an asset. */
export const balanceOf = (holder: Holder, credit: string) => accountOf(holder, credit).balance

/** The same as the server writes it: '12.50'. */
export const amountOf = (holder: Holder, credit: string) => amount(balanceOf(holder, credit))

/** Several amounts by their codes, as a zone's home reads them. */
export const amountsOf = (holder: Holder, credits: string[]) =>
  Object.fromEntries(credits.map((credit) => [credit, amountOf(holder, credit)]))

/** The newest entry first. */
export const ledgerOf = (holder: Holder, credit: string) => accountOf(holder, credit).ledger

function book(holder: Holder, credit: string, num: number, remark: string, at: string) {
  const account = accountOf(holder, credit)
  account.balance += num
  insertByTime(account.ledger, { remark, createtime: at, num: amount(num) }, ({ createtime }) => createtime)
}

/** Adds to an asset or takes from it, and writes its ledger. `lots` says how much of it falls to which wallet. */
export function move(
  member: Member,
  credit: string,
  num: number,
  remark: string,
  at = now(),
  lots: Pick<Lot, 'id' | 'num'>[] = defaultLots(member, credit, num),
) {
  book(member, credit, num, remark, at)
  for (const lot of lots) {
    const wallet = walletOf(member, lot.id)
    if (wallet) book(wallet, credit, num < 0 ? -lot.num : lot.num, remark, at)
  }
}

/** Adds to an asset in one wallet, or takes from it. */
export const moveIn = (member: Member, { id }: Wallet, credit: string, num: number, remark: string) =>
  move(member, credit, num, remark, now(), [{ id, num: Math.abs(num) }])

/** Takes lots of an asset, and returns how much it was. */
export function take(member: Member, credit: string, lots: Lot[], remark: string) {
  const num = lots.reduce((sum, lot) => sum + lot.num, 0)
  if (num) move(member, credit, -num, remark, now(), lots)
  return num
}

/** These lie in wallets. Any other asset is worth one yuan apiece. */
const walletAssets = new Set(['e_credit', 'l_e_credit', 'f_e_credit', 'expense_credit', 'f_expense_credit', 'credit1'])

export const isInWallets = (credit: string) => walletAssets.has(credit.replace(/^frozen_/, ''))

/** Where a member has an asset. */
export function lotsOf(member: Member, credit: string): Lot[] {
  if (!isInWallets(credit)) return [{ id: 0, walletsn: '', price: 100, num: balanceOf(member, credit) }]
  return walletsOf(member)
    .map((wallet) => ({
      id: wallet.id,
      walletsn: wallet.walletsn,
      price: wallet.price,
      num: balanceOf(wallet, credit),
    }))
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

/** Where nobody chooses a wallet, they gain by turns and give from the last one on. */
function defaultLots(member: Member, credit: string, change: number) {
  if (!isInWallets(credit)) return []
  const wallets = walletsOf(member)
  if (change >= 0) return [{ id: wallets[ledgerOf(member, credit).length % wallets.length]!.id, num: change }]
  let left = -change
  return lotsOf(member, credit)
    .toReversed()
    .map(({ id, num }) => {
      const given = Math.min(num, left)
      left -= given
      return { id, num: given }
    })
    .filter(({ num }) => num)
}

/** What a member's holding of an asset is worth, in cents. */
export const worth = (member: Member, credit: string) =>
  lotsOf(member, credit).reduce((sum, { price, num }) => sum + Math.round((price * num) / 100), 0)

/** Lots as the server writes them. */
export const lotRows = (lots: Lot[]) =>
  lots.map(({ price, num, ...wallet }) => ({ ...wallet, price: amount(price), num: amount(num) }))
