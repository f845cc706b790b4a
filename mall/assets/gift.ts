/*
 * Previews and carries out gifts of wallet-held assets from one member to another. Both routes
 * price the gift through the same cost function, so the preview shows what the gift will charge.
 * The gift checks the receiver, the target wallet and the quantity before it moves anything, then
 * books both wallets and writes a record for both sides.
 */
import {
  amount,
  amountOf,
  balanceOf,
  cents,
  defineZone,
  done,
  forMembers,
  forPayers,
  logGift,
  lotRows,
  lotsOf,
  move,
  moveIn,
  receiverOf,
  refuse,
  walletOf,
  walletsOf,
  type Fields,
  type Member,
} from '../core/index.ts'

/** The ways in which receipts can be given, and how much of the gift each destroys. */
const channels = [
  { channel_type: 1, name: '普通转赠', loss_name: '销毁仓单', windows_status: 0, loss: 0.05 },
  {
    channel_type: 2,
    name: '免销毁转赠',
    windows_status: 1,
    windows_text: '免销毁转赠按每个0.20元收取手续费，确认转赠吗？',
    loss: 0,
  },
]

/** What a gift out of a wallet costs beside the gift. Its fee goes off the balance. */
function costsOf({ bestow_num, channel_type, walletid }: Fields, member: Member) {
  // An unknown or absent channel falls back to the first, which destroys part of the gift.
  const { loss } = channels.find((one) => one.channel_type === Number(channel_type)) ?? channels[0]!
  const num = cents(bestow_num ?? '')
  // In hundredths, a gift of 1000 through channel 1 destroys 50 and has no fee. Through channel 2
  // it destroys nothing and costs 200, which is 0.20 for each whole unit.
  return { wallet: walletOf(member, walletid), num, loss: Math.ceil(num * loss), fee: loss ? 0 : num / 5 }
}

const routes = {
  ...forMembers({
    'member.wallet.get_credit_list': ({ credittype = '' }, member) =>
      done({ list: lotRows(lotsOf(member, credittype)) }),

    'member.bestow_detail': (fields, member) => {
      const { num, loss, fee } = costsOf(fields, member)
      return done({
        detail: {
          [fields.bestow_type!]: amountOf(member, fields.bestow_type!),
          e_credit_channel: channels,
          loss_bestow_type_num: amount(loss),
          loss_bestow_type_num_all: amount(num + loss),
          bestow_gain_num: amount(num + loss),
          fee: amount(fee),
        },
      })
    },
  }),

  ...forPayers({
    'member.bestow': (fields, member, session) => {
      const { bestow_type = '', mobile, walletsn } = fields
      const friend = receiverOf(session, member, mobile)
      // A string here is the reason why there is no receiver, and it goes back to the client as
      // the refusal.
      if (typeof friend === 'string') return refuse(friend)
      const target = walletsOf(friend).find((one) => one.walletsn === walletsn?.trim())
      if (!target) return refuse('对方钱包编号不存在')
      const { wallet, num, loss, fee } = costsOf(fields, member)
      if (!wallet || num <= 0) return refuse('转赠信息有误')
      // The destroyed part comes out of the same wallet, so the wallet must cover both: a gift of
      // 1000 with a loss of 50 needs 1050.
      if (num + loss > balanceOf(wallet, bestow_type)) return refuse('该钱包可用数量不足')
      moveIn(member, wallet, bestow_type, -num - loss, `转赠给${friend.mobile}`)
      if (fee) move(member, 'credit2', -fee, '手续费支出')
      // The friend gains only the gift itself. The loss was taken from the giver above and is
      // credited to nobody.
      moveIn(friend, target, bestow_type, num, `${member.mobile}转赠`)
      logGift(member, friend, {
        bestow_type,
        all_num: amount(num + loss),
        bestow_num: amount(num),
        gain_num: amount(num),
        price: amount(wallet.price),
        gain_price: amount(target.price),
        loss_bestow_type_num: amount(loss),
        fee: amount(fee),
      })
      return done()
    },
  }),
}

export default defineZone({ routes })
