import type { Amount, Code, Id } from '@/app/values'

/** The phase of a session, and of each of its goods. */
export const GroupBuyOpenStatus = { upcoming: 1, onSale: 2, settling: 3, ended: 4 } as const

export interface GroupBuySession {
  id: Id
  title?: string
  open_time?: string
  /** When the current phase ends, in seconds since 1970. */
  left_time?: Amount
  open_status?: Code
}

export interface GroupBuyGoodsCard {
  id: Id
  thumb?: string
  title?: string
  subtitle?: string
  /** How many members a draw needs, and how many have joined. */
  drawing_num?: Amount
  show_num?: Amount
  start_price?: Amount
  open_status?: Code
  open_status_name?: string
}

export interface GroupBuyGoodsDetail extends GroupBuyGoodsCard {
  product_price?: Amount
  dispatchprice?: Amount
  left_time?: Amount
  /** The description, as HTML. */
  detail?: string
}

/** How far a count has come towards its target, from 0 to 100. */
export const percentOf = (count: Amount, target: Amount) =>
  Number(target) > 0 ? Math.min(100, Math.max(0, ((Number(count) || 0) * 100) / Number(target))) : 0
