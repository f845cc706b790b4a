import type { Amount, Flag, Id } from '@/app/values'

type Settlement =
  | 'keep_credit'
  | 'keep_fuel'
  | 'keep_credit_back'
  | 'success_credit_back'
  | 'success_fuel_back'
  | 'bonus_credit'
  | 'bonus_goods_ticket'
  | 'back_credit'
  | 'back_goods_num'
  | 'back_fuel'
  | 'bonus_fuel'
  | 'fuel_release_day'

/** A booking of a session, and how it has ended. */
export interface GroupBuyRecord extends Partial<Record<Settlement, Amount>> {
  id: Id
  buy_sn?: string
  status_name?: string
  session_title?: string
  goods_id?: Id
  goods_title?: string
  thumb?: string
  all_credit?: Amount
  buy_credit?: Amount
  buy_fuel?: Amount
  create_time?: string
  /** When it left the warehouse, and when it was settled. */
  success_time?: string
  compute_time?: string
}

export const bookedText = ({ buy_credit, buy_fuel }: GroupBuyRecord) => `${buy_credit ?? 0}积分+${buy_fuel ?? 0}燃料`

/** The insurance of one session. */
export interface InsuranceRecord {
  id?: Id
  sn?: string
  session_sn?: string
  create_time?: string
  price?: Amount
  /** The text of its state. */
  compensate_name?: string
  /** It has paid out: how much, and when. */
  is_compensate?: Flag
  compensate_price?: Amount
  compensate_time?: string
  /** The points that it covers so far. */
  compensate_credit?: Amount
}
