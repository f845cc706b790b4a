import { amountOf, type Member } from '../member.ts'
import { done, forMembers } from '../reply.ts'

/** What a member has of an asset, to use and frozen. */
const held = (member: Member, credit: string) => ({
  [credit]: amountOf(member, credit),
  [`frozen_${credit}`]: amountOf(member, `frozen_${credit}`),
})

export const assets = forMembers({
  'auction.fuel.detail': (_, member) => done({ info: held(member, 'fuel') }),
  'e_shop.expense_credit_detail': (_, member) => {
    const detail = held(member, 'expense_credit')
    const values = Object.entries(detail).map(([name, amount]) => [`${name}_price`, amount])
    return done({ detail: { ...detail, ...Object.fromEntries(values) } })
  },
})
