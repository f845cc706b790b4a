/*
 * Lets members give red points away and unlock them into money. An unlock burns the points
 * together with receipts of a chosen kind and, for F receipts, dividend value. `costsOf` holds the
 * rates, and the preview, the movement of balances and the record all draw on it.
 */
import {
  amount,
  balanceOf,
  conversionRoutes,
  defineZone,
  fuelGiftRow,
  giftRoutes,
  logRoutes,
  lotRows,
  lotsFor,
  now,
  sampleGiftSides,
  sampleLedger,
  sampleLog,
  type LogRow,
  type Member,
} from '../core/index.ts'

const [gifts, unlocks] = ['hui_shop.red_point_transfer_log', 'hui_shop.red_point_release_log']

/**
 * Adds to the shared gift row whether the reader is the one who gave.
 */
const sides: typeof fuelGiftRow = (reader, giver, ...rest) => ({
  ...fuelGiftRow(reader, giver, ...rest),
  is_dec_user: reader === giver,
})

/** The receipts that an unlock can consume, by the request's `type`. */
const receipts = ['f_credit', 'e_credit', 'credit1']

/** A red point unlocks one yuan. That takes a fifth of it in receipts, and with F receipts a tenth in dividend value. */
function costsOf(num: number, type: number) {
  const fee = Math.ceil(num * 0.03)
  // Costs are rounded up. Unlocking 1000 takes a fee of 30 and receipts worth 200, and pays out
  // 970; type 0 also takes 100 in dividend value.
  return { fee, receiptValue: Math.ceil(num / 5), dividend: type ? 0 : Math.ceil(num / 10), gain: num - fee }
}

/**
 * `type` picks the name of the receipt field, so type 1 yields `loss_e_credit`. The caller decides
 * whether `receiptsConsumed` is a value or a number of receipts.
 */
function figuresOf(num: number, type: number, receiptsConsumed: number): LogRow {
  const { fee, dividend, gain } = costsOf(num, type)
  return {
    loss_red_point: amount(num),
    loss_dividend_credit: amount(dividend),
    [`loss_${receipts[type]}`]: amount(receiptsConsumed),
    expect_get: amount(gain),
    fee: amount(fee),
  }
}

const rowOf = (num: number, type: number, pieces: number, at = now()) => ({
  ...figuresOf(num, type, pieces),
  type,
  num: amount(num),
  credit_value: amount(costsOf(num, type).receiptValue),
  create_time: at,
})

function quoteUnlock(num: number, member: Member, type: number) {
  const receipt = receipts[type]
  // A type outside 0 to 2, or one that isn't a number, finds no receipt and ends here.
  if (!receipt) return '解锁方式有误'
  const { receiptValue, dividend, gain } = costsOf(num, type)
  const lots = lotsFor(member, receipt, receiptValue)
  // A quantity of zero may pass without lots, so the preview still works before a number is
  // entered.
  if (num && !lots.length) return '可用仓单不足，无法解锁'
  // The balance is reduced by the receipts in the lots, not by their value.
  const pieces = lots.reduce((sum, lot) => sum + lot.num, 0)
  return {
    // The preview tells what the receipts are worth, the record how many they were.
    reply: {
      ...figuresOf(num, type, receiptValue),
      max: amount(balanceOf(member, 'red_point')),
      release_value: amount(num),
      wallet_info: lotRows(lots),
    },
    takes: { red_point: num, [receipt]: pieces, dividend_credit: dividend },
    gives: { credit2: gain },
    row: rowOf(num, type, pieces),
  }
}

export default defineZone({
  routes: {
    ...giftRoutes({
      credit: 'red_point',
      preview: 'hui_shop.red_point_transfer_page',
      submit: 'hui_shop.red_point_transfer_submit',
      records: gifts,
      password: 'pay_pass',
      feeRate: 0.02,
      feeCredit: 'credit2',
      reply: ({ balance, fee, total }) => ({ red_point: balance, fee, real: total }),
      sides,
    }),
    ...conversionRoutes({
      preview: 'hui_shop.red_point_release_page',
      submit: 'hui_shop.red_point_release_submit',
      records: unlocks,
      password: 'pay_pass',
      required: ['type'],
      remark: '红积分解锁',
      quote: (num, member, { type }) => quoteUnlock(num, member, Number(type)),
    }),
    ...logRoutes(gifts, unlocks),
  },
  history: [
    sampleLedger('red_point', [
      ['dezo订单赠送红积分', 5600],
      ['渠道奖励', 1200],
      ['红积分解锁', -2000],
    ]),
    sampleLog(gifts, (day, at, member) => {
      const { giver, receiver } = sampleGiftSides(member, day)
      // The sample fee below repeats the gift route's `feeRate`, so change both together. Day 2
      // gives 3000 with a fee of 60; the gift isn't reduced, since the fee is paid in credit2.
      const num = 1000 * (1 + (day % 4))
      return {
        ...sides(member, giver, receiver, at),
        num: amount(num),
        fee_num: amount(num * 0.02),
        real_num: amount(num),
      }
    }),
    sampleLog(unlocks, (day, at) => rowOf(2000 * (1 + (day % 4)), day % 3, 50 * (1 + (day % 4)), at)),
  ],
})
