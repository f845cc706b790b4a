/*
 * Covers the texts that explain a coupon: how long it is valid, what it returns, who may claim it
 * and where it can be used. Codes come both as numbers and as text, because the functions have to
 * read either.
 */
import { expect, test } from 'vitest'
import { claimLimits, returnsOf, usageLimits, validityOf } from './coupons'

test.each([
  [0, '永久有效'],
  ['0', '永久有效'],
  ['', '永久有效'],
  ['1', '即领取日内7天有效'],
  ['2027-01-01 至 2027-01-31', '2027-01-01 至 2027-01-31'],
])('a coupon with the validity %j reads %s', (timestr, text) => {
  // The days and the verb are passed in every case, yet they show only for '1'; a date range comes
  // back unchanged.
  expect(validityOf({ timestr, timedays: 7, gettypestr: '领取' })).toBe(text)
})

test('a return names only the parts that are paid', () => {
  expect(returnsOf({ backmoney: '5.00', backcredit: '0.00', backredpack: 2 })).toEqual(['5.00余额', '2红包'])
})

// `slice(1)` skips the heading line, which is there as soon as `islimitlevel` is 1. Named levels
// replace the fallback `分销商：默认等级` as a whole, label included.
test('a level condition shows only where it is switched on, and falls back to the commission name', () => {
  const level = [{ levelname: '金卡' }, { levelname: '钻石' }]
  const islc = { status: 1, name: '分销商', commissionname: '默认等级' }
  const list = { islimitlevel: '1' }
  expect(claimLimits({ list: { islimitlevel: 0 }, islc })).toEqual([])
  expect(claimLimits({ list, islm: { status: 0, level }, islc }).slice(1)).toEqual(['分销商：默认等级'])
  expect(claimLimits({ list, islm: { status: '0', level }, islc: { ...islc, level } }).slice(1)).toEqual([
    '会员：金卡、钻石',
    '金卡、钻石',
  ])
})

// The lists are filled in both calls, so the codes alone decide. The goods stay out of the second
// result because `limitgoodtype` is missing there.
test('usage limits list goods and categories only under their switches', () => {
  const lists = { goods: [{ title: '草莓' }], category: [{ name: '水果' }] }
  expect(usageLimits({ list: { limitdiscounttype: '0', coupontype: 0 }, ...lists })).toEqual([])
  expect(usageLimits({ list: { coupontype: '2', limitdiscounttype: '2', limitgoodcatetype: '1' }, ...lists })).toEqual([
    '本优惠券只能在收银台中使用',
    '不允许与会员折扣同时使用',
    '允许以下商品分类使用：水果',
  ])
})
