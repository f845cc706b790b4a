import type { Amount, Code, Flag, Id } from '@/app/values'
import type { PointsPrices } from '@/families/pointsMall/orders'

export interface PointsGoods extends PointsPrices {
  thumb?: string
  title?: string
  subtitle?: string
  /** The freight in yuan. */
  dispatch?: Amount
  nodispatchareas?: string[]
  /** The stock; with `showtotal` 0 it is not shown. */
  total?: Amount
  showtotal?: Code
  minbuy?: Amount
  maxbuy?: Amount
  usermaxbuy?: Amount
  hasoption?: Code
  /** Whether they can be bought, and why not. */
  canbuy?: Flag
  buymsg?: string
  goodsdetail?: string
  /** A sale for a limited time. 1: it begins at `timeend`; above 1: it ends then. */
  timestate?: Code
  timeend?: Amount
}

export interface PointsGoodsOption {
  id: Id
  specs: Id
  total?: Amount
  price_str?: string
}
