/*
 * Narrows the shared goods routes to the dezo goods when a request carries this shop's marks, and
 * adds the points a purchase earns to their details.
 */
import { amount, cents, defineZone, done, page } from '../core/index.ts'
import { categoriesOf, goods, goodsById, goodsCard, searchGoods, specialOf } from '../core/shop/index.ts'

const dezoGoods = goods.filter((item) => specialOf(item).dezo)

export default defineZone({
  overrides: [
    {
      when: { is_e_shop: '3' },
      routes: {
        'goods.get_list': (fields) =>
          done(
            page(
              searchGoods(dezoGoods, fields).map((item) => goodsCard(item, 3)),
              fields,
            ),
          ),
      },
    },
    { when: { is_hui_shop: '1' }, routes: { 'goods.get_category': () => done(categoriesOf(dezoGoods)) } },
  ],

  extend: {
    'goods.detail.getdetail'(result, { id = '' }) {
      // The result is changed in place, and goods without the dezo mark are left as they are.
      const item = goodsById(id)!
      if (!specialOf(item).dezo) return
      // Works in cents and rounds to the nearest: 8 percent of 3900 is 312, shown as 3.12.
      const share = (percent: number) => amount(Math.round((cents(item.minprice) * percent) / 100))
      Object.assign(result.goods, {
        give_red_point: share(8),
        give_f_point: share(5),
        give_dividend_credit: share(2),
        give_green_credit: share(1),
      })
    },
  },

  samples: { 'huigou/goods/goods': `id=${dezoGoods.find(({ options }) => options.length)!.id}` },
})
