/*
 * Prices goods of the points mall and answers its requests for categories, lists, details and
 * options. A price is split once, in `priceOf`, and cards, details, option texts and the orders of
 * this mall build on that split, so they agree. Requests for one thing go through `goodsRoute`,
 * which finds it before the answer is made.
 */
import { amount, banner, cents, defineZone, done, HOUR, nowSeconds, page, refuse, requires } from '../core/index.ts'
import { categories, goods, goodsById, searchGoods, specialOf, type Goods } from '../core/shop/index.ts'

// Small things cost only points and are sent free. Of dearer ones a third is paid in points, and they have freight.

export const POINTS = '购物积分'

/** In hundredths and cents. */
export interface Price {
  credit: number
  money: number
}

const isSmall = ({ maxprice }: Goods) => Number(maxprice) < 40

/**
 * Whole points are split off and money is the remainder, so both add up to the price. For 100
 * yuan, 100 / 3 rounds to 33 points: credit 3300, money 6700. The class comes from the item's
 * `maxprice`, not from `yuan`: a 30 yuan option of an item that goes up to 60 still costs 10
 * points and 20 yuan.
 */
export function priceOf(item: Goods, yuan = item.minprice): Price {
  const credit = isSmall(item) ? cents(yuan) : Math.round(Number(yuan) / 3) * 100
  return { credit, money: cents(yuan) - credit }
}

export const freightOf = (item: Goods) => (isSmall(item) ? 0 : 600)

export const priceText = ({ credit, money }: Price) => `${credit / 100}积分${money ? `+￥${amount(money)}` : ''}`

/**
 * Compared as numbers, since as text '9' would beat '10'. `price` is never below `sale_price`.
 */
export const pricesOf = (item: Goods, yuan = item.minprice) => ({
  price: Number(item.productprice) > Number(yuan) ? item.productprice : yuan,
  sale_price: yuan,
  price_str: priceText(priceOf(item, yuan)),
})

function cardOf(item: Goods) {
  const { id, thumb, title, subtitle } = item
  return { id, thumb, title, subtitle, ...pricesOf(item) }
}

/**
 * `thumb` must follow the spread, or the card's picture would stay.
 */
function detailOf(item: Goods) {
  const { id, total, minbuy, maxbuy, usermaxbuy, content } = item
  // Seconds in an hour. `timeend` falls on a full hour more than two and at most three hours
  // ahead: at second 7300 it is (2 + 3) * 3600 = 18000.
  const hour = HOUR / 1000
  return {
    ...cardOf(item),
    thumb: item.thumbs[0],
    dispatch: amount(freightOf(item)),
    nodispatchareas: specialOf(item).nodispatchareas ?? [],
    total,
    showtotal: 1,
    minbuy,
    maxbuy,
    usermaxbuy,
    hasoption: item.options.length ? 1 : 0,
    canbuy: total > 0,
    buymsg: total > 0 ? '' : '已兑完，正在补货',
    content,
    goodsdetail: content,
    timestate: id % 5 ? 0 : 2,
    timeend: (Math.floor(nowSeconds() / hour) + 3) * hour,
  }
}

const goodsRoute = (field: string, result: (item: Goods) => object) =>
  requires([field], (fields) => {
    const item = goodsById(fields[field]!)
    return item ? done(result(item)) : refuse('商品不存在或已下架')
  })

export default defineZone({
  routes: {
    'creditshop.categoryApi.getCategory': () =>
      done({
        advs: [
          { thumb: banner('member', 'advert'), link: 'pointsmall/records' },
          { thumb: banner('tea', 'advert'), link: 'pointsmall/goods/all' },
        ],
        category: categories.parent[0]!.slice(0, 8).map(({ id, name, advimg }) => ({ id, name, thumb: advimg })),
      }),
    'creditshop.lists.getlist': requires(['page'], (fields) => {
      // Narrowed before the search, so filters and paging count within the recommended goods
      // alone.
      const shelf = fields.recommend ? goods.filter(({ id }) => id % 5 === 0) : goods
      return done(page(searchGoods(shelf, fields).map(cardOf), fields))
    }),
    'creditshop.detail.uni': goodsRoute('id', (item) => ({
      goods: detailOf(item),
      spec_titles: item.specs.length ? `选择${item.specs.map(({ title }) => title).join('、')}` : '',
    })),
    'creditshop.detail.option': goodsRoute('goodsid', (item) => ({
      specs: item.specs,
      options: item.options.map(({ id, specs, stock, marketprice }) => ({
        id,
        specs,
        total: stock,
        price_str: pricesOf(item, marketprice).price_str,
      })),
    })),
  },
  samples: { 'pointsmall/goods/goods': ['id=1110', 'id=1002', 'id=1027'] },
})
