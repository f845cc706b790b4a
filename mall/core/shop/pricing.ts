import type { Address } from '../addresses.ts'
import { balanceOf } from '../assets.ts'
import type { Member } from '../members.ts'
import { cents } from '../money.ts'
import { cartLine, shopperOf } from './cart.ts'
import { goodsById } from './catalogue.ts'
import { couponOff, coupons } from './coupons.ts'
import { gainsOf, isDiscounted, isInSeckill, levelOf, memberPriceOf, seckillOf, specialOf, steps } from './offers.ts'
import { packagePriceOf } from './packages.ts'

/** What a buyer asks for. Prices always come from the mall. */
export interface Wanted {
  goodsid: number
  optionid: number
  total: number
  region_type?: string
  /** The package in which the goods are bought; no other offer applies then. */
  packageid?: number
}

export const lineOf = ({ goodsid, optionid, total, region_type = '' }: Wanted) =>
  cartLine({ id: 0, selected: 1, goodsid, optionid, total, region_type })

/** What a line gives after receipt goes by the shop's price, as the goods page says it. */
export const gainsOfLine = (one: Wanted) => gainsOf(goodsById(one.goodsid)!, cents(lineOf(one).marketprice) * one.total)

const remote = ['新疆', '西藏', '青海', '内蒙古', '海南']

const noDiscount = { seckill: 0, promotion: 0, member: 0, packaged: 0 }

/** What a line costs at the shop's price, and what each offer takes off. */
function priceLine(one: Wanted, member: Member) {
  const item = goodsById(one.goodsid)!
  const piece = cents(lineOf(one).marketprice)
  const price = piece * one.total
  const base = { merchid: item.merchid, posted: !specialOf(item).store, price, ...noDiscount }
  if (one.packageid) return { ...base, packaged: price - packagePriceOf(item) }
  if (isInSeckill(item)) {
    const offer = seckillOf(item)!
    const option = offer.options.find(({ optionid }) => optionid === one.optionid)
    return { ...base, seckill: price - cents((option ?? offer).price) * one.total }
  }
  if (isDiscounted(item)) return { ...base, promotion: Math.round(price * 0.1) }
  return { ...base, member: levelOf(member) ? price - memberPriceOf(piece) * one.total : 0 }
}

interface Terms {
  address?: Address
  couponid?: number
  deduct?: boolean
  /** A zone's confirmation has no rows for discounts, so its lines cost what is left to pay for them. */
  inZone?: boolean
}

/** What an order costs, in cents, with each of its discounts. */
export function costOf(wanted: Wanted[], member: Member, { address, couponid, deduct, inZone }: Terms = {}) {
  const lines = wanted.map((one) => {
    const line = priceLine(one, member)
    const { price, seckill, promotion, member: level } = line
    return inZone ? { ...line, ...noDiscount, price: price - seckill - promotion - level } : line
  })
  const sum = (part: 'price' | 'seckill' | 'promotion' | 'member' | 'packaged') =>
    lines.reduce((all, line) => all + line[part], 0)
  const [goods, seckill, promotion, level] = [sum('price'), sum('seckill'), sum('promotion'), sum('member')]
  const packaged = sum('packaged')
  const step = packaged || inZone ? undefined : steps.find(([from]) => goods - seckill >= from)
  const enough = step?.[1] ?? 0

  const isFar = remote.some((name) => address?.province.startsWith(name))
  const fare = !lines.some(({ posted }) => posted) || (goods >= 9900 && !isFar) ? 0 : isFar ? 1800 : 800

  const coupon = coupons.find(({ id }) => id === couponid)
  const couponed = coupon && shopperOf(member).coupons.includes(coupon.id) ? couponOff(coupon, lines) : 0
  const left = goods - seckill - promotion - level - enough - packaged
  /** At most a tenth is paid out of the balance in advance, in whole yuan. */
  const balance = Math.min(Math.floor(left / 1000) * 100, Math.floor(balanceOf(member, 'credit2') / 100) * 100)
  const price = Math.max(0, left - couponed - (deduct ? balance : 0) + fare)
  return { lines, goods, seckill, promotion, level, packaged, step, enough, fare, couponed, balance, price }
}
