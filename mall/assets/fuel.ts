import {
  amount,
  amountOf,
  balanceOf,
  cents,
  defineZone,
  done,
  forMembers,
  forPayers,
  log,
  logFuelGift,
  move,
  now,
  receiverOf,
  refuse,
  type Member,
} from '../core/index.ts'

/** A hundredth of what moves is kept as the fee. */
const feeOn = (num: number) => Math.ceil(num / 100)

const exchanged = (num: number, member: Member) => ({
  credit1: amountOf(member, 'credit1'),
  gain_fuel_num: amount(num * 2.5),
  credit1_to_fuel_fee_num: amount(feeOn(num)),
})

const routes = {
  ...forMembers({
    'auction.fuel.detail': ({ transfer_num = '' }, member) => {
      const num = cents(transfer_num)
      return done({
        info: {
          fuel: amountOf(member, 'fuel'),
          frozen_fuel: amountOf(member, 'frozen_fuel'),
          fee: amount(feeOn(num)),
          real_num: amount(num + feeOn(num)),
        },
      })
    },
    'member.fuel.credit1_to_fuel_detail': ({ credit1_num = '' }, member) =>
      done({ info: exchanged(cents(credit1_num), member) }),
  }),

  ...forPayers({
    'auction.fuel.fuel_transfer': ({ transfer_mobile, transfer_num = '' }, member, session) => {
      const friend = receiverOf(session, member, transfer_mobile)
      if (typeof friend === 'string') return refuse(friend)
      const num = cents(transfer_num)
      const fee = feeOn(num)
      if (!(num > 0)) return refuse('转赠数量有误')
      if (num + fee > balanceOf(member, 'fuel')) return refuse('可用燃料不足')
      move(member, 'fuel', -num - fee, `转赠给${friend.mobile}`)
      move(friend, 'fuel', num, `${member.mobile}转赠`)
      logFuelGift(member, friend, { num: amount(num), fee_num: amount(fee) })
      return done()
    },

    'member.fuel.credit1_to_fuel': ({ credit1_num = '' }, member) => {
      const num = cents(credit1_num)
      if (!(num > 0)) return refuse('兑换数量有误')
      if (num + feeOn(num) > balanceOf(member, 'credit1')) return refuse('可兑换T仓单不足')
      move(member, 'credit1', -num - feeOn(num), '兑换燃料')
      move(member, 'fuel', num * 2.5, 'T仓单兑换燃料')
      const row = { type: 'fuel', remark: 'T仓单兑换燃料', date: now(), price: amount(num * 2.5) }
      log(member, 'member.fuel.credit1_to_fuel_log', row)
      return done()
    },
  }),
}

export default defineZone({ routes })
