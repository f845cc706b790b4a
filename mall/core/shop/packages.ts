import { cents } from '../money.ts'
import { goodsById, type Goods } from './catalogue.ts'

/** Goods that are sold together, one piece of each. */
export const packages = [
  { id: 1, title: '周末出游穿搭套装', goodsids: [1110, 1111, 1113] },
  { id: 2, title: '夏日基础搭配', goodsids: [1110, 1119] },
  { id: 3, title: '当季鲜果组合', goodsids: [1002, 1004, 1008] },
].map(({ goodsids, ...one }) => ({ ...one, goods: goodsids.map((id) => goodsById(id)!) }))

export const packagesWith = (item: Goods) => packages.filter(({ goods }) => goods.includes(item))

/** What goods cost in a package, in cents: a fifth less. */
export const packagePriceOf = ({ minprice }: Goods) => Math.round(cents(minprice) * 0.8)

/** A package has one price, so it allows only the options that cost nothing extra. */
export const packageOptionsOf = ({ options, minprice }: Goods) =>
  options.filter(({ marketprice, stock }) => marketprice === minprice && stock > 0)

/** Whether a package holds these goods in this option. */
export function isInPackage({
  packageid,
  goodsid,
  optionid,
}: {
  packageid?: number
  goodsid: number
  optionid: number
}) {
  const item = packages.find(({ id }) => id === packageid)?.goods.find(({ id }) => id === goodsid)
  return !!item && (!item.options.length || packageOptionsOf(item).some(({ id }) => id === optionid))
}
