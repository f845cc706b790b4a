import { PayTypeUnit } from '@/app/format'
import { figure, numberOf, type Amount, type Flag } from '@/app/values'
import type { OrderGoodsLine } from './orderLine'

/** What has been paid for an order: money, an amount of an asset that `paytype` names, or both. */
export interface Paid {
  price?: Amount
  pay_credit2?: Amount
  pay_e_credit?: Amount
  paytype?: string | number
}

/** An order of the main mall or of a zone that shares its routes. */
export interface ShopOrder extends Paid {
  id: string | number
  ordersn: string
  /** -1: closed; 0: to be paid; 1: to be shipped; 2: on its way; 3: completed. */
  status: Amount
  statusstr?: string
  /** 1: E购; 2: E购特区; 3: dezo. The filter of the order list has other values. */
  is_e_shop?: Amount
  region_type?: Amount
  region_text?: string
  goods_num?: Amount

  is_appreciate?: Flag
  is_unlock?: Flag
  iscomment?: Amount
  canrefund?: Flag
  /** Above 0: a request to send goods back is open; 3: it no longer is. */
  refundstate?: Amount
  refundid?: Amount
  /** Goods that come again and again: their requests go another way. */
  iscycelbuy?: Amount

  /** A voucher that a store takes, or a pick-up point. */
  canverify?: Flag
  isonlyverifygoods?: Flag
  verifygoods_id?: Flag
  dispatchtype?: Amount
}

/** An order as lists tell it: its goods by the shop that sells them. */
export interface ListedOrder extends ShopOrder {
  goods?: { goods?: OrderGoodsLine[] }[]
}

export function paidText({ price, pay_credit2, pay_e_credit, paytype }: Paid) {
  if (numberOf(pay_e_credit) <= 0) return `￥${figure(price)}`
  const money = numberOf(pay_credit2) > 0 ? `￥${pay_credit2}+` : ''
  return money + pay_e_credit + PayTypeUnit(paytype)
}

/** Which zone an order belongs to; nothing for the main mall. */
export function zoneOf({ is_e_shop, region_text }: ShopOrder) {
  if (numberOf(is_e_shop) === 1) return region_text ? `E购：${region_text}` : 'E购'
  return { 2: 'E购特区', 3: 'dezo' }[numberOf(is_e_shop)]
}
