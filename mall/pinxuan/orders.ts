import { defineZone, done, forMembers, orderBook, type Address, type BookedOrder } from '../core/index.ts'

export interface PinxuanOrder extends BookedOrder {
  /** 2: an order of the contribution shop. */
  goods_type: number
  goods: { thumb: string; title: string; goods_num: number; goods_price: string; give_credit_gx_num: string }
  address: Address
  remark: string
  /** The money and the fee that it costs. */
  buy_price: string
  pay_loss_credit_px: string
  pay_time?: string
}

export const OrderStatus = { unpaid: 0, toShip: 5 } as const
const statusNames: Record<number, string> = { 0: '待付款', 5: '待发货' }

export const pinxuanOrders = orderBook<PinxuanOrder>('PX', 70_001)

export default defineZone({
  routes: forMembers({
    'ryb.order.order_detail': pinxuanOrders.any(
      (order) =>
        done({ detail: { ...order, status_name: statusNames[order.status], goods_buy_price: order.buy_price } }),
      'order_goods_id',
    ),
  }),
})
