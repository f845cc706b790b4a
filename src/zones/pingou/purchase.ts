import type { DeliveryAddress } from '@/app/store'
import { figure, type Amount } from '@/app/values'

/** The preview of an order in the contribution shop or the exchange shop. */
export interface ShopPreview {
  goods?: {
    thumb?: string
    title?: string
    subtitle?: string
    optiontitle?: string
    goods_num?: Amount
    pg_contribution?: Amount
    green_credit?: Amount
    pay_str?: string
    start_price?: Amount
  }
  address?: DeliveryAddress
  pay_str?: string
  goods_sale_price?: Amount
  order_sale_price?: Amount
}

/** The server's ready-made text of what is paid, or else the amount in yuan. */
export const priceText = (pay_str: string | undefined, amount: Amount) => pay_str || `￥${figure(amount)}`
