import { figure, numberOf, type Amount } from '@/app/values'
import { defaultMaximum } from '@/families/moves/amounts'

/** The maximum of a form that can be used before the server has named one. */
export const maximumOf = (preview: { unknown: boolean }, max: Amount) =>
  preview.unknown ? defaultMaximum : figure(max)

/** A text that stands only where its amount is above 0. */
export const ifAbove0 = (amount: Amount, text: string) => numberOf(amount) > 0 && text
