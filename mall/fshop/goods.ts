/*
 * Offers a part of the main shop's goods, adding to each how many points it gives, and answers the
 * category, list, detail and picker routes. The cart and the orders don't read goods directly for
 * their prices but through one line builder, which settles option, price, stock and gifts
 * together. Gifts are worked out from a price each time, so they follow the chosen option.
 */
import { amount, byId, cents, defineZone, done, page, refuse, requires } from '../core/index.ts'
import { categoriesOf, goods, optionOf, searchGoods, specialOf } from '../core/shop/index.ts'

/** Every third of the main shop's goods, with the lobster that is sold out and the noodles that are sold in twos. */
export const fshopGoods = goods
  .filter(({ id }) => id % 3 === 0 || id === 1027 || id === 1036)
  .map((item) => ({ ...item, give_type: item.id % 4 === 1 ? 0 : 1, f_point_ratio: 10 + (item.id % 5) * 10 }))
/**
 * Derived from the list itself, so a field added in the map above appears in the type as well.
 */
export type FshopGoods = (typeof fshopGoods)[number]

export const fshopGoodsById = (id?: number | string) => byId(fshopGoods, id)

/** The oysters are kept for new members. */
export const isReserved = ({ id }: FshopGoods) => id === 1029

/** The value of the points that one piece gives at this price. */
function giftsOf({ give_type, f_point_ratio }: FshopGoods, price: string) {
  // Computed in cents and rounded to the nearest one: at 19.99, 30 percent is 599.7, so 6.00, and
  // the 5 percent share is 99.95, so 1.00. Goods with give_type 0 get an empty text for F points,
  // not 0.00.
  const share = (percent: number) => amount(Math.round((cents(price) * percent) / 100))
  return { give_f_point: give_type ? share(f_point_ratio) : '', give_green_credit: share(5) }
}

/** Goods in one option, as the cart and an order read them; nothing for a combination that is not sold. */
export function fshopLine(goodsid: number | string, optionid: number | string, total: number) {
  const item = fshopGoodsById(goodsid)
  const option = item && optionOf(item, optionid)
  // Goods without options pass with whatever optionid was sent, and their line carries 0. Goods
  // with options need one that matches.
  if (!item || (item.options.length && !option)) return
  // The option's price goes before that of the goods, and the gifts below are worked out from the
  // same price.
  const start_price = (option ?? item).marketprice
  // The total is passed on unchecked; the cart and the checkout compare it with stock. Stock falls
  // back to the goods' own only where no option has one, so an option with 0 left stays sold out.
  return {
    goodsid: item.id,
    optionid: option?.id ?? 0,
    total,
    title: item.title,
    subtitle: item.subtitle,
    thumb: item.thumbs[0]!,
    optiontitle: option?.title ?? '',
    start_price,
    stock: option?.stock ?? item.total,
    ...giftsOf(item, start_price),
  }
}
export type FshopLine = NonNullable<ReturnType<typeof fshopLine>>

function detailOf(item: FshopGoods) {
  // Gifts grow with the price, so the cheapest and the dearest option give the ends of the range.
  const [low, high] = [giftsOf(item, item.minprice), giftsOf(item, item.maxprice)]
  // With prices from 10.00 to 20.00, the 5 percent gift reads 0.50-1.00. An empty gift stays empty
  // rather than becoming a lone dash.
  const range = (gift: keyof typeof low) =>
    item.options.length && low[gift] ? `${low[gift]}-${high[gift]}` : low[gift]
  return {
    id: item.id,
    title: item.title,
    subtitle: item.subtitle,
    thumb: item.thumbs[0],
    hasoption: item.options.length ? 1 : 0,
    minprice: item.minprice,
    maxprice: item.maxprice,
    start_price: item.marketprice,
    product_price: item.productprice,
    give_f_point: range('give_f_point'),
    give_green_credit: range('give_green_credit'),
    max_buy: isReserved(item) ? -1 : item.usermaxbuy,
    usermaxbuy: item.usermaxbuy,
    minbuy: item.minbuy,
    stock: item.total,
    unit: item.unit,
    nodispatchareas: specialOf(item).nodispatchareas ?? [],
    detail: item.content,
  }
}

/**
 * Renames marketprice to start_price, the name that the detail, the picker and the cart lines use
 * too.
 */
const card = ({ id, thumb, title, subtitle, give_type, f_point_ratio, marketprice }: FshopGoods) => ({
  id,
  thumb,
  title,
  subtitle,
  give_type,
  f_point_ratio,
  start_price: marketprice,
})

/**
 * These routes aren't wrapped in forMembers, so the cart's addition to the goods detail has to
 * cope without a member.
 */
export default defineZone({
  routes: {
    'f_shop.goods.get_category': () => done(categoriesOf(fshopGoods)),
    'f_shop.goods.get_list': (fields) => done(page(searchGoods(fshopGoods, fields).map(card), fields)),

    'f_shop.goods.get_detail': requires(['id'], ({ id }) => {
      const item = fshopGoodsById(id)
      if (!item) return refuse('商品已下架')
      return done({ detail: detailOf(item), canAddCart: true, buymsg: isReserved(item) ? '仅限新会员购买' : '' })
    }),

    'f_shop.goods.picker': requires(['id'], ({ id }) => {
      const item = fshopGoodsById(id)
      if (!item) return refuse('商品已下架')
      // Each option gets gifts from its own price, not the range that the detail shows. Goods
      // without options return an empty list.
      const options = item.options.map(({ id, specs, stock, marketprice }) => ({
        id,
        specs,
        stock,
        start_price: marketprice,
        ...giftsOf(item, marketprice),
      }))
      return done({ specs: item.specs, options })
    }),
  },

  menu: { F商城: { 商品分类: 'fshop/goods/sort' } },
  samples: { 'fshop/goods/goods': ['id=1110', 'id=1002', 'id=1027'] },
})
