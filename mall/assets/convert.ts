import {
  amount,
  amountOf,
  conversionRoutes,
  defineZone,
  now,
  walletOf,
  type Fields,
  type Member,
} from '../core/index.ts'

// Conversions out of one wallet. Their fees go off the balance.

const required = ['walletid']
const walletPrice = (member: Member, { walletid }: Fields) => amount(walletOf(member, walletid)?.price ?? 0)

const unlockGreen = conversionRoutes({
  preview: 'member.unlock_green_credit_info',
  submit: 'member.unlock_green_credit',
  required,
  remark: '解锁绿色积分',
  quote(num, member, { walletid }) {
    const wallet = walletOf(member, walletid)
    if (!wallet) return '钱包不存在'
    const fee = Math.ceil(num * 0.02)
    const info = {
      num: amountOf(wallet, 'frozen_expense_credit'),
      fee: amount(fee),
      get_num: amount(num),
      unlock_green_credit_pop: 1,
      unlock_green_credit_word: '解锁后不可撤回，您确认解锁绿色积分吗？',
    }
    return { reply: { info }, takes: { frozen_expense_credit: num, credit2: fee }, gives: { green_credit: num } }
  },
})

const pointsToEReceipts = conversionRoutes({
  preview: 'e_shop.expense_to_e_credit_detail',
  submit: 'e_shop.expense_to_e_credit',
  records: 'e_shop.expense_to_e_list',
  quantity: 'change_num',
  required,
  remark: '消费积分兑换E仓单',
  quote(num) {
    const fee = Math.ceil((num * 3) / 100)
    return {
      reply: { detail: { to_e_credit_num: '1.00', fee_price: '0.03', fee_price_all: amount(fee) } },
      takes: { expense_credit: num, credit2: fee },
      gives: { e_credit: num },
      row: {
        change_num: amount(num),
        remark: '消费积分按1:1兑换E仓单',
        fee_price_all: amount(fee),
        create_time: now(),
      },
    }
  },
})

/** How much fuel a receipt gives, and what part of it is taken from the activation quota. */
const fuelChannels = [
  { channel_type: 1, name: '额度兑换', fuel: 2.5, quota: 0.5 },
  { channel_type: 2, name: '直接兑换', fuel: 2, quota: 0 },
]

const receiptsToFuel = conversionRoutes({
  preview: 'auction.fuel.to_fuel_info',
  submit: 'auction.fuel.to_fuel',
  records: 'auction.fuel.to_fuel_list',
  required: [...required, 'type', 'channel_type'],
  remark: '仓单兑换燃料',
  quote(num, member, fields) {
    const { type = '', channel_type } = fields
    const { fuel = 0, quota = 0 } = fuelChannels.find((one) => one.channel_type === Number(channel_type)) ?? {}
    const figures = { fuel: amount(num * fuel), credit_activate: amount(num * quota) }
    return {
      reply: { info: { ...figures, channel_types: fuelChannels } },
      takes: { [type]: num },
      gives: { fuel: num * fuel },
      row: { ...figures, type, walletprice: walletPrice(member, fields), num: amount(num), createtime: now() },
    }
  },
})

const eToTReceipts = conversionRoutes({
  preview: 'member.e_credit_to_credit1_info',
  submit: 'member.e_credit_to_credit1_submit',
  records: 'member.e_credit_to_credit1_list',
  required,
  remark: 'E仓单转换为T仓单',
  quote(num, member, fields) {
    const fee = Math.ceil((num * 3) / 100)
    const credit1_num = amount(num)
    return {
      reply: { info: { rest_num: '128600.00', fee_ratio: '3.00', fee: amount(fee), credit1_num } },
      takes: { e_credit: num, credit2: fee },
      gives: { credit1: num },
      row: {
        walletprice: walletPrice(member, fields),
        num: amount(num),
        credit1_num,
        fee_sum: amount(fee),
        createtime: now(),
      },
    }
  },
})

export default defineZone({
  routes: { ...unlockGreen, ...pointsToEReceipts, ...receiptsToFuel, ...eToTReceipts },
})
