import type { Lot } from './assets.ts'
import { picture } from './pictures/pictures.ts'
import { memberState } from './state.ts'

/** The goods that members get for receipts. */
export const pickupGoods = {
  goods_thumb: picture('teacup-without-handle'),
  goods_title: '澜禾臻选 云南古树普洱熟茶 357g/饼',
  goods_price: '12.50',
}

export const pickupNotice = '每个仓单可提取1件商品，提交后3个工作日内发货。'

export interface Pickup {
  id: number
  /** The asset that paid for it, and which lots. */
  credit: string
  lots: Lot[]
  pieces: number
  createtime: string
}

/** The pick-ups that a member has asked for in this session, the newest first. */
export const pickupsOf = memberState((): Pickup[] => [])
