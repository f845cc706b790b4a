import {
  amount,
  cents,
  daysAgo,
  defaultAddress,
  orderBook,
  sampleRefund,
  type Address,
  type BookedOrder,
  type Member,
  type Refund,
} from '../core/index.ts'
import { fshopGoods, fshopLine } from './goods.ts'

export type FshopLine = NonNullable<ReturnType<typeof fshopLine>>

export interface FshopOrder extends BookedOrder {
  /** -1: closed; 0: to be paid; 1: to be shipped; 2: on its way; 3: completed. */
  status: -1 | 0 | 1 | 2 | 3
  goods: FshopLine[]
  address: Address
  remark: string
  price: string
  /** What the F points and green points that the order gives are worth. */
  give_f_point: string
  give_green_credit: string
  /** What was paid, with what, and when; empty until then. */
  pay_str: string
  pay_type_name: string
  pay_time: string
  loss_credit_activate: string
  /** None before it is shipped, several for a split shipment. */
  parcels: { express_name: string; express_sn: string }[]
  refund?: Refund
}

/** What these lines cost and give. */
export function totalsOf(goods: FshopLine[]) {
  const sum = (field: 'start_price' | 'give_f_point' | 'give_green_credit') =>
    amount(goods.reduce((all, line) => all + cents(line[field]) * line.total, 0))
  return { price: sum('start_price'), give_f_point: sum('give_f_point'), give_green_credit: sum('give_green_credit') }
}

/** An order as it is before its payment. */
export const unpaidOrder = (goods: FshopLine[], address: Address, remark = '') => ({
  goods,
  address: { ...address },
  remark,
  ...totalsOf(goods),
  pay_str: '',
  pay_type_name: '',
  pay_time: '',
  loss_credit_activate: '0.00',
  parcels: [],
})

/** Status, age in days, and how many goods and parcels. Their ids run from 50001. */
const past = [
  { status: 3, age: 21, lines: 1, parcels: 1 },
  { status: -1, age: 14, lines: 1, parcels: 0 },
  { status: 2, age: 6, lines: 1, parcels: 1, returning: true },
  { status: 2, age: 4, lines: 3, parcels: 3 },
  { status: 2, age: 3, lines: 1, parcels: 1 },
  { status: 1, age: 1, lines: 2, parcels: 0 },
  { status: 0, age: 0.01, lines: 1, parcels: 0 },
] as const

function pastOrders(member: Member) {
  const address = defaultAddress(member)
  if (!address || !member.account) return []
  return past.map(({ status, age, lines, parcels, ...more }, n) => {
    const goods = fshopGoods
      .slice(n * 3, n * 3 + lines)
      .map(({ id, options }) => fshopLine(id, options[0]?.id ?? 0, 1)!)
    const order = { ...unpaidOrder(goods, address), status, create_time: daysAgo(age) }
    if (status < 1) return order
    return {
      ...order,
      pay_str: `￥${order.price}`,
      pay_type_name: '余额支付',
      pay_time: order.create_time,
      refund:
        'returning' in more
          ? sampleRefund({ rtype: 1, status: 3, applyprice: order.price, createtime: daysAgo(1) })
          : undefined,
      parcels: ['顺丰速运', '中通快递', '圆通速递']
        .slice(0, parcels)
        .map((express_name, parcel) => ({ express_name, express_sn: `${773_120_458_800 + n * 37 + parcel}` })),
    }
  })
}

export const fshopOrders = orderBook<FshopOrder>('FS', 50_001, pastOrders)
