import { figure, numberOf, type Amount, type Flag } from '@/app/values'
import type { Coupon, Gains, GiftSet } from '../shop/types'

/** Goods as their detail screen gets them. Amounts may come as numbers or as text. */
export interface GoodsDetail extends Partial<Record<Prices | Terms | Deductions | Gains, Amount>> {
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
  optionid?: Amount
  optiontitle?: string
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

/** A timed sale of a few pieces. Times are in seconds. */
export interface Seckill {
  /** 0: it runs; 1: it is yet to begin. */
  status: Amount
  starttime: Amount
  endtime: Amount
  price: Amount
}

/** In a timed sale that runs, each buyer gets one helping at one price, without other offers. */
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
  thumbs?: (string | { thumb: string })[]
  region_type?: Amount
  region_text?: string
  region_price_text?: string
  seckillinfo?: Seckill | false
  memberprice?: Amount
  level?: { levelname: string; discount: Amount } | false
  gifts?: GiftSet[]
  enoughs?: { enough: Amount; money: Amount }[]
  merch_set?: { enoughdeduct?: Flag; enoughfree?: Flag; enoughs?: { enough: Amount; give: Amount }[] }
  coupons?: Coupon[]
  /** Shipping is free from this amount; -1: always. */
  enoughfree?: Amount
  getComments?: Flag
  packages?: { title: string; thumb: string }[]
  packageid?: Amount
  spec_titles?: string
  isFavorite?: Flag
  canbuy?: Flag
  buymsg?: string
  canAddCart?: Flag
}

/** The price of goods that are sold in options is a range, which may take two lines. */
export function priceText({ minprice, maxprice }: GoodsDetail) {
  const [least, most] = [figure(minprice ?? maxprice), figure(maxprice ?? minprice)]
  return Number(least) === Number(most) ? `${least}` : `${least}~\u200b${most}`
}
