/*
 * Turns the loaded detail of a shop order into what its page shows: buttons, goods lines, and
 * label-and-value rows for contact, amounts, invoice and times. The functions are independent of
 * each other and keep no state; each computes its part from the detail, or from the order within
 * it.
 */
import { figure, isFilled, numberOf, type Amount, type Id } from '@/app/values'
import type { InfoRow } from '@/components/InfoList/rows'
import { when, type OrderAction } from '@/families/orders/actions'
import type { LineView } from '@/families/orders/order'
import { paidText } from '@/families/shop/shopOrder'
import { mainCashier, shopActions } from '@/families/shopOrders/actions'
import { timesOf, unitPrice, type DetailedOrder, type LoadedDetail } from '@/families/shopOrders/detail'
import { lineWithGains } from '@/families/shopOrders/list'
import { buildUrl } from '@/runtime/url'

/**
 * Each builder gives a list that may be empty, and the sequence of the spreads is the sequence of
 * the buttons: an unpaid order gets 取消订单 before 支付订单.
 */
export function detailActions(
  { order, cancomment, canreturn }: LoadedDetail,
  popups: { invoice: () => void; unlock: (id: Id) => void },
): OrderAction[] {
  const actions = shopActions(order, { which: '当前', pay: mainCashier })
  return [
    ...when(order.invoice_img, { name: '查看发票', run: popups.invoice }),
    ...actions.discard(600),
    ...actions.pay(),
    ...actions.activateAndUnlock(() => popups.unlock(order.id)),
    ...actions.voucher(),
    ...actions.review(cancomment),
    ...actions.afterSalesInDetail(canreturn),
    ...actions.receive(),
  ]
}

export const goodsLines = ({ order, goods = [] }: LoadedDetail) =>
  goods.map((line): LineView => {
    const view = lineWithGains(line)
    const link = buildUrl('goods/goods', { id: line.goodsid ?? '', qutype: order.region_type ?? '' })
    // The spread comes first so that the values after it replace those of the list's view. The `!`
    // relies on lineWithGains setting tags, since spreading undefined into an array throws.
    return { ...view, tags: [order.region_text, ...view.tags!], price: unitPrice(line), whole: false, link }
  })

/**
 * Without a name the row's value is falsy, even where a mobile is known.
 */
export const contactRows = ({ carrier }: LoadedDetail): InfoRow[] => [
  ['联系人：', carrier?.carrier_realname && [carrier.carrier_realname, carrier.carrier_mobile].join(' ')],
]

/**
 * The sequence of the keys is that of the rows. Discount is derived from them, so a new entry here
 * is enough to type the field and to show it.
 */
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

/** How the order's amount comes about. The price of a package already holds its discounts. */
export function amountRows(order: DetailedOrder & Partial<Record<Discount, Amount>>): InfoRow[] {
  const isPackage = numberOf(order.ispackage) > 0
  // Fields that are not above zero get no row: a deductenough of '5.00' beside a couponprice of 0
  // leaves one row, which prints the raw value as -￥5.00.
  const granted = isPackage ? [] : (Object.keys(discounts) as Discount[]).filter((field) => numberOf(order[field]) > 0)
  return [
    [`商品小计${isPackage ? '（套餐总价）' : ''}`, `￥${figure(order.goodsprice)}`],
    ...granted.map((field): InfoRow => [discounts[field], { price: `-￥${order[field]}` }]),
    ['运费：', `￥${figure(order.dispatchprice)}`],
    ['订单金额', `￥${figure(order.price)}`],
    ['实付', { total: paidText(order) }],
  ]
}

/**
 * An order without an invoice gets no rows at all, rather than four labels without values.
 */
export const invoiceRows = ({ invoice_info: invoice }: LoadedDetail): InfoRow[] =>
  invoice
    ? [
        ['发票材质：', `${isFilled(invoice.entity) ? '纸质' : '电子'}发票`],
        ['发票类型：', isFilled(invoice.company) ? '单位' : '个人'],
        ['发票抬头：', invoice.title],
        ['纳税人识别号：', invoice.number],
      ]
    : []

export function timeRows(detail: LoadedDetail): InfoRow[] {
  // These three need the whole detail, while the other times are read from the order directly.
  const { paid, sent, completed } = timesOf(detail)
  return [
    ['订单编号：', detail.order.ordersn],
    ['创建时间：', detail.order.createtime],
    ['支付时间：', paid],
    ['激活时间：', detail.order.appreciate_time],
    ['发货时间：', sent],
    ['完成时间：', completed],
  ]
}
