import { numberOf, type Amount } from '@/app/values'
import { quantityBounds } from '../shop/variants'

/** One line of a cart. Numbers may come as text. */
export interface CartLine {
  id: string | number
  goodsid: string | number
  /** Ticked lines are settled; the server keeps the ticks. */
  selected: 0 | 1
  thumb?: string
  title: string
  subtitle?: string
  optionid: Amount
  optiontitle?: string
  marketprice: Amount
  unit?: string
  total: Amount
  minbuy: Amount
  maxbuy: Amount
  totalmaxbuy: Amount
  stock: Amount
  region_type?: Amount
  region_text?: string
  discounttype?: Amount
  isnodiscount?: Amount
  seckillprice?: Amount
  seckilltag?: string
  /** 1: can no longer be bought, for the reason in `desc`. */
  deleted?: Amount
  desc?: string
}

export const isTicked = ({ selected }: CartLine) => numberOf(selected) === 1

/** How many pieces a line may have. */
export const boundsOf = ({ stock, minbuy, maxbuy, totalmaxbuy }: CartLine) =>
  quantityBounds(stock, minbuy, maxbuy, totalmaxbuy)

/** The quantity to which a line is put right after its stock or limits have changed; the cap, where it is below the minimum. */
export const rightTotal = (line: CartLine) =>
  Math.min(boundsOf(line).max, Math.max(numberOf(line.minbuy), numberOf(line.total)))
