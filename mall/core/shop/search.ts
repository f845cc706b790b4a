import type { Fields } from '../reply.ts'
import { categories, type Category, type Goods } from './catalogue.ts'
import { isInSeckill, seckillOf } from './offers.ts'

const priceOf = (item: Goods) => Number(item.minprice)
const salesOf = (item: Goods) => item.salesreal
const sortKeys: Record<string, (item: Goods) => number> = {
  minprice: priceOf,
  start_price: priceOf,
  salesreal: salesOf,
  sales: salesOf,
  sale_end_num: salesOf,
}

/** Those of a shop's goods that a list request names, in the order that it asks for. */
export function searchGoods<Item extends Goods>(
  goods: Item[],
  { cate, keywords = '', merchid, order = '', by }: Fields,
) {
  const words = keywords.trim().toLowerCase().split(/\s+/)
  const found = goods.filter(
    (item) =>
      words.every((word) => `${item.title}${item.subtitle}`.toLowerCase().includes(word)) &&
      (!cate || item.cates.includes(Number(cate))) &&
      (!merchid || item.merchid === Number(merchid)),
  )
  const value = sortKeys[order] ?? (({ id }: Goods) => id)
  const sign = by === 'asc' ? 1 : -1
  return by ? found.toSorted((a, b) => sign * (value(a) - value(b))) : found
}

/** The category tree without the categories in which a shop has no goods. */
export function categoriesOf(goods: Goods[]) {
  const used = new Set(goods.flatMap(({ cates }) => cates))
  const prune = (level: Record<number, Category[]>) =>
    Object.fromEntries(Object.entries(level).map(([id, list]) => [id, list.filter((one) => used.has(one.id))]))
  const { parent, children, grandchildren } = categories
  return { parent: prune(parent), children: prune(children), grandchildren: prune(grandchildren) }
}

/** Goods as a row of `goods.get_list`; `is_e_shop` is the zone that lists them. */
export const goodsCard = (item: Goods, is_e_shop = 0) => ({
  id: item.id,
  thumb: item.thumb,
  thumb_border: '',
  title: item.title,
  subtitle: item.subtitle,
  marketprice: item.marketprice,
  productprice: item.productprice,
  salesreal: item.salesreal,
  coin: item.coin,
  source_type: item.source_type,
  is_e_shop,
  seckill: isInSeckill(item) ? 1 : 0,
  seckillinfo: { percent: (item.id * 13) % 100, maxbuy: seckillOf(item)?.totalmaxbuy },
})
