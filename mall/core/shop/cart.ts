import type { Member } from '../members.ts'
import { amount, cents } from '../money.ts'
import { memberState } from '../state.ts'
import { goodsById, shopOf, type Goods } from './catalogue.ts'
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

/** Six goods of three shops, of which two are ticked. */
const sampleCart = () =>
  [
    [1001, 100100, 1],
    [1016, 0, 2],
    [1025, 102500, 1],
    [1070, 107000, 1],
    [1086, 108600, 1],
    [1034, 103400, 1],
  ].map(([goodsid = 0, optionid = 0, total = 0], n): CartEntry => ({
    id: n + 1,
    goodsid,
    optionid,
    total,
    selected: n < 2 ? 1 : 0,
    region_type: '',
  }))

/** A member's cart, favourite goods (the newest first) and coupons. */
export const shopperOf = memberState(({ mid }) => ({
  cart: mid === 3 ? sampleCart() : [],
  favorites: mid === 3 ? [1048, 1012, 1062, 1093] : [],
  coupons: mid === 3 ? [1, 2] : [],
}))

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
export const tickedLines = (member: Member) =>
  shopperOf(member)
    .cart.filter(({ selected }) => selected)
    .map(cartLine)

export const piecesIn = (cart: { total: number }[]) => cart.reduce((sum, { total }) => sum + total, 0)

export const priceOf = (lines: CartLine[]) =>
  amount(lines.reduce((sum, { marketprice, total }) => sum + cents(marketprice) * total, 0))

/** Lines by the shop that sells them, in the order in which the shops first appear. */
export function byShop<Line extends Pick<CartLine, 'merchid' | 'goodsid'>>(lines: Line[]) {
  const groups = new Map<number, Line[]>()
  for (const line of lines) groups.set(line.merchid, [...(groups.get(line.merchid) ?? []), line])
  return [...groups.values()].map((list) => ({ shop: shopOf(goodsById(list[0]!.goodsid)!), list }))
}
