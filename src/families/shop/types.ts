import type { Amount, Code, Flag, Id } from '@/app/values'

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
  id: Id
  couponname: string
  /** An amount in yuan, or with `backtype` 1 a rate. */
  backmoney: Amount
  backpre: Flag
  backtype: Code
  /** Until when it can be used. */
  timestr: string
}

/** Gifts that come together. */
export interface GiftSet {
  id: Id
  title?: string
  gift?: { title: string; thumb: string; marketprice: Amount }[]
}
