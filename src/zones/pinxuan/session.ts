import { isSame, type Amount, type Code, type Id } from '@/app/values'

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

export const hasSessionEnded = ({ open_status }: PinxuanSession) => isSame(open_status, 3)

/** One goods at one price in a session. */
export interface SessionGoods {
  goods?: { thumb?: string; title?: string; subtitle?: string; detail?: string }
  goods_id?: Id
  sale_session_log_id?: Id
  sale_price?: string | number
  /** 1: can be bought now; 3: can't even be opened. */
  sale_status?: Code
  sale_status_name?: string
  is_sub?: Code
}

export const isOnSale = ({ sale_status }: SessionGoods) => isSame(sale_status, 1)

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
