import { DAY, formatDate, nowMs } from '../clock.ts'
import type { Member } from '../members.ts'
import { shopperOf } from './cart.ts'

/** Takes an amount off orders from a certain sum on, or a share of it. Sums are in cents. */
export interface Coupon {
  id: number
  couponname: string
  from: number
  off?: number
  rate?: number
  merchid?: number
  /** What it costs: hundredths of consumption points, or cents. */
  credit?: number
  money?: number
}

export const coupons: Coupon[] = [
  { id: 1, couponname: '全场满59减5', from: 5900, off: 500 },
  { id: 2, couponname: '全场满199减25', from: 19900, off: 2500 },
  { id: 3, couponname: '会员日9.5折', from: 0, rate: 9.5 },
  { id: 4, couponname: '澜禾鲜生满99减12', from: 9900, off: 1200, merchid: 1 },
  { id: 5, couponname: '积分专享8元券', from: 0, off: 800, credit: 500 },
  { id: 6, couponname: '1元购满79减15', from: 7900, off: 1500, money: 100 },
]

/** Only these can be claimed on a goods page. */
export const freeCoupons = coupons.filter(({ credit, money }) => !credit && !money)

/** A coupon as the goods page and the checkout read it. */
export const couponCard = ({ id, couponname, off, rate }: Coupon) => ({
  id,
  couponname,
  backpre: off ? 1 : 0,
  backmoney: off ? off / 100 : rate,
  backtype: off ? 0 : 1,
  timestr: `${formatDate(nowMs() + 30 * DAY)} 23:59`,
})

/** What a coupon takes off, in cents: nothing where it doesn't fit. */
export function couponOff({ from, off, rate, merchid }: Coupon, lines: { merchid: number; price: number }[]) {
  const sum = lines.filter((line) => !merchid || line.merchid === merchid).reduce((sum, { price }) => sum + price, 0)
  return sum < from ? 0 : (off ?? Math.round(sum * (1 - rate! / 10)))
}

/** The coupons that the member holds and that take something off these lines. */
export const usableCoupons = (member: Member, lines: { merchid: number; price: number }[]) =>
  coupons.filter((coupon) => shopperOf(member).coupons.includes(coupon.id) && couponOff(coupon, lines) > 0)
