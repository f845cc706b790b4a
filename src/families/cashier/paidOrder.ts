import type { DeliveryAddress } from '@/app/store'
import type { InfoRows } from '@/components/InfoList/rows'
import { joinedAddress } from '../addresses/address'
import { paidText, type Paid } from '../shop/shopOrder'

/** The last two rows of a payment result: who gets the goods, and where. */
export function deliveryRows(address: Partial<DeliveryAddress> = {}) {
  const { realname, mobile, province } = address
  return {
    收货信息: realname && [realname, mobile].join(' '),
    收货地址: province && joinedAddress(address),
  }
}

/** The reply of `order.pay.pay_success`. */
interface PaidShopOrder {
  order?: Paid & { ordersn?: string }
  address?: Partial<DeliveryAddress>
}

export const shopOrderRows = ({ order = {}, address }: PaidShopOrder): InfoRows => ({
  订单编号: { copy: order.ordersn },
  订单金额: { total: paidText(order) },
  ...deliveryRows(address),
})
