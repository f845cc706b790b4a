import type { Amount, Flag } from '@/app/values'

/** What a purchase gives. */
export type Gains =
  | 'credit1'
  | 'contribute'
  | 'fuel'
  | 'e_special_expense_credit_price'
  | 'e_special_credit_tq'
  | 'give_f_expense_credit_price'
  | 'give_e_contribution_num'

export interface Coupon {
  id: Amount
  couponname: string
  /** An amount in yuan, or with `backtype` 1 a rate. */
  backmoney: Amount
  backpre: Flag
  backtype: Amount
  /** Until when it can be used. */
  timestr: string
}

/** Gifts that come together. */
export interface GiftSet {
  id: Amount
  title?: string
  gift: { title: string; thumb: string; marketprice: Amount }[]
}
