import type { Address } from './addresses.ts'

/** Amounts are text with two decimals. */
export interface OrderLine {
  goodsid: number
  optionid: number
  thumb: string
  title: string
  subtitle: string
  optiontitle: string
  total: number
  /** What one piece costs, and what the line costs as a whole. */
  marketprice: string
  price: string
  /** 2 marks a gift. */
  status: 0 | 2
  merchid: number
  region_type: string
  region_text: string
}

/**
 * An order as it was made; what it costs stays fixed, whatever the shop changes later. Its fields are named as the order
 * list, the order detail and the cashier read them.
 */
export interface Order {
  id: number
  ordersn: string
  /** -1: closed; 0: to be paid; 1: to be shipped; 2: on its way; 3: completed. */
  status: -1 | 0 | 1 | 2 | 3
  merchid: number
  lines: OrderLine[]

  /** The goods, the fare, what went off, and what is left to pay. */
  goodsprice: string
  dispatchprice: string
  deductenough: string
  couponprice: string
  discountprice: string
  isdiscountprice: string
  seckilldiscountprice: string
  /** Taken from the balance when the order was made: it goes back if the order is cancelled. */
  deductcredit2: string
  price: string

  /** Where it is sent, or the store that hands it out and the person who comes. */
  address?: Address
  store?: { id: number; merchid: number; storename: string }
  carrier?: { carrier_realname: string; carrier_mobile: string }
  isverify: 0 | 1
  /** The region that dezo goods were ordered for: 1 优选区, 0 甄选区. */
  hui_shop_type?: number
  invoicename: string
  remark: string
  createtime: string
}
