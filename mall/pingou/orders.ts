import {
  amount,
  cents,
  DAY,
  daysAgo,
  defaultAddress,
  later,
  lotsFor,
  now,
  nowMs,
  orderBook,
  type Address,
  type BookedOrder,
  type Member,
} from '../core/index.ts'
import { goodsById, type Goods } from '../core/shop/index.ts'

/** How far a paid order has come. These are the codes that the client reads as its status. */
export const Stage = { waiting: 0, notFormed: 1, lost: 2, toShip: 3, shipped: 7, completed: 8 } as const

/** A participation in a group, or an order of the contribution shop or the exchange shop. */
export interface GroupOrder extends BookedOrder {
  kind: 'group' | 'contribution' | 'exchange'
  stage: number
  goods: Goods
  num: number
  address: Address
  remark: string
  /** In cents. */
  price: number
  /** The group that a participation counts for. */
  session_id?: number
  pay_str?: string
  pay_type_name?: string
  pay_time?: string
  compute_time?: string
  delivery_time?: string
  finish_time?: string
  remarksaler?: string
  /** Goods that were won or exchanged wait in the prize store until `due`. */
  prize?: { due: number; take_time?: string }
}

export const assetNames: Record<string, string> = {
  credit2: '余额',
  credit_xfj: '消费券',
  coupon: '购物券',
  delivery_coupon: '提货券',
  e_credit: 'E仓单',
  credit1: 'T仓单',
  expense_credit: '消费积分',
}

/** A price in cents as the member would pay it with an asset. Wallets have prices of their own. */
export function payText(member: Member, credit: string, price: number) {
  if (credit === 'credit2') return `￥${amount(price)}`
  const num = lotsFor(member, credit, price).reduce((sum, lot) => sum + lot.num, 0)
  return `${amount(num || price)}${assetNames[credit]}`
}

/** The fields of an order that is paid now. Ask before the asset is taken. */
export const paidWith = (member: Member, credit: string, price: number) => ({
  status: 1,
  pay_str: payText(member, credit, price),
  pay_type_name: `${assetNames[credit]}支付`,
  pay_time: now(),
})

export function shipSoon(order: GroupOrder) {
  later(() => Object.assign(order, { stage: Stage.shipped, delivery_time: now() }))
}

export function takePrize(order: GroupOrder) {
  if (order.prize!.take_time) return
  order.prize!.take_time = now()
  shipSoon(order)
}

/** Puts the goods into the prize store. A prize that nobody picks up is shipped by itself. */
export function storePrize(order: GroupOrder, wait = 3 * DAY) {
  order.stage = Stage.toShip
  order.prize = { due: nowMs() + wait }
  later(() => takePrize(order), wait)
}

/** The oldest first; their ids run from 60001. */
const past = [
  { kind: 'group', stage: Stage.completed, age: 16, goods: 1003 },
  { kind: 'contribution', stage: Stage.completed, age: 12, goods: 1066 },
  { kind: 'group', stage: Stage.notFormed, age: 9, goods: 1072 },
  { kind: 'group', stage: Stage.shipped, age: 4, goods: 1056 },
  { kind: 'group', stage: Stage.lost, age: 3, goods: 1021 },
  { kind: 'exchange', stage: Stage.toShip, age: 2, goods: 1091 },
  { kind: 'group', stage: Stage.toShip, age: 1, goods: 1009 },
  { kind: 'group', stage: Stage.lost, age: 0.5, goods: 1033 },
  { kind: 'group', stage: Stage.waiting, age: 0.02, goods: 1047 },
  { kind: 'contribution', stage: Stage.toShip, age: 0.01, goods: 1060, unpaid: true },
] as const

function pastOrders(member: Member) {
  const address = defaultAddress(member)
  if (!address || !member.hasHistory) return []
  return past.map(({ kind, stage, age, goods: id, ...more }) => {
    const goods = goodsById(id)!
    const price = cents(goods.minprice)
    const order = { kind, stage, goods, num: 1, address: { ...address }, remark: '', price, create_time: daysAgo(age) }
    if ('unpaid' in more) return order
    const hasShipped = stage >= Stage.shipped
    const isPrize = kind !== 'contribution' && stage >= Stage.toShip
    return {
      ...order,
      ...paidWith(member, kind === 'exchange' ? 'coupon' : 'credit2', price),
      pay_time: order.create_time,
      compute_time: kind === 'group' && stage ? daysAgo(age - 0.05) : '',
      delivery_time: hasShipped ? daysAgo(age - 1) : '',
      finish_time: stage === Stage.completed ? daysAgo(age - 4) : '',
      remarksaler: stage === Stage.shipped ? '已加固包装，请当面验收' : '',
      prize: isPrize ? { due: nowMs() + (3 - age) * DAY, take_time: hasShipped ? daysAgo(age - 0.5) : '' } : undefined,
    }
  })
}

export const groupOrders = orderBook<GroupOrder>('PG', 60_001, pastOrders)

/** What the contribution shop gives for a price, in hundredths. */
export const giftsFor = (price: number) => ({
  pg_contribution: Math.round(price / 2),
  green_credit: Math.round(price / 10),
})

export const giftFields = (price: number) => ({
  pg_contribution: amount(giftsFor(price).pg_contribution),
  green_credit: amount(giftsFor(price).green_credit),
})

/** What a draw gives, in hundredths: balance for a lost one, consumption points for a won one. */
export const rewardFor = ({ price, stage }: GroupOrder) => Math.ceil(price * (stage === Stage.lost ? 0.02 : 0.1))
