/*
 * Pins the arithmetic and the rows of the checkout's costs. One shared preview and one fare reply
 * go through `costsOf`; the result feeds both `amountToPay` and `costRows`, so a changed amount in
 * these fixtures shifts the expected sums of several tests.
 */
import { expect, test } from 'vitest'
import { visibleRows } from '@/components/InfoList/rows'
import type { CheckoutPreview, FareReply } from '@/families/checkout/order'
import { amountToPay, costRows, costsOf, type OrderKind } from './costs'

const preview = {
  goodsprice: '100.00',
  dispatch_price: '8.00',
  realprice: '95.00',
  discountprice: '5.00',
  seckill_price: '3.00',
  packageprice: '12.00',
  saleset: { showenough: 1, enoughmoney: 99, enoughdeduct: '5.00' },
} as CheckoutPreview
const fare: FareReply = { price: '10.00', realprice: '97.00', discountprice: 5, seckillprice: 3, buyagain: '0.00' }
/**
 * The discounts that count here come to 13: 5 for members, 3 for the seckill and 5.00 for the
 * mall's threshold. `packageprice` stays out, as the kind is not a package.
 */
const costs = costsOf(preview, fare, {})

// The fourth case tells exact sums from early rounding: 34.014 + 0.004 - 20.013 - 13 is 1.005,
// which rounds to 1.01, while rounding each amount first would give 1.00.
test.each<[string, Parameters<typeof amountToPay>[1], string]>([
  ['the balance and all discounts go off', { goods: 100, balance: '20.00', fare: '10.00' }, '77.00'],
  ['a coupon has made the goods cheaper', { goods: '90.10', balance: 0, fare: 10 }, '87.10'],
  ['the fare does not count for a coupon', { goods: 100, balance: 20 }, '67.00'],
  ['only what is left is rounded, and half a cent goes up', { goods: 34.014, balance: '20.013', fare: 0.004 }, '1.01'],
  ['never less than nothing', { goods: 10, balance: 20 }, '0.00'],
])('%s', (_, sums, left) => {
  expect(amountToPay(costs, sums)).toBe(left)
})

test.each<[string, FareReply | undefined, OrderKind, string[]]>([
  ['before the fare is known', undefined, {}, ['95.00', '8.00']],
  ['with the fare for the address', fare, {}, ['97.00', '10.00']],
  ['for a package, at its own price', fare, { fixed: true }, ['95.00', '10.00']],
  ['for a voucher, with the fare of the link', fare, { voucher: true }, ['97.00', '6.00']],
])('sum and fare %s', (_, reply, kind, sums) => {
  const { realprice, goods_fare } = costsOf({ ...preview, exchangepostage: '6.00' }, reply, kind)
  expect([realprice, goods_fare]).toEqual(sums)
})

const texts = (...args: Parameters<typeof costRows>) =>
  visibleRows(costRows(...args)).map(({ label, text }) => `${label} ${text}`)

// Amounts print as they were received, so the number 5 gives `-￥5` and not `-￥5.00`. The empty
// coupon text falls back to `优惠折扣`.
test('the rows tell what the sum is made of', () => {
  expect(texts(costs, { coupondeduct_text: '', deductprice: '9.90' })).toEqual([
    '商品小计 ￥100.00',
    '会员优惠 -￥5',
    '商城优惠（单笔满99元立减￥5.00） -￥5.00',
    '优惠折扣 -￥9.90',
    '秒杀优惠 -￥3',
    '运费 ￥10.00',
  ])
})

// The text '0.00' is truthy, so it still counts as a package price and gets a row, but without a
// minus. Only a missing price lets the repurchase discount of 4 show.
test.each([
  ['12.00', '套餐优惠 -￥12.00'],
  ['0.00', '套餐优惠 ￥0.00'],
  [undefined, '复购优惠 -￥4'],
])('a package with the discount %s shows %s alone', (packageprice, row) => {
  const rows = texts(costsOf({ ...preview, packageprice }, { ...fare, buyagain: 4 }, { isPackage: true }))
  expect(rows.filter((text) => /套餐|复购/.test(text))).toEqual([row])
})
