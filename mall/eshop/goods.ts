import { defineZone, done, page, type Fields } from '../core/index.ts'
import { goods, goodsIn, type Goods } from '../core/shop/index.ts'

/** The zone sells the main shop's goods, each in one of five regions. Region 1 has a regular and a special part. */
export const regionOf = ({ id }: Goods) => ({ region_type: `${id % 6 || 1}`, g_region_type: id % 6 ? '0' : '1' })

function isWanted(item: Goods, { region_type, g_region_type, keywords = '' }: Fields) {
  const region = regionOf(item)
  return (
    item.title.includes(keywords.trim()) &&
    (!region_type || region.region_type === region_type) &&
    (!g_region_type || region.g_region_type === g_region_type)
  )
}

function list(fields: Fields) {
  const found = (fields.cate ? goodsIn(fields.cate) : goods).filter((item) => isWanted(item, fields))
  const rows = found.map(({ id, thumb, title, subtitle, marketprice, productprice, salesreal }) => ({ id, thumb, title, subtitle, marketprice, productprice, salesreal, is_e_shop: 1 }))
  return done(page(rows, fields))
}

export default defineZone({ overrides: [{ when: { is_e_shop: '1' }, routes: { 'goods.get_list': list } }] })
