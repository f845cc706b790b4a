import { figure, isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'
import { payText } from '@/families/goods/texts'

/** The value in yuan of the points that a purchase gives. Goods with options send a range, as "low-high". */
interface Gifts {
  give_f_point?: Amount
  give_green_credit?: Amount
}

export interface FshopGoodsDetail extends Gifts {
  title: string
  subtitle?: string
  thumb?: string
  /** 1: sold by option, at `minprice` to `maxprice`; else at `pay_str` or `start_price`. */
  hasoption?: Code
  minprice?: Amount
  maxprice?: Amount
  start_price?: Amount
  pay_str?: string
  product_price?: Amount
  /** -1: the member can't buy these goods; above 0: the most that one purchase takes. */
  max_buy?: Amount
  usermaxbuy?: Amount
  minbuy?: Amount
  stock?: Amount
  unit?: string
  nodispatchareas?: string[]
  /** The description, as HTML. */
  detail?: string
}

export interface FshopGoodsOption extends Gifts {
  id: Id
  specs: Id
  stock: Amount
  start_price?: Amount
}

/** The reply of `f_shop.goods.get_detail`. */
export interface FshopGoodsReply {
  detail?: FshopGoodsDetail
  cartcount?: Amount
  canAddCart?: Flag
  buymsg?: string
}

export const hasOptions = ({ hasoption }: FshopGoodsDetail) => isSame(hasoption, 1)

export function priceOf(goods: FshopGoodsDetail, option?: FshopGoodsOption) {
  if (!hasOptions(goods)) return payText(goods)
  if (option) return `￥${figure(option.start_price)}`
  const { minprice, maxprice = minprice } = goods
  return numberOf(minprice) === numberOf(maxprice) ? `￥${figure(minprice)}` : `￥${minprice}~￥${maxprice}`
}

/** The rows of `GainRows`, for the goods or for the chosen option. */
export function gainsOf({ give_f_point, give_green_credit }: Gifts) {
  const row = (value: Amount, asset: string) =>
    value ? `购买赠送价值${String(value).replace('-', '元~')}元的${asset}` : ''
  return { F积分: row(give_f_point, 'F积分'), 绿色积分: row(give_green_credit, '绿色积分') }
}

/** Why the goods can't be bought, or nothing. */
export function refusalOf({ stock, max_buy }: FshopGoodsDetail, buymsg?: string) {
  if (numberOf(stock) <= 0) return buymsg || '商品库存不足'
  if (numberOf(max_buy) === -1) return buymsg || '可购买数量不足'
}
