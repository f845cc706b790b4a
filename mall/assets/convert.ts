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
  move,
  moveIn,
  now,
  refuse,
  walletOf,
  type Fields,
} from '../core/index.ts'

/** What a piece costs on top, in cents. */
const unlockFee = 2
const changeFee = 3

/** How much fuel a receipt gives, and what part of it is taken from the activation quota. */
const fuelChannels = [
  { channel_type: 1, name: '额度兑换', fuel: 2.5, quota: 0.5 },
  { channel_type: 2, name: '直接兑换', fuel: 2, quota: 0 },
]
function fuelFor({ num: wanted = '', channel_type }: Fields) {
  const channel = fuelChannels.find((one) => one.channel_type === Number(channel_type))
  const num = cents(wanted)
  return { num, channel, fuel: num * (channel?.fuel ?? 0), quota: num * (channel?.quota ?? 0) }
}

/** What the whole network may still convert to T receipts, and the fee in percent. */
const network = { rest_num: '128600.00', fee_ratio: '3.00' }
const feeOn = (num: number) => Math.ceil((num * Number(network.fee_ratio)) / 100)

/** Conversions out of one wallet, whose fee goes off the balance. */
const routes = {
  ...forMembers({
    'member.unlock_green_credit_info': ({ walletid, num = '' }, member) => {
      const wallet = walletOf(member, walletid)
      if (!wallet) return refuse('钱包不存在')
      return done({
        info: {
          num: amountOf(wallet, 'frozen_expense_credit'),
          fee: amount((cents(num) / 100) * unlockFee),
          get_num: amount(cents(num)),
          unlock_green_credit_pop: 1,
          unlock_green_credit_word: '解锁后不可撤回，您确认解锁绿色积分吗？',
        },
      })
    },

    'e_shop.expense_to_e_credit_detail': ({ change_num = '' }) =>
      done({
        detail: {
          to_e_credit_num: '1.00',
          fee_price: amount(changeFee),
          fee_price_all: amount((cents(change_num) / 100) * changeFee),
        },
      }),

    'auction.fuel.to_fuel_info': (fields) => {
      const { fuel, quota } = fuelFor(fields)
      return done({ info: { channel_types: fuelChannels, fuel: amount(fuel), credit_activate: amount(quota) } })
    },

    'member.e_credit_to_credit1_info': ({ num = '' }) =>
      done({ info: { ...network, fee: amount(feeOn(cents(num))), credit1_num: amount(cents(num)) } }),
  }),

  ...forPayers({
    'member.unlock_green_credit': ({ walletid, num: wanted = '' }, member) => {
      const wallet = walletOf(member, walletid)
      const num = cents(wanted)
      if (!wallet || !(num > 0)) return refuse('解锁信息有误')
      if (num > balanceOf(wallet, 'frozen_expense_credit')) return refuse('可解锁数量不足')
      moveIn(member, wallet, 'frozen_expense_credit', -num, '解锁绿色积分')
      move(member, 'credit2', (-num / 100) * unlockFee, '手续费支出')
      move(member, 'green_credit', num, '解锁绿色积分')
      return done()
    },

    'e_shop.expense_to_e_credit': ({ walletid, change_num = '' }, member) => {
      const wallet = walletOf(member, walletid)
      const num = cents(change_num)
      if (!wallet || !(num > 0)) return refuse('兑换信息有误')
      if (num > balanceOf(wallet, 'expense_credit')) return refuse('该钱包可用数量不足')
      const fee = (num / 100) * changeFee
      moveIn(member, wallet, 'expense_credit', -num, '兑换为E仓单')
      moveIn(member, wallet, 'e_credit', num, '消费积分兑换')
      move(member, 'credit2', -fee, '手续费支出')
      log(member, 'e_shop.expense_to_e_list', {
        change_num: amount(num),
        remark: '消费积分按1:1兑换E仓单',
        fee_price_all: amount(fee),
        create_time: now(),
      })
      return done()
    },

    'auction.fuel.to_fuel': (fields, member) => {
      const { type = '' } = fields
      const wallet = walletOf(member, fields.walletid)
      const { num, channel, fuel, quota } = fuelFor(fields)
      if (!wallet || !channel || !(num > 0)) return refuse('兑换信息有误')
      if (num > balanceOf(wallet, type)) return refuse('该钱包可用数量不足')
      moveIn(member, wallet, type, -num, '兑换燃料')
      move(member, 'fuel', fuel, '仓单兑换燃料')
      log(member, 'auction.fuel.to_fuel_list', {
        type,
        walletprice: amount(wallet.price),
        num: amount(num),
        credit_activate: amount(quota),
        fuel: amount(fuel),
        createtime: now(),
      })
      return done()
    },

    'member.e_credit_to_credit1_submit': ({ walletid, num: wanted = '' }, member) => {
      const wallet = walletOf(member, walletid)
      const num = cents(wanted)
      if (!wallet || !(num > 0)) return refuse('转换信息有误')
      if (num > balanceOf(wallet, 'e_credit')) return refuse('该钱包可用数量不足')
      moveIn(member, wallet, 'e_credit', -num, '转换为T仓单')
      moveIn(member, wallet, 'credit1', num, 'E仓单转换')
      move(member, 'credit2', -feeOn(num), '手续费支出')
      log(member, 'member.e_credit_to_credit1_list', {
        walletprice: amount(wallet.price),
        num: amount(num),
        credit1_num: amount(num),
        fee_sum: amount(feeOn(num)),
        createtime: now(),
      })
      return done()
    },
  }),
}

export default defineZone({ routes })
