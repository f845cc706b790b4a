import { numberOf, type Amount } from '@/app/values'

/** The server's bounds of one move. A bound of 0 is none. */
export interface Bounds {
  min: Amount
  max: Amount
}

/** `noun` names what is bounded, as in 最少…为: 转赠数量, 可兑换数量. */
export function validateBounds(amount: Amount, { min, max }: Bounds, noun: string) {
  if (numberOf(amount) < numberOf(min)) return `最少${noun}为${min}`
  if (numberOf(max) > 0 && numberOf(amount) > numberOf(max)) return `最多${noun}为${max}`
}

export const boundNotes = ({ min, max }: Bounds, noun: string) => [
  numberOf(min) > 1 && `最少${noun}：${min}`,
  numberOf(max) > 0 && `最多${noun}：${max}`,
]
