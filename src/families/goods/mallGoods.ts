import { figure, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { Coupon, Gains, GiftSet } from '../shop/types'
import type { SaleCountdown, Picture } from './types'

/** Goods of the main mall, and of the zones that sell on its routes. */
export interface GoodsDetail extends Partial<Record<Prices | Terms | Deductions | Gains | HuigouGains, Amount>> {
  title: string
  subtitle?: string
  thumb: string
  /** The description, as HTML. */
  content?: string
  /** What the pieces are counted in; "件" if it is empty. */
  unit?: string
  isdiscount_title?: string
  nodispatchareas?: string[]
  /** The option that is chosen until the member chooses. */
  optionid?: Id
  optiontitle?: string
  merchid?: Id
}

/** `marketprice` is the older price beside an offer's, `productprice` the one beside the normal price. */
type Prices = 'minprice' | 'maxprice' | 'marketprice' | 'productprice' | 'dispatchprice'

type Terms =
  | 'total' // in stock; `showtotal` 0 hides it
  | 'showtotal'
  | 'minbuy'
  | 'maxbuy'
  | 'usermaxbuy'
  | 'isdiscount'
  | 'isdiscount_time_start'
  | 'isdiscount_time'
  | 'istime'
  | 'start_status'
  | 'last_time'
  | 'quality'
  | 'seven'
  | 'repair'
  | 'invoice'
  | 'cash'
  | 'type'
  | 'isverify'
  | 'ednum'
  | 'edmoney'
  | 'buyagain'
  | 'buyagain_sale'

/** What may be taken off the price, at most. */
type Deductions =
  'deduct' | 'credit' | 'deduct1' | 'fuel_deduct' | 'pack_deduct' | 'e_credit_deduct' | 'expense_credit_deduct'

/** What a purchase in the dezo zone is expected to give. */
type HuigouGains = 'give_red_point' | 'give_f_point' | 'give_green_credit' | 'give_dividend_credit'

/** A flash sale. Times are in epoch seconds. */
export interface Seckill {
  /** 0: it runs; 1: it is yet to begin. */
  status: Code
  starttime: Amount
  endtime: Amount
  price: Amount
}

/** While a seckill runs, the quantity is fixed and no other offer applies. */
export const isSeckillOn = ({ seckillinfo }: GoodsReply) => !!seckillinfo && Number(seckillinfo.status) !== 1

/** The member's level may make the price lower, unless a sale runs. */
export function hasMemberPrice(reply: GoodsReply) {
  const { goods, memberprice, level } = reply
  const isOnSale = isSeckillOn(reply) || (!!goods.isdiscount && numberOf(goods.isdiscount_time) * 1000 >= Date.now())
  return !isOnSale && !!level && !!numberOf(memberprice) && numberOf(memberprice) !== numberOf(goods.minprice)
}

/** The reply of `goods.detail.getdetail`. */
export interface GoodsReply {
  goods: GoodsDetail
  thumbs?: Picture[]
  region_type?: Code
  region_text?: string
  region_price_text?: string
  seckillinfo?: Seckill
  memberprice?: Amount
  level?: { levelname: string; discount: Amount }
  gifts?: GiftSet[]
  enoughs?: { enough: Amount; money: Amount }[]
  merch_set?: { enoughdeduct?: Flag; enoughfree?: Flag; enoughs?: { enough: Amount; give: Amount }[] }
  coupons?: Coupon[]
  /** Shipping is free from this amount; -1: always. */
  enoughfree?: Amount
  getComments?: Flag
  packages?: { title: string; thumb: string }[]
  packageid?: Id
  spec_titles?: string
  isFavorite?: Flag
  canbuy?: Flag
  buymsg?: string
  canAddCart?: Flag
  cartCount?: Amount
}

/** The price of goods that are sold in options is a range, which may take two lines. */
export function priceText({ minprice, maxprice }: GoodsDetail) {
  const [least, most] = [figure(minprice ?? maxprice), figure(maxprice ?? minprice)]
  return Number(least) === Number(most) ? `${least}` : `${least}~\u200b${most}`
}

/** The sales that begin or end soon. A seckill hides all others. `now` is in seconds. */
export function countdownsOf({ goods, seckillinfo }: GoodsReply, now: number): SaleCountdown[] {
  if (seckillinfo) {
    const { status, starttime, endtime } = seckillinfo
    return Number(status) === 0
      ? [{ tip: '距离秒杀结束', until: endtime }]
      : [{ tip: '距离秒杀开始', until: starttime }]
  }
  const running: SaleCountdown[] = []
  const [start, end, left] = [goods.isdiscount_time_start, goods.isdiscount_time, goods.last_time].map(numberOf)
  if (Number(goods.isdiscount) === 1 && start! < now && now <= end!)
    running.push({ tip: goods.isdiscount_title || '距离促销结束', until: end })
  if (numberOf(goods.istime) && left! > 0)
    running.push({
      tip: ['限时购活动已结束', '距离限时购开始'][numberOf(goods.start_status)] ?? '距离限时购结束',
      seconds: left!,
    })
  return running
}

/** For `useAskAgain`: which sales run, at what price, and how long the one with this label has left. */
export const phaseOf = (reply: GoodsReply, tip: string) => ({
  state: [reply.seckillinfo?.status, reply.goods.start_status, priceText(reply.goods)].join(),
  ...countdownsOf(reply, Date.now() / 1000).find((sale) => sale.tip === tip),
})

/** The properties of `GoodsHead` for these goods. */
export function headOf(reply: GoodsReply, now = Math.floor(Date.now() / 1000)) {
  const { goods, seckillinfo } = reply
  const prices = seckillinfo
    ? { priceLabel: '秒杀价', price: `￥${seckillinfo.price}`, formerPrice: goods.marketprice }
    : { price: `￥${priceText(goods)}`, formerPrice: goods.productprice }
  return { title: goods.title, subtitle: goods.subtitle, countdowns: countdownsOf(reply, now), ...prices }
}
