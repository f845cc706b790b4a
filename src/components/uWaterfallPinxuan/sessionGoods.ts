import { isSame, type Code, type Id } from '@/app/values'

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
