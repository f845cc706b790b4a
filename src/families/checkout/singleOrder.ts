import { numberOf, type Amount } from '@/app/values'
import type { InfoRows } from '@/components/InfoList/rows'
import type { LineView } from '../orders/order'

/** What the confirmation of one goods item shows of its preview. */
export interface OrderSummary {
  goods: LineView
  /** The amounts that lead up to the total. */
  rows: InfoRows
  /** As the member reads it, with its units. */
  total: string
}

/** The note of a goods line on what the purchase gives; nothing unless the amount is above 0. */
export const giftNote = (asset: string, amount: Amount) => numberOf(amount) > 0 && `赠送${asset}：${amount}个`
