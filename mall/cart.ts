import { goodsById, shopOf, type Goods } from './catalogue.ts'
import type { Member } from './member.ts'
import { amount, cents } from './money.ts'
import { isDiscounted, isInSeckill, seckillOf } from './offers.ts'

/** Goods that a member has put into the cart. */
export interface CartEntry {
  id: number
  goodsid: number
  /** The chosen variant; 0 for goods without. */
  optionid: number
  total: number
  selected: 0 | 1
  region_type: string
}

/** The regions of the E-purchase zone, by what their goods cost. */
const regions: Record<string, string> = {
  1: '余额区',
  2: 'E仓单兑换区',
  3: '消费积分兑换区',
  4: 'T仓单兑换区',
  5: '燃料兑换区',
}

/** An entry as the cart and the checkout read it, with what the shop now says of its goods. */
export function cartLine(entry: CartEntry) {
  const goods = goodsById(entry.goodsid)!
  const option = optionOf(goods, entry.optionid)
  return {
    ...entry,
    title: goods.title,
    subtitle: goods.subtitle,
    thumb: goods.thumbs[0]!,
    optiontitle: option?.title ?? '',
    marketprice: option?.marketprice ?? goods.marketprice,
    unit: '',
    stock: option?.stock ?? goods.total,
    minbuy: goods.minbuy,
    maxbuy: goods.maxbuy,
    totalmaxbuy: goods.usermaxbuy,
    region_text: regions[entry.region_type] ?? '',
    discounttype: Number(isDiscounted(goods)),
    isnodiscount: 0,
    seckillprice: isInSeckill(goods) ? seckillOf(goods)!.price : 0,
    seckilltag: '秒杀',
    deleted: 0,
    desc: '',
    merchid: goods.merchid,
  }
}
export type CartLine = ReturnType<typeof cartLine>

export const optionOf = ({ options }: Goods, optionid: number | string) =>
  options.find(({ id }) => id === Number(optionid))

/** What the member is about to settle. */
export const tickedLines = ({ cart }: Member) => cart.filter(({ selected }) => selected).map(cartLine)

export const piecesIn = (cart: { total: number }[]) => cart.reduce((sum, { total }) => sum + total, 0)

export const priceOf = (lines: CartLine[]) =>
  amount(lines.reduce((sum, { marketprice, total }) => sum + cents(marketprice) * total, 0))

/** Lines by the shop that sells them, in the order in which the shops first appear. */
export function byShop<Line extends Pick<CartLine, 'merchid' | 'goodsid'>>(lines: Line[]) {
  const groups = new Map<number, Line[]>()
  for (const line of lines) groups.set(line.merchid, [...(groups.get(line.merchid) ?? []), line])
  return [...groups.values()].map((list) => ({ shop: shopOf(goodsById(list[0]!.goodsid)!), list }))
}
