import { amount, cents, defineZone, done, page } from '../core/index.ts'
import { goods, goodsById, goodsCard, searchGoods, specialOf } from '../core/shop/index.ts'

const zoneGoods = goods.filter((item) => specialOf(item).egtequ)

export default defineZone({
  overrides: [
    {
      when: { is_e_shop: '2' },
      routes: {
        'goods.get_list': (fields) =>
          done(
            page(
              searchGoods(zoneGoods, fields).map((item) => goodsCard(item, 2)),
              fields,
            ),
          ),
      },
    },
  ],

  extend: {
    'goods.detail.getdetail'(result, { id = '' }) {
      const item = goodsById(id)!
      if (!specialOf(item).egtequ) return
      result.goods.e_special_expense_credit_price = amount(Math.round(cents(item.minprice) * 0.3))
      result.goods.e_special_credit_tq = amount(Math.round(cents(item.minprice) * 0.1))
    },
  },

  samples: { 'egtequ/goods/goods': `id=${zoneGoods.find(({ options }) => options.length)!.id}` },
})
