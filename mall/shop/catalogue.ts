/*
 * Serves the categories and the searched, paged goods cards; the goods of a coupon are the same
 * search, with the coupon's merchid filled in when the request names none.
 */
import { byId, defineZone, done, page, type Fields } from '../core/index.ts'
import { categories, coupons, goods, goodsCard, searchGoods } from '../core/shop/index.ts'

const list = (fields: Fields) =>
  done(
    page(
      searchGoods(goods, fields).map((item) => goodsCard(item)),
      fields,
    ),
  )

export default defineZone({
  routes: {
    'goods.get_category': () => done(categories),
    'goods.get_list': list,
    'sale.coupon.my.get_list': (fields) =>
      list({ ...fields, merchid: fields.merchid || String(byId(coupons, fields.couponid)?.merchid ?? '') }),
  },
})
