import type { Amount } from '@/app/values'

/** The goods that a member gets for receipts. */
export interface PickupGoods {
  goods_thumb?: string
  goods_title?: string
  goods_price?: Amount
}
