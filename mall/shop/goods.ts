/*
 * Serves what the goods screens need: the detail, the option picker, gifts, sharing, free coupons
 * and favorites. The detail and the picker take what was sold in the session off the stock and
 * leave the goods themselves unchanged. Visitors without a member can read all of this, while
 * claiming and favoring need one and change the lists kept by shopperOf. Prices are turned to
 * cents for working out and back to text for the reply.
 */
import {
  amount,
  byId,
  cents,
  defineZone,
  done,
  forMembers,
  nowSeconds,
  refuse,
  requires,
  type Routes,
} from '../core/index.ts'
import {
  couponCard,
  freeCoupons,
  deductsOf,
  gainsOf,
  giftSets,
  goods,
  goodsById,
  isDiscounted,
  isInSeckill,
  levelOf,
  memberPriceOf,
  orderGiftSets,
  piecesIn,
  seckillOf,
  shopperOf,
  soldOf,
  specialOf,
  steps,
  type Goods,
} from '../core/shop/index.ts'

/** The goods with all that their own screen tells beyond a list. */
function detailOf(item: Goods) {
  const { store, nodispatchareas } = specialOf(item)
  // The discount ends at the next multiple of 86400 seconds, midnight UTC: a now of 90000 gives
  // 172800. It starts an hour ago, so it is always running.
  const now = nowSeconds()
  // With a single spec the first option in stock is chosen beforehand; with more specs, or nothing
  // in stock, the buyer must pick.
  const preset = item.specs.length === 1 ? item.options.find(({ stock }) => stock > 0) : undefined
  const price = cents(item.minprice)
  const deducts = deductsOf(item, price)
  return {
    ...item,
    specs: undefined, // these come with the picker
    options: undefined,
    optionid: preset?.id ?? '',
    optiontitle: preset?.title ?? '',
    showtotal: 1,
    dispatchprice: store ? '0.00' : '8.00',
    type: 1,
    isverify: store ? 2 : 1,
    isdiscount: isDiscounted(item) ? 1 : 0,
    isdiscount_time_start: now - 3600,
    isdiscount_time: isDiscounted(item) ? now + 86_400 - (now % 86_400) : 0,
    isdiscount_title: '',
    istime: 0,
    start_status: 0,
    last_time: 0,
    quality: 1,
    repair: item.merchid === 4 ? 1 : 0,
    invoice: 1,
    cash: 0,
    nodispatchareas: nodispatchareas ?? [],
    ...gainsOf(item, price),
    deduct1: amount(deducts.credit1),
    e_credit_deduct: amount(deducts.e_credit),
    expense_credit_deduct: amount(deducts.expense_credit),
    fuel_deduct: amount(deducts.fuel),
  }
}

const routes: Routes = {
  'goods.detail.getdetail': ({ id = '', region_type }, session) => {
    const { member } = session
    const item = goodsById(id)
    if (!item) return refuse('商品已下架')
    const { gifts } = specialOf(item)
    // The total written here replaces the one from detailOf. Without a member, level and
    // isFavorite are false and cartCount is 0. Coupons bound to another merchid are left out, and
    // the steps are turned from cents to whole units and listed in reverse.
    return done({
      goods: { ...detailOf(item), total: item.total - soldOf(session, item.id) },
      thumbs: item.thumbs,
      region_type,
      region_text: '',
      region_price_text: '',
      seckillinfo: seckillOf(item) ?? false,
      memberprice: amount(memberPriceOf(cents(item.minprice))),
      level: (member && levelOf(member)) ?? false,
      gifts: giftSets(gifts, item.id),
      enoughs: steps.map(([from, off]) => ({ enough: from / 100, money: off / 100 })).toReversed(),
      merch_set: { enoughdeduct: 0 },
      coupons: freeCoupons.filter(({ merchid }) => !merchid || merchid === item.merchid).map(couponCard),
      enoughfree: 99,
      isFavorite: !!member && shopperOf(member).favorites.includes(item.id),
      canbuy: item.total > 0,
      buymsg: item.total > 0 ? '' : '商品已售罄',
      canAddCart: !specialOf(item).store,
      cartCount: member ? piecesIn(shopperOf(member).cart) : 0,
    })
  },

  'goods.picker': ({ id = '' }, session) => {
    const item = goodsById(id)
    if (!item) return refuse('商品已下架')
    // Copies are made so that the shared options keep their own stock.
    const left = item.options.map((option) => ({
      ...option,
      stock: option.stock - soldOf(session, item.id, option.id),
    }))
    // Goods without options answer false, not an empty list.
    const options = left.length ? left : false
    return done({ specs: item.specs, options, seckillinfo: isInSeckill(item) ? seckillOf(item) : false })
  },

  'goods.getgift': requires(['id'], ({ id }) => {
    // Order gifts and goods gifts are searched as one list with the order gifts first, so ids
    // should not clash between them.
    const set = byId([...orderGiftSets(), ...goods.flatMap((item) => giftSets(specialOf(item).gifts, item.id))], id)
    if (!set) return refuse('赠品活动已结束')
    // A gift's id is also a goods id, and its goods must exist for the stock to be read.
    return done({ list: set.gift.map((gift) => ({ ...gift, goodsid: gift.id, total: goodsById(gift.id)!.total })) })
  }),

  'goods.detail.share': ({ id = '' }) => {
    const item = goodsById(id)
    if (!item) return refuse('商品已下架')
    const { title, thumbs: imgUrl, marketprice } = item
    return done({ app: { title, imgUrl, marketprice, seckillprice: '' }, weixin: { imgUrl: imgUrl[0] } })
  },

  ...forMembers({
    'goods.detail.pay': ({ id }, member) => {
      // Only free coupons are found here, so one that costs something can't be had by sending its
      // id.
      const coupon = freeCoupons.find((one) => one.id === Number(id))
      if (!coupon) return refuse('优惠券已领完')
      if (shopperOf(member).coupons.includes(coupon.id)) return refuse('您已领取过该优惠券')
      shopperOf(member).coupons.push(coupon.id)
      return done()
    },

    'member.favorite.toggle': ({ id, isfavorite }, member) => {
      // Taking the id out first prevents duplicates and moves goods favored again to the front.
      // Any isfavorite other than 1 just removes it.
      const others = shopperOf(member).favorites.filter((one) => one !== Number(id))
      shopperOf(member).favorites = isfavorite === '1' ? [Number(id), ...others] : others
      return done()
    },
  }),
}

export default defineZone({
  routes,
  samples: { 'goods/goods': ['id=1034', 'id=1110', 'id=1027'], 'goods/giveaway': 'id=10342' },
})
