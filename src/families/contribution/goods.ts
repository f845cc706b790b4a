import { numberOf, type Amount, type Code } from '@/app/values'
import { quantityBounds } from '../shop/quantity'

/** Goods of a contribution shop, as its detail route sends them. */
export interface ContributionGoods {
  thumb?: string
  title?: string
  subtitle?: string
  start_price?: Amount
  product_price?: Amount
  dispatchprice?: Amount
  goods_stock?: Amount
  minbuy?: Amount
  usermaxbuy?: Amount
  /** 0 hides the stock. */
  showtotal?: Code
  /** The description, as HTML. */
  detail?: string
}

/** What a shop makes of its goods. */
export interface GoodsTerms {
  /** As the member reads it. */
  price: string
  /** What a purchase gives, by the asset's name. */
  gains: Record<string, Amount>
  /** 0 is no limit. */
  stock: Amount
  /** Bounds the quantity beside the stock, if it is above 0. */
  limit: Amount
  /** Why the goods can't be bought. */
  refusal?: string
}

/** Goods without a limited stock have no maximum at all, whatever their other limits say. */
export const boundsOf = (
  { minbuy, usermaxbuy }: ContributionGoods,
  { stock, limit }: Pick<GoodsTerms, 'stock' | 'limit'>,
) => (numberOf(stock) > 0 ? quantityBounds(stock, minbuy, limit, usermaxbuy) : quantityBounds(Infinity, minbuy))
