/*
 * Lets members give fuel to each other and turn credit1 into fuel. Both route sets come from
 * shared builders, which get the route names, the field names and the pricing from here. The gift
 * charges a rate of 0.01, while the conversion is priced by its own quote, which supplies the
 * preview's figures and the amounts to move.
 */
import { amount, amountOf, conversionRoutes, defineZone, fuelGiftRow, giftRoutes, now } from '../core/index.ts'

const gift = giftRoutes({
  credit: 'fuel',
  preview: 'auction.fuel.detail',
  submit: 'auction.fuel.fuel_transfer',
  records: 'auction.fuel.fuel_transfer_list',
  quantity: 'transfer_num',
  mobile: 'transfer_mobile',
  feeRate: 0.01,
  reply: ({ balance, fee, total }, member) => ({
    info: { fuel: balance, frozen_fuel: amountOf(member, 'frozen_fuel'), fee, real_num: total },
  }),
  sides: fuelGiftRow,
})

const fromReceipts = conversionRoutes({
  preview: 'member.fuel.credit1_to_fuel_detail',
  submit: 'member.fuel.credit1_to_fuel',
  records: 'member.fuel.credit1_to_fuel_log',
  quantity: 'credit1_num',
  remark: 'T仓单兑换燃料',
  quote(num, member) {
    // A quantity of 150 yields 375 of fuel and a fee of 2, since the fee of one per cent rounds
    // up. The fee is charged in credit1, so 152 leave the member.
    const [fuel, fee] = [num * 2.5, Math.ceil(num / 100)]
    return {
      reply: {
        info: {
          credit1: amountOf(member, 'credit1'),
          gain_fuel_num: amount(fuel),
          credit1_to_fuel_fee_num: amount(fee),
        },
      },
      takes: { credit1: num + fee },
      gives: { fuel },
      row: { type: 'fuel', remark: 'T仓单兑换燃料', date: now(), price: amount(fuel) },
    }
  },
})

export default defineZone({ routes: { ...gift, ...fromReceipts } })
