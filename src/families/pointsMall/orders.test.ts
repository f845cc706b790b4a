/*
 * Checks the texts that `computedPrices` makes from an order's amounts.
 */
import { expect, test } from 'vitest'
import { computedPrices } from './orders'

// 10.00 for 3 pieces rounds to ￥3.33 each; money of 0 drops its "+￥" part, and a quantity of 0
// counts as 1.
test.each([
  [{ goods_num: 3, credit: '90.00', money: '10.00', totalprice: '16.00' }, '30.00积分 +￥3.33', '90.00积分+￥16.00'],
  [{ goods_num: '2', credit: '25.00', money: '0.00', totalprice: 0 }, '12.50积分', '25.00积分'],
  [{ goods_num: 1, credit: '25.00', money: '0.00', totalprice: '6.00' }, '25.00积分', '25.00积分+￥6.00'],
  [{ goods_num: 0, credit: '8.00', money: '2.00', totalprice: '2.00' }, '8.00积分 +￥2.00', '8.00积分+￥2.00'],
])('an order of %o costs %s apiece and %s in all', (amounts, unit, paid) => {
  expect(computedPrices({ id: 1, credit_type_str: '积分', ...amounts })).toEqual({ unit, paid })
})
