import { isAmount } from '@/app/checks'
import { numberOf, type Amount } from '@/app/values'

/** A typed amount, if it is a whole number above 0; else the empty text. */
export const wholeAmount = (text: string) => (/^\d+$/.test(text) && Number(text) > 0 ? text : '')

/** Whether an amount is more than there is of something. */
export const exceeds = (amount: Amount, limit: Amount) => numberOf(amount) > numberOf(limit)

/** What is wrong with the typed amount of a request, in the words of its verb: 转赠, 兑换, 解锁. */
export const validateAmount = (text: string, verb: string) =>
  !text ? `请输入${verb}数量` : !isAmount(text) && `${verb}数量错误`

/** The maximum of requests for which the server names none. */
export const defaultMaximum = 9_999_999

export const validateMaximum = (text: string, verb: string, max: NonNullable<Amount>) =>
  exceeds(text, max) && `${verb}数量最多${max}`

/** The notice of a form whose pad counts steps. */
export const stepNotes = (step: Amount, verb: string) => [numberOf(step) > 1 && `需以${step}倍整数${verb}`]
