import type { Amount } from '@/app/values'

/** Goods as the lists of the mall and of its zones show them. */
export interface GoodsCard extends Partial<FshopGoodsCard> {
  id: string | number
  thumb: string
  /** A frame that lies over the picture. */
  thumb_border?: string
  title: string
  subtitle?: string
  marketprice: Amount
  /** The former price. */
  productprice?: Amount
  salesreal?: Amount
  /** Shopping gold that can be used on it. */
  coin?: Amount
  source_type?: Amount
  /** The zone that sells it; 0 or nothing is the mall itself. */
  is_e_shop?: Amount
  /** 1: on offer while its stock lasts. */
  seckill?: Amount
  seckillinfo?: { percent: Amount; maxbuy?: Amount }
}

/** Goods of the F-mall, which may give F points with a purchase. */
export interface FshopGoodsCard {
  id: string | number
  thumb: string
  title: string
  subtitle?: string
  give_type?: Amount
  f_point_ratio?: Amount
  start_price?: Amount
}
