import { figure, isSame, numberOf, type Amount, type Code } from '@/app/values'
import type { GiftRecord } from '@/families/records/gifts'

/** Which points a screen works on. It comes as the query `form` and goes out as `credit_type`. */
export type FPointKind = 0 | 1

export const pointTabs = { F积分: 0, F1积分: 1 } as const

export const pointKindOf = (form?: Code): FPointKind => (isSame(form, 1) ? 1 : 0)

export const pointName = (kind?: Code) => (pointKindOf(kind) ? 'F1积分' : 'F积分')

/** A gift of either kind costs a fee in money: on the form, and in the giver's record. */
export const giftCosts = ({ fee }: Record<string, Amount>) => ({ 手续费: `￥${figure(fee)}` })
export const giftFeeLine = ({ fee_num }: GiftRecord) => ({ '手续费：': numberOf(fee_num) > 0 && `￥${fee_num}` })
