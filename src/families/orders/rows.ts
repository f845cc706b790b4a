/*
 * Turns what an order holds into pairs of label and text for an info list.
 */
import type { InfoRow } from '@/components/InfoList/rows'
import type { ShippingAddress } from './order'

export type SellerNotes = Partial<Record<'remarkclose' | 'remarksaler' | 'remarksend', string>>

/**
 * A note that the order lacks still gives its row, with an undefined text; nothing is filtered
 * here.
 */
export const sellerRows = (order: SellerNotes): InfoRow[] => [
  ['卖家关闭原因：', order.remarkclose],
  ['卖家备注：', order.remarksaler],
  ['取消发货原因：', order.remarksend],
]

/** The address as two labelled rows, without its district. */
export const addressRows = ({ realname, mobile, province, city, address }: ShippingAddress): InfoRow[] => [
  ['收货人：', [realname, mobile].join(' ')],
  ['收货地址：', [province, city, address].join('')],
]
