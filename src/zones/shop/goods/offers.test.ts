/*
 * Runs whole server replies through `offersOf` and compares each offer as one line, label first,
 * which fixes both the wording and the order of the offers. `gainTexts` is also tested by itself,
 * with its default list of assets.
 */
import { expect, test } from 'vitest'
import type { GoodsDetail, GoodsReply } from '@/families/goods/mallGoods'
import { gainTexts, offersOf } from './offers'

/**
 * The fare of 8 keeps free shipping out of cases that aren't about it. An explicit `dispatchprice:
 * undefined` overrides it in the spread, which makes the fare unknown.
 */
const reply = (goods: Partial<GoodsDetail>, more: Partial<GoodsReply> = {}): GoodsReply => ({
  goods: { title: '', thumb: '', dispatchprice: 8, ...goods },
  ...more,
})
/**
 * Its presence alone hides the shops' offers; `offersOf` reads none of these fields.
 */
const seckillinfo = { status: 0, starttime: 100, endtime: 500, price: '9.90' }

// In the seckill case `buyagain` and `enoughfree` would each give a row without the seckill. The
// zero texts '0.00' give none, so the T仓单 row has only its gain and the 燃料 row only its deduction.
test.each<[string, GoodsReply, string[]]>([
  ['nothing is offered', reply({}), []],
  ['a fare that the server leaves out promises nothing', reply({ dispatchprice: undefined, type: 1 }), []],
  [
    'the shop gives more, the more one buys',
    reply(
      {},
      {
        enoughs: [
          { enough: 99, money: 10 },
          { enough: 199, money: 30 },
        ],
        merch_set: { enoughdeduct: 1, enoughs: [{ enough: 50, give: 5 }] },
      },
    ),
    ['满减: 全场满￥99立减￥10 全场满￥199立减￥30', '满减: 商户满￥50立减￥5'],
  ],
  ["free shipping is the mall's", reply({}, { enoughfree: -1 }), ['包邮: 全场包邮']],
  ["free shipping is the shop's", reply({}, { enoughfree: '-1', merch_set: { enoughfree: 1 } }), ['包邮: 本店包邮']],
  [
    'free shipping of the goods, or from some pieces or amount',
    reply({ dispatchprice: '0.00', type: '1', isverify: 1, ednum: 2, edmoney: 60, unit: '箱' }, { enoughfree: 99 }),
    ['包邮: 本商品包邮 单品满2箱包邮 单品满60元包邮 全场满￥99包邮'],
  ],
  [
    'a seckill hides what the shops offer, not what assets do',
    reply({ buyagain: 9, fuel_deduct: 3, fuel: '0.00', deduct1: '0.00', credit1: 2 }, { seckillinfo, enoughfree: -1 }),
    ['T仓单: 购买赠送2T仓单', '燃料: 最高抵扣￥3'],
  ],
  [
    'the next purchase costs less',
    reply({ buyagain: 9 }),
    ['复购: 此商品重复购买可享受9折优惠 重复购买 不与其他优惠共享'],
  ],
])('%s', (_, goods, rows) => {
  expect(offersOf(goods).map(({ label, texts }) => `${label}: ${texts.join(' ')}`)).toEqual(rows)
})

test('a purchase gives what is above zero, in the order of the page', () => {
  // The fields stand in another order than the expected texts, as the order comes from the table
  // of gains and not from the goods.
  const goods = reply({ give_e_contribution_num: 4, e_special_expense_credit_price: '6.00', fuel: 0 }).goods
  expect(gainTexts(goods)).toEqual(['购买赠送价值6.00的消费积分', '购买赠送4贡献值'])
})
