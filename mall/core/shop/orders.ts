import type { Address } from '../addresses.ts'
import { hasRefund, type Refund } from '../afterSales.ts'
import { now } from '../clock.ts'
import { ensureHistory, insertByTime } from '../history.ts'
import type { Member } from '../members.ts'
import { amount } from '../money.ts'
import { memberState } from '../state.ts'
import { costOf, gainsOfLine, lineOf, type Wanted } from './pricing.ts'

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
  /** What the buyer gets once the goods have arrived. */
  credit1?: string
  fuel?: string
  give_f_expense_credit_price?: string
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

  /** The goods, the fare, the discounts, and what is left to pay. */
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
  /** Ordered in the E special zone. */
  e_special?: boolean
  invoicename: string
  remark: string
  createtime: string

  /** What paid for it: an amount of an asset that `paytype` names, or 3 for cash on delivery. */
  paytype: number
  pay_e_credit: string
  /** What assets took off a payment from the balance. */
  deducted: Partial<Record<Deduction, string>>
  paytime: string
  sendtime: string
  finishtime: string
  parcels: { expresscom: string; expresssn: string }[]
  refund?: Refund
  reviewed?: true
  /** Gone from the member's own list. */
  userdeleted: boolean
  /** Its goods have left the shop's stock. */
  fromStock: boolean
  /** What an order of the E-purchase zone holds back has been released. */
  unlocked: boolean
  activated?: boolean
  /** Why the shop closed it. */
  remarkclose: string
}

export type Deduction = 'pack_deduct' | 'credit1_deduct' | 'e_credit_deduct' | 'expense_credit_deduct' | 'fuel_deduct'

const line = (one: Wanted, price: number, status: 0 | 2 = 0): OrderLine => ({
  ...lineOf(one),
  ...(!status && gainsOfLine(one)),
  price: amount(price),
  status,
})

const orderLists = memberState((): Order[] => [])

/** A member's orders of the main shop, the newest first. */
export function ordersOf(member: Member) {
  ensureHistory(member, 'orders')
  return orderLists(member)
}

/** Puts an order on a member's list: the goods at their price, the chosen gifts for nothing. */
export function newOrder(
  member: Member,
  wanted: Wanted[],
  cost: ReturnType<typeof costOf>,
  { gift = [], ...more }: Partial<Order> & Pick<Order, 'merchid' | 'isverify'> & { gift?: { id: number }[] },
) {
  const orders = ordersOf(member)
  // A zone's sample orders bring ids from 30000 on, so they never shift the shop's.
  const id = more.id ?? 20001 + orders.filter(({ id }) => id < 30_000).length
  const createtime = more.createtime ?? now()
  const order: Order = {
    id,
    ordersn: `LH${createtime.replace(/\D/g, '')}${id}`,
    status: 0,
    lines: [
      ...wanted.map((one, n) => line(one, cost.lines[n]!.price)),
      ...gift.map(({ id }) => line({ goodsid: id, optionid: 0, total: 1 }, 0, 2)),
    ],
    goodsprice: amount(cost.goods),
    dispatchprice: amount(cost.fare),
    deductenough: amount(cost.enough),
    couponprice: amount(cost.couponed),
    discountprice: amount(cost.level),
    isdiscountprice: amount(cost.promotion),
    seckilldiscountprice: amount(cost.seckill),
    deductcredit2: '0.00',
    price: amount(cost.price),
    invoicename: '',
    remark: '',
    createtime,
    paytype: 0,
    pay_e_credit: '0.00',
    deducted: {},
    paytime: '',
    sendtime: '',
    finishtime: '',
    parcels: [],
    userdeleted: false,
    fromStock: false,
    unlocked: false,
    remarkclose: '',
    ...more,
  }
  insertByTime(orders, order, ({ createtime }) => createtime)
  return order
}

/** How many pieces the session's members have bought of a goods, or of one of its options. */
export const soldOf = ({ members }: { members: Member[] }, goodsid: number, optionid?: number) =>
  members
    .flatMap((member) => orderLists(member))
    .filter(({ fromStock }) => fromStock)
    .flatMap(({ lines }) => lines)
    .filter((line) => line.goodsid === goodsid && (optionid ?? line.optionid) === line.optionid)
    .reduce((sum, { total }) => sum + total, 0)

export const canUnlock = ({ lines, status, activated, unlocked }: Order) =>
  !!lines[0]!.region_type && (status === 3 || !!activated) && !unlocked

/** Orders of the two E zones wait for their activation from the payment until the receipt. */
export const canActivate = ({ lines, e_special, status, activated }: Order) =>
  (!!lines[0]!.region_type || !!e_special) && (status === 1 || status === 2) && !activated

/** How many orders wait for each step, as the user centre reads it. */
export function orderCounts(member: Member) {
  const orders = ordersOf(member)
  const count = (status: number) => orders.filter((order) => order.status === status).length
  return { order_0: count(0), order_1: count(1), order_2: count(2), order_4: orders.filter(hasRefund).length }
}
