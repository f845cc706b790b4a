/*
 * Prepares an order of the settlement store for display, as a goods line and as rows about its
 * history. The rows depend on two independent facts: whether the order was given away, and which
 * disposal was chosen, by the codes shared with `useDisposal`. What the order has gained is added
 * regardless of either.
 */
import { MobelSet } from '@/app/format'
import { handoverKey } from '@/app/handover'
import { figure, isOn, isSame, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import type { LineView } from '@/families/orders/order'
import { above0 } from '@/families/records/lines'
import { DisposeType } from './useDisposal'

interface GiftSide {
  mobile?: string
  date_time?: string
}

/** An order in the settlement store, which waits for the member to say what becomes of it. */
export interface SettlementOrder extends Partial<
  Record<'is_give_order' | `is_show_${'appreciate' | 'give' | 'delivery' | 'change'}`, Flag>
> {
  id: Id
  order_sn?: string
  goods?: { thumb?: string; title?: string; goods_num?: Amount }
  buy_price?: Amount
  dec_user?: GiftSide
  inc_user?: GiftSide
  give_credit_gx_num_change?: Amount
  give_expense_credit_num?: Amount
  dispose_type?: Code
  dispose_time?: string
  create_time?: string
  /** Seconds until it is shipped without the member's word. */
  left_delivery_time?: Amount
}

/** The row whose 转赠 was tapped last. */
export const JiaoShouGiftOrder = handoverKey<SettlementOrder>('JiaoShouGiftOrder')

/**
 * The tag holds `false` unless the order was a gift, and a missing or zero count becomes 1.
 */
export const settlementLine = ({ goods, is_give_order, buy_price }: SettlementOrder): LineView => ({
  thumb: goods?.thumb,
  title: goods?.title,
  tags: [isOn(is_give_order) && '转赠'],
  times: 'x',
  total: goods?.goods_num || 1,
  price: `￥${figure(buy_price)}`,
})

export function settlementRows(order: SettlementOrder): InfoRow[] {
  // Needs both the gift flag and the party's data; otherwise it adds no rows at all, unlike the
  // rows below, which stay in the list with an empty value.
  const side = (word: string, party?: GiftSide): InfoRow[] =>
    isOn(order.is_give_order) && party
      ? [
          [`${word}方：`, MobelSet(party.mobile, true)],
          [`${word}时间：`, party.date_time],
        ]
      : []
  // An order has one `dispose_type`, so at most one of the two time rows is filled. Without a
  // `dispose_time`, the creation time stands in for it.
  const disposedAs = (type: number) => isSame(order.dispose_type, type) && (order.dispose_time || order.create_time)
  // An amount of 5 reads 获得5个品宣贡献值; zero gives no text.
  const gained = (amount: Amount, what: string) => above0(amount) && `获得${amount}个${what}`
  return [
    ...side('转赠', order.dec_user),
    ...side('接收', order.inc_user),
    ['', gained(order.give_credit_gx_num_change, '品宣贡献值')],
    ['兑换时间：', disposedAs(DisposeType.exchange)],
    ['激活时间：', disposedAs(DisposeType.activate)],
    ['', gained(order.give_expense_credit_num, '消费积分交收补贴！')],
  ]
}
