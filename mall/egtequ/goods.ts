/*
 * Answers the shared goods list for requests with `is_e_shop` 2, searching only the goods that
 * `specialOf` marks for this zone. The selection is made once, at load.
 */
import { defineZone, done, page } from '../core/index.ts'
import { goods, goodsCard, searchGoods, specialOf } from '../core/shop/index.ts'

const zoneGoods = goods.filter((item) => specialOf(item).egtequ)

/**
 * The sample needs a zone product with options; without one, loading throws.
 */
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

  samples: { 'egtequ/goods/goods': `id=${zoneGoods.find(({ options }) => options.length)!.id}` },
})
