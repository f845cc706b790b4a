import { buildUrl } from '@/runtime/url'
import type { BalanceSummary } from '../assets/useAsset'

export interface Tile {
  label: string
  /** The key of its amount. A tile without one is a shortcut. */
  field?: string
  /** Stands for a missing amount, if not "0.00". */
  fallback?: string
  /** An icon of the control kit, for a shortcut. */
  icon?: string
  link?: string | ((amounts: BalanceSummary) => string)
}

/** The link of the shopping points tile on the homes that pass the amount on. */
export const shopCreditLink = ({ shop_credit }: BalanceSummary) =>
  buildUrl('pointsmall/records', { amount: shop_credit ?? '' })
