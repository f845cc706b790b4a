import type { Fields } from '@/app/client'
import { UserMid } from '@/app/member'
import { figure, isOn, isSame, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { Lines } from './lines'

export interface GiftParty {
  mobile?: string
  nickname?: string
  avatar?: string
}

/** One gift. The logs share the meaning of their fields, but each has only some of them. */
export interface GiftRecord {
  dec_user?: GiftParty
  inc_user?: GiftParty
  sale_user?: GiftParty
  buy_user?: GiftParty
  mobile?: string
  gain_mobile?: string
  is_dec_user?: Flag
  gain_user_id?: Id

  all_num?: Amount
  bestow_num?: Amount
  gain_num?: Amount
  num?: Amount
  price?: Amount
  gain_price?: Amount
  loss_credit_activate_num?: Amount
  loss_credit_px_num?: Amount
  loss_bestow_type_num?: Amount
  loss_bestow_type_num_all?: Amount
  fee?: Amount
  fee_num?: Amount
  real_num?: Amount
  order_sn?: string
  remark?: string
  create_time?: string
}

/** A log of gifts: how it is asked, and how its rows are read. */
export interface GiftLog {
  route: string
  /** What the tab 全部 sends. */
  all: Code
  fields: (tab: Code, dates: Fields) => Fields
  parties: (gift: GiftRecord) => { giver?: GiftParty; receiver?: GiftParty }
  isGiver: (gift: GiftRecord) => boolean
  /** The first lines of a card, for the giver and for the receiver. */
  given: (gift: GiftRecord) => Lines
  received: (gift: GiftRecord) => Lines
}

/** The common log, for an asset that lies in no wallet: both sides see the amount given. */
export const bestowLog = (bestow_type: string): GiftLog => ({
  route: 'member.bestow_log',
  all: 0,
  fields: (user_type, dates) => ({ user_type, ...dates, bestow_type }),
  parties: (gift) => ({ giver: gift.dec_user, receiver: gift.inc_user }),
  isGiver: (gift) => isOn(gift.is_dec_user),
  given: (gift) => ({ '转赠数量：': gift.bestow_num }),
  received: (gift) => ({ '接收数量：': gift.bestow_num }),
})

/** The common log, for an asset that goes from one wallet into another. */
export const walletBestowLog = (bestow_type: string): GiftLog => ({
  ...bestowLog(bestow_type),
  given: (gift) => ({
    '支出总数量：': gift.all_num,
    '转赠数量：': gift.bestow_num,
    '钱包价位：': `￥${figure(gift.price)}`,
  }),
  received: (gift) => ({ '接收数量：': gift.gain_num, '钱包价位：': `￥${figure(gift.gain_price)}` }),
})

/** An asset's own log, whose rows say whether the member gave. */
export const transferLog = (route: string, fields: Fields = {}): GiftLog => ({
  route,
  all: 0,
  fields: (transfer_type, dates) => ({ transfer_type, ...dates, ...fields }),
  parties: (gift) => ({ giver: gift.sale_user, receiver: gift.buy_user }),
  isGiver: (gift) => isOn(gift.is_dec_user),
  given: (gift) => ({ '转赠数量：': figure(gift.num) }),
  received: (gift) => ({ '接收数量：': figure(gift.num) }),
})

/** An asset's own log, whose rows name the receiver's id. */
export const transferList = (route: string): GiftLog => ({
  ...transferLog(route),
  all: '',
  isGiver: (gift) => !isSame(gift.gain_user_id, UserMid.value || 0),
})

/** An asset's own log, whose rows have only the two mobiles. */
export const giftRequestLog = (route: string): GiftLog => ({
  ...transferLog(route),
  parties: (gift) => ({ giver: { mobile: gift.mobile }, receiver: { mobile: gift.gain_mobile } }),
})
