import { cents, numberOf, yuan, type Amount } from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import type { CheckoutCosts, CheckoutPreview, FareReply } from '@/families/checkout/order'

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
  /** The link names a package, so its discount has a row. */
  isPackage?: boolean
  /** Goods for a voucher, whose fare comes with the link. */
  voucher?: boolean
}

/** What the newest replies say of the costs. */
export function costsOf(
  preview: CheckoutPreview,
  fare: FareReply | undefined,
  { fixed, isPackage, voucher }: OrderKind,
) {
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
    packageprice: (isPackage && preview.packageprice) || 0,
    voucher: voucher && { off: preview.exchangecha, goods: preview.exchangeprice ?? 0 },
    /** The mall's and the shop's discounts for orders above a certain amount. */
    thresholds: [
      ...(saleset?.showenough ? [['商城优惠', saleset.enoughmoney, saleset.enoughdeduct] as const] : []),
      ...(merch_saleset?.merch_showenough
        ? [['商户优惠', merch_saleset.merch_enoughmoney, merch_saleset.merch_enoughdeduct] as const]
        : []),
    ],
  }
}
export type Costs = ReturnType<typeof costsOf>

/** Discounts may have more decimals than money has. In whole millionths their sum is exact. */
const millionths = (amount: Amount) => Math.round(numberOf(amount) * 1e6)

/** What is left to pay after all discounts, never below 0: text with two decimals. Nothing else is rounded. */
export function amountToPay(
  { member_discount, promotion, buyagain, seckill_price, thresholds }: Costs,
  { goods, balance, fare = 0 }: { goods: Amount; balance: Amount; fare?: Amount },
) {
  const off = [balance, member_discount, promotion, buyagain, seckill_price, ...thresholds.map(([, , less]) => less)]
  const left = off.reduce<number>((sum, amount) => sum - millionths(amount), millionths(goods) + millionths(fare))
  return yuan(Math.max(0, Math.round(left / 1e4)))
}

/** How the total comes about, row by row. */
export function costRows(costs: Costs, coupon?: CouponPrice, balance: Amount = 0): InfoRow[] {
  const { goods_subtotal, goods_fare, packageprice, thresholds, voucher } = costs
  const fare: InfoRow = ['运费', `￥${goods_fare}`]
  const minus = (amount: Amount) => ({ price: `-￥${amount}` })
  const discount = (amount: Amount) => numberOf(amount) > 0 && minus(amount)
  if (voucher) return [['兑换券', minus(yuan(cents(voucher.off)))], ['商品小计', `￥${voucher.goods}`], fare]
  return [
    ['商品小计', `￥${goods_subtotal}`],
    ['会员优惠', discount(costs.member_discount)],
    ['复购优惠', !packageprice && discount(costs.buyagain)],
    ['促销优惠', discount(costs.promotion)],
    ['套餐优惠', !!packageprice && (discount(packageprice) || `￥${packageprice}`)],
    ...thresholds.map(([name, from, off]): InfoRow => [`${name}（单笔满${from}元立减￥${off}）`, minus(off)]),
    [coupon?.coupondeduct_text || '优惠折扣', !!coupon && minus(coupon.deductprice || 0)],
    ['秒杀优惠', discount(costs.seckill_price)],
    fare,
    ['余额抵扣', discount(balance)],
  ]
}
