import { PayTypeUnit } from '@/app/format'
import { figure, isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { OrderGoodsLine } from './orderLine'

/** What has been paid for an order: money, an amount of an asset that `paytype` names, or both. */
export interface Paid {
  price?: Amount
  pay_credit2?: Amount
  pay_e_credit?: Amount
  paytype?: Code
}

export const OrderStatus = { closed: -1, unpaid: 0, paid: 1, shipped: 2, completed: 3 } as const
export const RefundState = { closed: 3 } as const

export const hasStatus = ({ status }: ShopOrder, ...statuses: number[]) => statuses.some((one) => isSame(one, status))

/** An order of the main mall or of a zone that shares its routes. */
export interface ShopOrder extends Paid {
  id: Id
  ordersn: string
  /** An `OrderStatus`. */
  status: Code
  statusstr?: string
  /** 1: E购; 2: E购特区; 3: dezo. The filter of the order list has other values. */
  is_e_shop?: Code
  region_type?: Code
  region_text?: string
  goods_num?: Amount

  is_appreciate?: Flag
  is_unlock?: Flag
  iscomment?: Code
  canrefund?: Flag
  /** Above 0: there is an after-sales application. See `RefundState`. */
  refundstate?: Code
  refundid?: Id
  /** 1: a cycle purchase, which is delivered repeatedly. */
  iscycelbuy?: Code

  /** A voucher that a store takes, or a pick-up point. */
  canverify?: Flag
  isonlyverifygoods?: Flag
  verifygoods_id?: Id
  dispatchtype?: Code
}

/** An order in a list: its goods by the shop that sells them. */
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
