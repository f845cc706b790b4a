import type { Amount, Code, Flag, Id } from '@/app/values'
import { buildUrl } from '@/runtime/url'

/** The values of `status_type` that allow or announce something. A session in any other state is over. */
export const SessionState = { upcoming: 1, running: 3, redPacket: 4 }

export interface GroupSession {
  id: Id
  title?: string
  period?: string
  thumb?: string
  /** The goods of the points mall that it sells. */
  goods_id?: Id
  status_type?: Code
  /** The text of its button. */
  status_str?: string
  /** Seconds until it starts or, once running, ends. */
  left_time?: Amount
  /** Whole lines of text, with their labels. */
  buy_time?: string
  compute_time?: string
  /** The red packet pool is shown in place of the target, `all_credit`. */
  is_show_back_sum?: Flag
  pack_sum?: Amount
  all_credit?: Amount
  /** It must be pre-booked, and the member has done so. */
  is_need_sub?: Flag
  is_sub?: Flag
  /** It offers insurance, the member has bought it, and what it costs. */
  is_need_insure?: Flag
  is_insure?: Flag
  insure_num?: Amount
  /** Only the detail has these: the insurance pool, and what the member may still book. */
  insurance_sum?: Amount
  left_user_buy_credit?: Amount
}

/** For `useAskAgain`. */
export const phaseOf = ({ status_type, left_time }: Partial<GroupSession> = {}) => ({
  state: status_type,
  seconds: left_time,
})

export const goodsLink = ({ goods_id = '' }: { goods_id?: Id }) => buildUrl('pointsmall/goods/goods', { id: goods_id })
