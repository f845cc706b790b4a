import { figure, isSame, type Amount, type Code, type Id } from '@/app/values'
import { when } from '@/families/orders/actions'
import type { ShippingAddress } from '@/families/orders/order'
import type { ExpressDetail } from '@/families/tracking/shipment'

export const PickupStatus = { paid: 1, shipped: 2, completed: 3 } as const

/** Goods that were asked for against receipts. They are shipped freight collect. */
export interface PickupOrder
  extends ExpressDetail, Partial<Record<'create_time' | 'pay_time' | 'delivery_time' | 'finish_time', string>> {
  id: Id
  order_sn?: string
  status: Code
  status_name?: string
  /** 0: paid with E receipts; 1: with T receipts. */
  credit_type?: Code
  thumb?: string
  title?: string
  subtitle?: string
  take_num?: Amount
  /** The receipts paid for one piece, and in all. */
  take_ml_num_one_e_credit?: Amount
  pay_e_credit?: Amount
  address?: ShippingAddress
}

const units: Record<string, string> = { 0: 'E仓单', 1: 'T仓单' }
export const inReceipts = (amount: Amount, { credit_type = '' }: PickupOrder) =>
  figure(amount) + (units[credit_type] ?? '')

export const pickupActions = (take_id: Id, { status }: PickupOrder) =>
  when(isSame(status, PickupStatus.shipped), {
    name: '确认收货',
    question: '确认收货当前提货订单？',
    route: 'e_shop.take_ml.take_finish',
    fields: { take_id },
    success: '确认收货成功',
    ignoreMessage: true,
    primary: true,
  })
