/*
 * Tells members what they hold, in total and wallet by wallet. `held` pairs an asset with its
 * frozen part under names built from the asset's own, and both `valued` and `walletRow` are put
 * together from such pairs.
 */
import { amountOf, type Member } from '../member.ts'
import { amount, cents } from '../money.ts'
import { done, forMembers, page, refuse } from '../reply.ts'
import { worth, type Wallet } from '../wallets.ts'

/** What there is of an asset, to use and frozen. */
const held = (holder: Member | Wallet, credit: string) => ({
  [credit]: amountOf(holder, credit),
  [`frozen_${credit}`]: amountOf(holder, `frozen_${credit}`),
})

/**
 * For 'expense_credit' this gives four fields: the amount, the frozen amount, and the worth of
 * each under a name ending in `_price`.
 */
const valued = (member: Member, credit: string) => ({
  ...held(member, credit),
  [`${credit}_price`]: amount(worth(member, credit)),
  [`frozen_${credit}_price`]: amount(worth(member, `frozen_${credit}`)),
})

const walletRow = (wallet: Wallet) => ({
  id: wallet.id,
  walletsn: wallet.walletsn,
  price: amount(wallet.price),
  ...held(wallet, 'e_credit'),
  ...held(wallet, 'l_e_credit'),
  ...held(wallet, 'f_e_credit'),
  ...held(wallet, 'expense_credit'),
  ...held(wallet, 'credit1'),
  ...held(wallet, 'f_expense_credit'),
})

export const assets = forMembers({
  'e_shop.expense_credit_detail': (_, member) => done({ detail: valued(member, 'expense_credit') }),

  'member.wallet.get_list': ({ low, high, ...fields }, { wallets }) => {
    // Bounds come in yuan and are compared in cents, both inclusive; an empty one sets no limit.
    const found = wallets.filter(({ price }) => (!low || price >= cents(low)) && (!high || price <= cents(high)))
    return done(page(found.map(walletRow), fields, 5))
  },
  'member.wallet.get_detail': ({ id }, { wallets }) => {
    // Searches the caller's own wallets, so another member's `id` is refused like an unknown one.
    const wallet = wallets.find((one) => one.id === Number(id))
    return wallet ? done({ data: walletRow(wallet) }) : refuse('钱包不存在')
  },
})
