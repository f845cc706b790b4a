import { defineZone, done, page, type Fields, type Routes } from '../core/index.ts'
import { categories, coupons, goods, goodsIn, isInSeckill, seckillOf, type Goods } from '../core/shop/index.ts'

/** The goods that a request names, in the order that it asks for. */
export function find({ cate, keywords = '', merchid, order, by }: Fields) {
  const words = keywords.trim().toLowerCase().split(/\s+/)
  const text = ({ title, subtitle }: Goods) => `${title}${subtitle}`.toLowerCase()
  const found = (cate ? goodsIn(cate) : goods).filter(
    (item) => words.every((word) => text(item).includes(word)) && (!merchid || item.merchid === Number(merchid)),
  )
  const value = { minprice: priceOf, start_price: priceOf, salesreal: salesOf, sales: salesOf }[order ?? ''] ?? idOf
  const sign = by === 'asc' ? 1 : -1
  return by ? found.toSorted((a, b) => sign * (value(a) - value(b))) : found
}
const priceOf = (item: Goods) => Number(item.minprice)
const salesOf = (item: Goods) => item.salesreal
const idOf = (item: Goods) => item.id

const card = (item: Goods) => ({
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
  is_e_shop: 0,
  seckill: isInSeckill(item) ? 1 : 0,
  seckillinfo: { percent: (item.id * 13) % 100, maxbuy: seckillOf(item)?.totalmaxbuy },
})

const routes: Routes = {
  'goods.get_category': () => done(categories),
  'goods.get_list': (fields) => done(page(find(fields).map(card), fields)),
  'sale.coupon.my.get_list': (fields) => {
    const shop = coupons.find(({ id }) => id === Number(fields.couponid))?.merchid
    return done(page(find({ ...fields, merchid: fields.merchid || String(shop ?? '') }).map(card), fields))
  },
  'f_shop.goods.get_list': (fields) => {
    const rows = find(fields).filter(({ id }) => id % 3 === 0)
    return done(page(rows.map(fshopCard), fields))
  },
}

const fshopCard = ({ id, thumb, title, subtitle, marketprice }: Goods) => ({
  id,
  thumb,
  title,
  subtitle,
  give_type: id % 2,
  f_point_ratio: 10 + (id % 5) * 10,
  start_price: marketprice,
})

export default defineZone({ routes })
