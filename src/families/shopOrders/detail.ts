import {
  cents,
  isFilled,
  isOn,
  isSame,
  listOf,
  numberOf,
  yuan,
  type Amount,
  type Code,
  type Flag,
  type Id,
} from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import { buildUrl } from '@/runtime/url'
import type { ShippingAddress } from '../orders/order'
import { sellerRows, type SellerNotes } from '../orders/rows'
import { isGift, type OrderGoodsLine } from '../shop/orderLine'
import { hasStatus, OrderStatus, RefundState, type ShopOrder } from '../shop/shopOrder'
import { packageLink } from '../tracking/packages'
import { hasVoucher } from './actions'

/** The reply of `order.getdetail`. */
export interface OrderDetail {
  order?: DetailedOrder
  goods?: (OrderGoodsLine & VoucherNotes)[]
  address?: ShippingAddress
  statustr?: string
  isonlyverifygoods?: Flag
  cancomment?: Flag
  canreturn?: Flag
  /** Who comes for the goods. */
  carrier?: { carrier_realname?: string; carrier_mobile?: string }
  /** The store that was chosen when ordering; else any of `storeids` will do. */
  store?: { id?: Id; merchid?: Id; storename?: string }
  storeids?: string
  countstores?: Amount
  refund?: { status?: Code; reply?: string }
  /** The packages of a split shipment. */
  order_goods?: (Parcel & { orderid?: Id })[]
  invoice_info?: { entity?: Flag; company?: Flag; title?: string; number?: string; invoice_img?: string }
}

/** A reply that holds its order. */
export type LoadedDetail = OrderDetail & { order: DetailedOrder }

interface Parcel {
  /** 0: in one parcel. */
  sendtype?: Code
  expresscom?: string
  expresssn?: string
}

type TimeField = 'createtime' | 'paytime' | 'appreciate_time' | 'sendtime' | 'finishtime'
type GainField = keyof typeof gainUnits

export interface DetailedOrder
  extends ShopOrder, Parcel, SellerNotes, Partial<Record<TimeField, string> & Record<GainField, Amount>> {
  goodsprice?: Amount
  dispatchprice?: Amount
  ispackage?: Code
  merchid?: Id
  isverify?: Flag
  verifyendtime?: Amount
  remark?: string
  invoice_img?: string
}

type VoucherNotes = Partial<Record<'un_use_days' | 'verify_time' | 'verify_rule_desc' | 'other_desc', string>>

const isRefused = ({ order, refund }: LoadedDetail) => !!numberOf(order.refundid) && isSame(refund?.status, -1)

/** The order's status, or that of its after-sales application while there is one. */
export function statusText(detail: LoadedDetail) {
  const { order, statustr } = detail
  if (isRefused(detail)) return '卖家已拒绝'
  if (numberOf(order.refundstate) <= 0 || isSame(order.refundstate, RefundState.closed)) return statustr
  return `（申请售后中）${hasStatus(order, OrderStatus.paid) ? '退款' : '售后'}`
}

export const noteRows = (detail: LoadedDetail): InfoRow[] => [
  ['卖家拒绝理由：', isRefused(detail) && detail.refund?.reply],
  ...sellerRows(detail.order),
]

/** Whether a store takes the order's voucher. */
export const isVerifiedInStore = (order: DetailedOrder) => isOn(order.isverify)

/** What each `ParcelCard` shows: the one parcel once it is shipped, or the packages as soon as there are any. */
export function parcelsOf({ order, order_goods }: LoadedDetail) {
  const card = (parcel: Parcel, link: string) => ({
    courier: parcel.expresscom || '其他快递',
    number: parcel.expresssn,
    link,
  })
  const status = numberOf(order.status)
  if (!numberOf(order.sendtype))
    return status >= OrderStatus.shipped && order.expresssn
      ? [card(order, buildUrl('order/logistics', { id: order.id }))]
      : []
  if (status < OrderStatus.paid) return []
  return listOf(order_goods).map((one, i) => card(one, packageLink('order/logistics', one.orderid, one.sendtype, i)))
}

/** What one piece of a line costs; a gift has no price. A line without a quantity counts as one piece. */
export const unitPrice = (line: OrderGoodsLine) =>
  isGift(line) ? undefined : `￥${yuan(Math.round(cents(line.price) / (numberOf(line.total) || 1)))}`

const gainUnits = {
  give_red_point: '元红积分',
  give_f_point: '元F积分',
  give_green_credit: '元绿色积分',
  give_dividend_credit: '元分红值',
}

/** The lines that tell what the whole order gives after receipt. */
export function gainNotes(order: DetailedOrder) {
  const gains = (Object.keys(gainUnits) as GainField[])
    .filter((field) => numberOf(order[field]) > 0)
    .map((field) => `${order[field]}${gainUnits[field]}`)
  return gains.length ? ['确认收货后：', `预计可获得价值：${gains.join('、')}`] : []
}

/** When and how a voucher can be used; these notes come with the first goods line. */
export function voucherRows({ order, goods }: LoadedDetail): InfoRow[] {
  if (!hasVoucher(order)) return []
  const notes = goods?.[0]
  const end = numberOf(order.verifyendtime)
  return [
    ['不可用日期', notes?.un_use_days],
    // The Swedish format is YYYY-MM-DD HH:mm:ss.
    ['有效日期', end > 0 && new Date(end * 1000).toLocaleString('sv')],
    ['使用时间', notes?.verify_time],
    ['使用规则', notes?.verify_rule_desc],
    ['其他说明', notes?.other_desc],
  ]
}

/** The times that the order has reached; `false` for the others. */
export function timesOf({ order, isonlyverifygoods }: LoadedDetail) {
  const status = numberOf(order.status)
  const isPaid = status >= OrderStatus.paid
  const isSent = status >= OrderStatus.shipped || (isPaid && numberOf(order.sendtype) > 0)
  return {
    paid: isPaid && order.paytime,
    sent: isSent && !isFilled(isonlyverifygoods) && order.sendtime,
    completed: status === OrderStatus.completed && order.finishtime,
  }
}
