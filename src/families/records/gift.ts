import type { Amount } from '@/app/values'

interface Party {
  mobile?: string
}

/** One gift. The logs share the meaning of their fields, but each has only some of them. */
export interface Gift {
  /** The giver and the receiver: with a record each, or with their mobiles alone. */
  dec_user?: Party
  inc_user?: Party
  sale_user?: Party
  buy_user?: Party
  mobile?: string
  gain_mobile?: string

  /** Whether the member is the giver; where it is missing, the receiver's id tells. */
  is_dec_user?: unknown
  gain_user_id?: Amount

  all_num?: Amount
  bestow_num?: Amount
  gain_num?: Amount
  num?: Amount
  price?: Amount
  gain_price?: Amount
  loss_credit_activate_num?: Amount
  loss_bestow_type_num?: Amount
  fee?: Amount
  fee_num?: Amount
  real_num?: Amount
  remark?: string
  create_time?: string
}
