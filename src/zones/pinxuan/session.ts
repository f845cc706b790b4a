import { isSame, type Amount, type Code, type Id } from '@/app/values'
import type { SessionGoods } from '@/components/uWaterfallPinxuan/sessionGoods'

export { isOnSale, type SessionGoods } from '@/components/uWaterfallPinxuan/sessionGoods'

export interface PinxuanSession {
  id: Id
  title?: string
  image?: string
  sub_time?: string
  open_time?: string
  /** Seconds until the session's next change of state, and the words before them. */
  left_time?: Amount
  left_status_text?: string
  open_status?: Code
  open_status_name?: string
  price_level_list?: { id: Id; name: string }[]
}

/** For `useAskAgain`. */
export const phaseOf = ({ open_status, left_time }: Partial<PinxuanSession> = {}) => ({
  state: open_status,
  seconds: left_time,
})

export const hasSessionEnded = ({ open_status }: PinxuanSession) => isSame(open_status, 3)

/** The three values that name goods in a session, as the screens pass them on. */
type Query = Partial<Record<'id' | 'goodsid' | 'sale', string | number>>
export const goodsQuery = (row: SessionGoods): Query => ({
  id: row.sale_session_log_id,
  goodsid: row.goods_id,
  sale: row.sale_price,
})

/** The same, as the server takes them. */
export const goodsFields = ({ id, goodsid, sale }: Query) => ({
  sale_session_log_id: id,
  goods_id: goodsid,
  sale_price: sale,
})
