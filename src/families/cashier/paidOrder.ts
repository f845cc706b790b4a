import type { DeliveryAddress } from '@/app/store'
import { paidText, type Paid } from '../shop/shopOrder'

/** What the result of a payment tells of the order. */
export interface PaidOrder {
  number?: string
  /** What was paid, by label; a part without a text isn't shown. */
  sums: Record<string, string | undefined>
  address?: Partial<DeliveryAddress>
}

/** The reply of `order.pay.pay_success`. Without an order, nothing is known to have been paid. */
export const paidShopOrder = ({
  order,
  address,
}: {
  order?: Paid & { ordersn?: string }
  address?: Partial<DeliveryAddress>
}): PaidOrder => ({ number: order?.ordersn, sums: { 订单金额: paidText(order ?? {}) }, address })
