import type { DeliveryAddress } from '@/app/store'
import { figure, numberOf, type Amount } from '@/app/values'
import { giftNote } from '@/families/checkout/singleOrder'
import type { LineView } from '@/families/orders/order'

/** The goods of a preview in the contribution shop or the exchange shop. */
export interface ShopLine {
  thumb?: string
  title?: string
  subtitle?: string
  goods_num?: Amount
  give_credit_gx_num?: Amount
  start_price?: Amount
}

export const shopLine = (goods: ShopLine = {}): LineView => ({
  ...goods,
  total: goods.goods_num,
  price: `￥${figure(goods.start_price)}`,
  notes: [giftNote('品宣贡献值', goods.give_credit_gx_num)],
})

/** The preview of an order that costs money and a fee in fee credit. */
export interface FeePreview {
  address?: DeliveryAddress
  goods_sale_price?: Amount
  goods_credit_px?: Amount
  order_sale_price?: Amount
  order_credit_px?: Amount
}

/** The `rows` and the `total` of its confirmation. */
export const feeAmounts = ({ goods_sale_price, goods_credit_px, order_sale_price, order_credit_px }: FeePreview) => ({
  rows: { 商品小计: `￥${figure(goods_sale_price)}`, 品宣手续费: `￥${figure(goods_credit_px)}` },
  total: `￥${figure(order_sale_price)}${numberOf(order_credit_px) > 0 ? `+￥${order_credit_px}品宣手续费` : ''}`,
})

/** What stands above the password that pays it. */
export const feePaymentLines = ({ order_sale_price, order_credit_px }: FeePreview) => [
  `支付金额：￥${figure(order_sale_price)}`,
  ...(numberOf(order_credit_px) > 0 ? [`支付品宣手续费：￥${order_credit_px}`] : []),
]
