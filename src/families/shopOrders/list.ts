import { figure, listOf } from '@/app/values'
import type { LineView } from '../orders/order'
import { isGift, lineGains, type OrderGoodsLine } from '../shop/orderLine'
import { hasStatus, OrderStatus, type ListedOrder } from '../shop/shopOrder'

/** The lines of a listed order, of all its shops. */
export const linesOf = (order: ListedOrder) => listOf(order.goods).flatMap(({ goods }) => listOf(goods))

export const hasEnded = (order: ListedOrder) => hasStatus(order, OrderStatus.closed, OrderStatus.completed)

/** A line with its gift tag, its whole amount and what it gives after receipt. */
export const lineWithGains = (line: OrderGoodsLine): LineView => ({
  ...line,
  subtitle: undefined,
  tags: [isGift(line) && '赠品'],
  price: `￥${figure(line.price)}`,
  whole: true,
  notes: lineGains(line),
})
