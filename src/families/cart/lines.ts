import { numberOf, type Amount, type Code, type Id } from '@/app/values'
import { quantityBounds } from '../shop/quantity'

/** One line of a cart. Numbers may come as text. */
export interface CartLine {
  id: Id
  goodsid: Id
  /** Ticked lines go to the checkout; the server keeps the ticks. */
  selected: 0 | 1
  thumb?: string
  title: string
  subtitle?: string
  optionid?: Id
  optiontitle?: string
  /** The price of a piece: the F-mall sends `start_price`, all others `marketprice`. */
  marketprice?: Amount
  start_price?: Amount
  unit?: string
  total: Amount
  minbuy: Amount
  maxbuy: Amount
  totalmaxbuy: Amount
  stock: Amount
  region_type?: Code
  region_text?: string
  discounttype?: Code
  isnodiscount?: Amount
  seckillprice?: Amount
  seckilltag?: string
  /** 1: can no longer be bought, for the reason in `desc`. */
  deleted?: Code
  desc?: string
}

export const isTicked = ({ selected }: CartLine) => numberOf(selected) === 1

/** How many pieces a line has: one, where the server leaves it empty. */
export const piecesOf = ({ total }: CartLine) => (total === '' ? 1 : numberOf(total ?? 1))

/** How many pieces a line may have. */
export const boundsOf = ({ stock, minbuy, maxbuy, totalmaxbuy }: CartLine) =>
  quantityBounds(stock, minbuy, maxbuy, totalmaxbuy)

/** The quantity of a line brought within its limits. A cap below the minimum wins. */
export const correctedTotal = (line: CartLine) =>
  Math.min(boundsOf(line).max, Math.max(numberOf(line.minbuy), numberOf(line.total)))
