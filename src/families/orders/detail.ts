import type { DeliveryAddress } from '@/app/store'
import { cents, figure, isSame, numberOf, yuan, type Amount, type Flag } from '@/app/values'
import type { OrderGoodsLine } from '../shop/orderLine'
import { paidText, type ShopOrder } from '../shop/shopOrder'

/** An order with all that its own screen tells: the reply of `order.getdetail`. */
export interface OrderDetail {
  order: DetailedOrder
  goods?: (OrderGoodsLine & VoucherNotes)[]
  address?: Partial<DeliveryAddress>
  statustr?: string
  isonlyverifygoods?: Flag
  cancomment?: Flag
  canreturn?: Flag
  /** Who comes for the goods. */
  carrier?: { carrier_realname?: string; carrier_mobile?: string }
  /** The store that was chosen when ordering; else any of `storeids` will do. */
  store?: { id?: Amount; merchid?: Amount; storename?: string }
  storeids?: string
  countstores?: Amount
  refund?: { status?: Amount; reply?: string }
  /** The parcels of an order that is sent in several. */
  order_goods?: Parcel[]
  invoice_info?: { entity?: Flag; company?: Flag; title?: string; number?: string; invoice_img?: string }
}

export interface Parcel {
  orderid?: Amount
  /** 0: in one parcel. */
  sendtype?: Amount
  expresscom?: string
  expresssn?: string
}

interface DetailedOrder extends ShopOrder, Parcel, Partial<Record<Discount | 'goodsprice' | 'dispatchprice', Amount>> {
  ispackage?: Amount
  merchid?: Amount
  isverify?: Amount
  verifyendtime?: Amount
  remark?: string
  remarkclose?: string
  remarksaler?: string
  remarksend?: string
  createtime?: string
  paytime?: string
  appreciate_time?: string
  sendtime?: string
  finishtime?: string
  invoice_img?: string
  give_red_point?: Amount
  give_f_point?: Amount
  give_green_credit?: Amount
  give_dividend_credit?: Amount
}

interface VoucherNotes {
  un_use_days?: string
  verify_time?: string
  verify_rule_desc?: string
  other_desc?: string
}

/** A label and its text. Rows without a text are left out. */
export type Row = [label: string, text: string | false | undefined]

const isAbove = (amount: Amount, limit = 0) => numberOf(amount) > limit

/** How the order stands, and why the seller refused to take it back. */
export function standing({ statustr = '', order, refund }: OrderDetail) {
  if (numberOf(order.refundid) && isSame(refund?.status, -1)) return { text: '卖家已拒绝', refusal: refund!.reply }
  if (!isAbove(order.refundstate) || isSame(order.refundstate, 3)) return { text: statustr }
  return { text: `（申请售后中）${isSame(order.status, 1) ? '退款' : '售后'}` }
}

export const wordsOfSeller = ({ order }: OrderDetail, refusal?: string): Row[] => [
  ['卖家拒绝理由：', refusal],
  ['卖家关闭原因：', order.remarkclose],
  ['卖家备注：', order.remarksaler],
  ['取消发货原因：', order.remarksend],
]

export const addressRows = ({ realname, mobile, province, city, address }: Partial<DeliveryAddress>): Row[] => [
  ['收货人：', [realname, mobile].join(' ')],
  ['收货地址：', [province, city, address].join('')],
]

export const contactRows = ({ carrier }: OrderDetail): Row[] => [
  ['联系人：', carrier?.carrier_realname && [carrier.carrier_realname, carrier.carrier_mobile].join(' ')],
]

/** What one piece of a line costs; some lines come without a number of pieces. */
export const unitPrice = ({ price, total }: OrderGoodsLine) => yuan(Math.round(cents(price) / (numberOf(total) || 1)))

/** What the whole order gives once it has arrived. */
export function orderGains({ order }: OrderDetail) {
  const gains: [Amount, string][] = [
    [order.give_red_point, '元红积分'],
    [order.give_f_point, '元F积分'],
    [order.give_green_credit, '元绿色积分'],
    [order.give_dividend_credit, '元分红值'],
  ]
  return gains.filter(([amount]) => isAbove(amount)).map((gain) => gain.join(''))
}

const discounts = {
  deductenough: '满额立减：',
  couponprice: '优惠券优惠：',
  buyagainprice: '复购优惠：',
  discountprice: '会员优惠：',
  isdiscountprice: '促销优惠：',
  deductprice: '积分折扣：',
  deductcredit2: '余额折扣：',
  pack_deduct: '红包抵扣：',
  credit1_deduct: 'T仓单抵扣：',
  e_credit_deduct: 'E仓单抵扣：',
  expense_credit_deduct: '消费积分抵扣：',
  fuel_deduct: '燃料抵扣：',
  seckilldiscountprice: '秒杀优惠：',
}
type Discount = keyof typeof discounts

/** What the order is made up of, in money. The price of a package already holds its discounts. */
export function amountRows({ order }: OrderDetail): Row[] {
  const isPackage = isAbove(order.ispackage)
  const off = Object.entries(discounts) as [Discount, string][]
  return [
    [`商品小计${isPackage ? '（套餐总价）' : ''}`, `￥${figure(order.goodsprice)}`],
    ...off.map(([name, label]): Row => [label, !isPackage && isAbove(order[name]) && `-￥${order[name]}`]),
    ['运费：', `￥${figure(order.dispatchprice)}`],
    ['订单金额', `￥${figure(order.price)}`],
    ['实付', paidText(order)],
  ]
}

/** When and how a voucher can be used; these notes come with the first goods. */
export function voucherRows({ order, goods }: OrderDetail): Row[] {
  if (!order.canverify || [-1, 0].includes(numberOf(order.status))) return []
  const notes = goods?.[0]
  const until = isAbove(order.verifyendtime) && new Date(numberOf(order.verifyendtime) * 1000).toLocaleString('sv')
  return [
    ['不可用日期', notes?.un_use_days],
    ['有效日期', until],
    ['使用时间', notes?.verify_time],
    ['使用规则', notes?.verify_rule_desc],
    ['其他说明', notes?.other_desc],
  ]
}

export const invoiceRows = ({ invoice_info: invoice }: OrderDetail): Row[] =>
  invoice
    ? [
        ['发票材质：', `${invoice.entity ? '纸质' : '电子'}发票`],
        ['发票类型：', invoice.company ? '单位' : '个人'],
        ['发票抬头：', invoice.title],
        ['纳税人识别号：', invoice.number],
      ]
    : []

export function timeRows({ order, isonlyverifygoods }: OrderDetail): Row[] {
  const step = numberOf(order.status)
  const isSent = !isonlyverifygoods && (step >= 2 || (step >= 1 && isAbove(order.sendtype)))
  return [
    ['订单编号：', order.ordersn],
    ['创建时间：', order.createtime],
    ['支付时间：', step > 0 && order.paytime],
    ['激活时间：', order.appreciate_time],
    ['发货时间：', isSent && order.sendtime],
    ['完成时间：', step === 3 && order.finishtime],
  ]
}
