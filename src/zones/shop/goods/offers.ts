/*
 * Turns a goods reply into the short texts that advertise it. `offersOf` collects candidates in
 * two groups, one for the mall and the shop and one for the member's assets, and drops those left
 * without texts; a seckill removes the first group altogether. `gainTexts` words what a purchase
 * gives, for a caller directly or for single assets within `offersOf`. The service badges are
 * worked out separately, from the goods alone.
 */
import { isSame, numberOf, type Amount } from '@/app/values'
import type { GoodsDetail, GoodsReply } from '@/families/goods/mallGoods'
import type { Gains } from '@/families/shop/types'

const isAbove0 = (amount: Amount) => numberOf(amount) > 0
/** A missing amount is unknown, not zero. */
const isZero = (amount: Amount) => parseFloat(String(amount)) === 0

/**
 * The amount goes between the two parts, so `fuel` with 3 reads `购买赠送3燃料`. The order of the keys
 * is the order in which `gainTexts` lists them by default.
 */
const gains: Record<Gains, [before: string, after: string]> = {
  credit1: ['购买赠送', 'T仓单'],
  contribute: ['购买赠送', '贡献值'],
  fuel: ['购买赠送', '燃料'],
  e_special_expense_credit_price: ['购买赠送价值', '的消费积分'],
  e_special_credit_tq: ['购买赠送', '特区贡献值'],
  give_f_expense_credit_price: ['购买赠送价值', '的T积分'],
  give_e_contribution_num: ['购买赠送', '贡献值'],
}

/** What a purchase gives: all of it, or one asset. */
export const gainTexts = (goods: GoodsDetail, assets = Object.keys(gains) as Gains[]) =>
  assets.filter((asset) => isAbove0(goods[asset])).map((asset) => gains[asset].join(String(goods[asset])))

/**
 * Labels are no unique keys: `满减` and `贡献值` can each occur twice in one result.
 */
export interface Offer {
  label: string
  texts: string[]
  /** The texts are steps of one offer, of which a short list shows the first. */
  steps?: true
}

/** What the mall, the shop and the member's assets take off the price, and what a purchase gives. */
export function offersOf({ goods, seckillinfo, enoughs = [], merch_set = {}, enoughfree }: GoodsReply): Offer[] {
  const gain = (...assets: Gains[]) => gainTexts(goods, assets)
  // An empty list rather than an empty text, so that spreading it adds nothing and an offer
  // without any texts can be dropped at the end.
  const deduction = (amount: Amount) => (isAbove0(amount) ? [`最高抵扣￥${amount}`] : [])
  // Names who pays for free shipping in both lines that depend on `enoughfree`: the shop if it has
  // set its own, else the mall.
  const shop = merch_set.enoughfree ? '本店' : '全场'

  // An `enoughfree` of -1 means free shipping from any amount, and one above 0 is the amount it
  // starts at, so at most one of these two lines appears. The shop's steps need both their switch
  // and their list, and keep the reduction in `give` where the mall's use `money`.
  const ofShops: Offer[] = [
    { label: '满减', steps: true, texts: enoughs.map(({ enough, money }) => `全场满￥${enough}立减￥${money}`) },
    {
      label: '满减',
      steps: true,
      texts: (merch_set.enoughdeduct && merch_set.enoughs ? merch_set.enoughs : []).map(
        ({ enough, give }) => `商户满￥${enough}立减￥${give}`,
      ),
    },
    {
      label: '包邮',
      texts: [
        isZero(goods.dispatchprice) && Number(goods.type) === 1 && Number(goods.isverify) !== 2 && '本商品包邮',
        Number(enoughfree) === -1 && `${shop}包邮`,
        isAbove0(goods.ednum) && `单品满${goods.ednum}${goods.unit || '件'}包邮`,
        isAbove0(goods.edmoney) && `单品满${goods.edmoney}元包邮`,
        isAbove0(enoughfree) && `${shop}满￥${enoughfree}包邮`,
      ].filter((text) => text !== false),
    },
    {
      label: '复购',
      texts: isAbove0(goods.buyagain)
        ? [`此商品重复购买可享受${goods.buyagain}折优惠`, ...(goods.buyagain_sale ? [] : ['重复购买 不与其他优惠共享'])]
        : [],
    },
  ]
  // Within one asset the deduction comes before the gain. `贡献值` stands here twice because two
  // separate fields feed it, each with its own row.
  const ofAssets: Offer[] = [
    { label: '红包', texts: deduction(goods.pack_deduct) },
    { label: 'E仓单', texts: deduction(goods.e_credit_deduct) },
    {
      label: '消费积分',
      texts: [...deduction(goods.expense_credit_deduct), ...gain('e_special_expense_credit_price')],
    },
    { label: 'T仓单', texts: [...deduction(goods.deduct1), ...gain('credit1')] },
    { label: '贡献值', texts: gain('contribute') },
    { label: '燃料', texts: [...deduction(goods.fuel_deduct), ...gain('fuel')] },
    { label: '特区贡献值', texts: gain('e_special_credit_tq') },
    { label: 'T积分', texts: gain('give_f_expense_credit_price') },
    { label: '贡献值', texts: gain('give_e_contribution_num') },
  ]
  // Any `seckillinfo` counts, whatever its status. With a repurchase discount of 9 and a
  // `fuel_deduct` of 3, a seckill leaves only `燃料` with `最高抵扣￥3`.
  return [...(seckillinfo ? [] : ofShops), ...ofAssets].filter(({ texts }) => texts.length)
}

/** Beside a seckill only the member's assets can be on offer. */
export const hasOffers = ({ goods, seckillinfo }: GoodsReply) =>
  !seckillinfo || numberOf(goods.deduct) !== 0 || numberOf(goods.credit) > 0

/** The service badges under the title. */
export const servicesOf = ({ quality, seven, cash, repair, invoice }: GoodsDetail) =>
  [
    isSame(quality, 1) && '正品保证',
    isSame(seven, 1) && '7天退换',
    isSame(cash, 2) && '货到付款',
    isSame(repair, 1) && '保修',
    isSame(invoice, 1) && '发票',
  ].filter((service) => service !== false)
