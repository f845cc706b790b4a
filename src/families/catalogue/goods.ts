import { isSame, type Amount, type Code, type Flag, type Id } from '@/app/values'

/** Goods as the lists of the mall and of its zones show them. */
export interface GoodsCard {
  id: Id
  thumb: string
  /** A frame that lies over the picture. */
  thumb_border?: string
  title: string
  subtitle?: string
  marketprice?: Amount
  /** The former price. */
  productprice?: Amount
  salesreal?: Amount
  /** Shopping gold that can be used on it. */
  coin?: Amount
  source_type?: Code
  /** The zone that sells it; 0 or nothing is the mall itself. */
  is_e_shop?: Flag
  /** 1: in a seckill. */
  seckill?: Code
  seckillinfo?: { percent: Amount; maxbuy?: Amount }
}

/** Goods of the F-mall, which may give F points with a purchase. */
export interface FshopGoodsCard {
  id: Id
  thumb: string
  title: string
  subtitle?: string
  give_type?: Code
  f_point_ratio?: Amount
  start_price?: Amount
}

export const pointsText = ({ give_type, f_point_ratio }: FshopGoodsCard) =>
  isSame(give_type, 1) ? `配送F积分：${f_point_ratio ?? 0}%` : ''

/** A row of any shop's list: the fields that all have, and the prices that only some have. */
export type AnyGoods = GoodsCard &
  FshopGoodsCard & {
    /** The contribution and exchange shops' ready-made price text, and their former price. */
    pay_str?: string
    product_price?: Amount
    /** The points mall's price text, list price and sale price. */
    price_str?: string
    price?: Amount
    sale_price?: Amount
  }
