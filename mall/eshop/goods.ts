import { defineZone, done, page, type Fields } from '../core/index.ts'
import { goods, goodsCard, searchGoods, type Goods } from '../core/shop/index.ts'

/** The zone sells the main shop's goods, a stretch of the shelves in each region. Region 1 has a special part too. */
export function regionOf(item: Goods) {
  const stretch = Math.floor((goods.indexOf(item) * 6) / goods.length)
  return { region_type: `${stretch || 1}`, g_region_type: stretch === 1 ? '1' : '0' }
}

function isWanted(item: Goods, fields: Fields) {
  return Object.entries(regionOf(item)).every(([name, value]) => !fields[name] || fields[name] === value)
}

function list(fields: Fields) {
  const found = searchGoods(goods, fields).filter((item) => isWanted(item, fields))
  return done(
    page(
      found.map((item) => goodsCard(item, 1)),
      fields,
    ),
  )
}

export default defineZone({ overrides: [{ when: { is_e_shop: '1' }, routes: { 'goods.get_list': list } }] })
