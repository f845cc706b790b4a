import { cents, money, numberOf, yuan, type Amount } from '@/app/values'
import type { CheckoutCosts, CheckoutPreview } from './order'

/** The reply of `order.create.caculate`: what changes with the address. */
export interface FareReply extends CheckoutCosts {
  price?: Amount
  seckillprice?: Amount
  buyagain?: Amount
}

/** The reply of `order.create.getcouponprice`. */
export interface CouponPrice {
  coupondeduct_text?: string
  deductprice?: Amount
  /** What the goods cost with the coupon. */
  totalprice?: Amount
}

export interface OrderKind {
  /** The preview's sum stands, whatever the fare: so it is with packages. */
  fixed?: boolean
  /** Goods for a voucher, whose fare comes with the link. */
  voucher?: boolean
}

/** What the newest replies say of the costs. */
export function costsOf(preview: CheckoutPreview, fare: FareReply | undefined, { fixed, voucher }: OrderKind) {
  const newest: CheckoutCosts = fare ?? preview
  const { saleset, merch_saleset } = preview
  return {
    goods_subtotal: preview.goodsprice ?? 0,
    goods_fare: (voucher ? preview.exchangepostage : fare ? fare.price : preview.dispatch_price) ?? 0,
    realprice: fixed || !fare ? preview.realprice : fare.realprice,
    balance: newest.deductcredit2 ?? 0,
    include_dispath: newest.include_dispath,
    coupon_counts: numberOf(newest.couponcount),
    member_discount: newest.discountprice ?? 0,
    promotion: newest.isdiscountprice ?? 0,
    seckill_price: (fare ? fare.seckillprice : preview.seckill_price) ?? 0,
    buyagain: fare?.buyagain ?? 0,
    packageprice: (fixed && preview.packageprice) || 0,
    voucher: voucher && { off: preview.exchangecha, goods: preview.exchangeprice ?? 0 },
    /** Orders from a certain sum on cost less, by the mall or by the shop. */
    steps: [
      ...(saleset?.showenough ? [['商城优惠', saleset.enoughmoney, saleset.enoughdeduct] as const] : []),
      ...(merch_saleset?.merch_showenough
        ? [['商户优惠', merch_saleset.merch_enoughmoney, merch_saleset.merch_enoughdeduct] as const]
        : []),
    ],
  }
}
export type Costs = ReturnType<typeof costsOf>

/** What is left to pay once all has gone off, at least nothing: text with two decimals. */
export function amountToPay(
  { member_discount, promotion, buyagain, seckill_price, steps }: Costs,
  { goods, balance, fare = 0 }: { goods: Amount; balance: Amount; fare?: Amount },
) {
  const off = [balance, member_discount, promotion, buyagain, seckill_price, ...steps.map(([, , less]) => less)]
  const left = off.reduce<number>((sum, amount) => sum - cents(amount), cents(goods) + cents(fare))
  return yuan(Math.max(0, left))
}

/** How the sum comes about, row by row. */
export function costRows(costs: Costs, coupon?: CouponPrice) {
  const { goods_subtotal, goods_fare, packageprice, steps, voucher } = costs
  const fare = ['运费', `￥${goods_fare}`]
  if (voucher) return [['兑换券', `-${money(voucher.off)}`], ['商品小计', `￥${voucher.goods}`], fare]
  const less = (label: string, amount: Amount) => (numberOf(amount) > 0 ? [[label, `-￥${amount}`]] : [])
  return [
    ['商品小计', `￥${goods_subtotal}`],
    ...less('会员优惠', costs.member_discount),
    ...(packageprice ? [] : less('复购优惠', costs.buyagain)),
    ...less('促销优惠', costs.promotion),
    ...less('套餐优惠', packageprice),
    ...steps.map(([name, from, off]) => [`${name}（单笔满${from}元立减￥${off}）`, `-￥${off}`]),
    ...(coupon ? [[coupon.coupondeduct_text || '优惠折扣', `-￥${coupon.deductprice || 0}`]] : []),
    ...less('秒杀优惠', costs.seckill_price),
    fare,
  ]
}
