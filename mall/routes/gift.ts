/*
 * Moves an asset from a member's wallet to a wallet of a friend. 'member.bestow_detail' shows the
 * cost beforehand and moves nothing; 'member.bestow' works it out anew with the same `costsOf`, so
 * both come to the same figures for the same number.
 */
import { receiverOf, tellGift } from '../gifts.ts'
import { moveIn, type Member } from '../member.ts'
import { amount, cents } from '../money.ts'
import { done, forMembers, forPayers, refuse, type Fields } from '../reply.ts'
import { lotsOf, told, walletOf } from '../wallets.ts'

/** What a gift out of a wallet costs beside the gift: a twentieth of it is destroyed. */
function costsOf({ bestow_num, walletid }: Fields, member: Member) {
  const wallet = walletOf(member, walletid)
  const num = cents(bestow_num ?? '')
  // Rounded up to a whole cent: a gift of 10.00 loses 50 cents, one of 0.01 loses 1.
  const loss = Math.ceil(num / 20)
  return { wallet, num, loss }
}

export const gift = {
  ...forMembers({
    'member.wallet.get_credit_list': ({ credittype = '' }, member) => done({ list: told(lotsOf(member, credittype)) }),

    'member.bestow_detail': (fields, member) => {
      const { num, loss } = costsOf(fields, member)
      return done({
        detail: { loss_bestow_type_num: amount(loss), loss_bestow_type_num_all: amount(num + loss), fee: '0.00' },
      })
    },
  }),

  ...forPayers({
    'member.bestow': (fields, member, visit) => {
      const { bestow_type = '', mobile, walletsn } = fields
      const friend = receiverOf(visit, member, mobile)
      // A string is the reason why there is no receiver, and is passed on as the refusal.
      if (typeof friend === 'string') return refuse(friend)
      const target = friend.wallets.find((one) => one.walletsn === walletsn?.trim())
      if (!target) return refuse('对方钱包编号不存在')
      const { wallet, num, loss } = costsOf(fields, member)
      // A negative number would turn the transfer round and take from the friend.
      if (!wallet || num <= 0) return refuse('转赠信息有误')
      // The loss has to be covered too: a gift of 10.00 needs 10.50 in the wallet. An asset it has
      // never held counts as 0.
      if (num + loss > (wallet.credits[bestow_type] ?? 0)) return refuse('该钱包可用数量不足')
      // The checks all stand before this first move, since nothing undoes it. For 10.00 the
      // giver's wallet changes by -1050 and the friend's by 1000.
      moveIn(member, wallet, bestow_type, -num - loss, `转赠给${friend.mobile}`)
      moveIn(friend, target, bestow_type, num, `${member.mobile}转赠`)
      tellGift(member, friend, {
        bestow_type,
        all_num: amount(num + loss),
        bestow_num: amount(num),
        gain_num: amount(num),
        price: amount(wallet.price),
        gain_price: amount(target.price),
        loss_bestow_type_num: amount(loss),
      })
      return done()
    },
  }),
}
