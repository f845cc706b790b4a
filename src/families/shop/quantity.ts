import { numberOf, type Amount } from '@/app/values'

export interface QuantityBounds {
  min: number
  max: number
}

/** How many pieces one purchase may take: at least one, at most what is in stock, and no more than any limit above 0. */
export function quantityBounds(stock: Amount, least: Amount, ...limits: Amount[]): QuantityBounds {
  const caps = limits.map(numberOf).filter((limit) => limit > 0)
  return { min: Math.max(1, numberOf(least)), max: Math.min(numberOf(stock), ...caps) }
}

/** The message for a quantity that is out of bounds, or nothing. */
export function validateQuantity(quantity: number, { min, max }: QuantityBounds, unit = '') {
  if (quantity < min) return `最少可选${min}${unit}`
  if (quantity > max) return `最多可选${max}${unit}`
}

/** The bound that a quantity has crossed, or the quantity itself. Where less than the least is left, it is the least. */
export const clampQuantity = (quantity: number, { min, max }: QuantityBounds) => Math.max(min, Math.min(quantity, max))
