/*
 * Lists a member's orders, shows one in detail and moves it through its states. Reading goes
 * through orderRow, which turns the stored order into the fields of the screens. Changes go
 * through change, which finds the order, checks its state and only then acts. Deleting just sets
 * userdeleted, which hides the order from the list and the detail but keeps the record.
 */
import {
  cents,
  defineZone,
  done,
  forMembers,
  hasRefund,
  move,
  now,
  page,
  picture,
  refundFields,
  refuse,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { byShop, cancel, canActivate, canUnlock, ordersOf, stores, type Order } from '../core/shop/index.ts'

/**
 * The keys are the values of status; refund and activation are told apart elsewhere.
 */
const names = { '-1': '已关闭', 0: '待付款', 1: '待发货', 2: '待收货', 3: '已完成' }

/**
 * The first match wins: hui_shop_type gives 3 even if e_special is set. The rest give 1 or 0 by
 * the first line's region_type.
 */
function zoneCode({ hui_shop_type, e_special, lines }: Order) {
  if (hui_shop_type !== undefined) return 3
  return e_special ? 2 : Number(!!lines[0]!.region_type)
}

/** An order as the list and the detail read it. */
function orderRow(order: Order) {
  // Fields taken out here don't reach the reply by way of more; those needed are put back in
  // another form.
  const { lines, refund: _, reviewed, deducted, parcels, status, ...more } = order
  const waits = order.isverify && status === 1
  // Later fields replace earlier ones of the same name, so the first parcel, spread last, has the
  // final say. A refund can be asked for in states 1 and 2 unless its status is 1. verifyendtime
  // is 90 days after the order was made, in seconds.
  return {
    ...more,
    ...deducted,
    status,
    statusstr: waits ? '待使用' : names[status],
    is_e_shop: zoneCode(order),
    region_type: lines[0]!.region_type,
    region_text: lines[0]!.region_text,
    goods: byShop(lines).map(({ shop, list }) => ({ shopname: shop.merchname, goods: list })),
    goods_num: lines.reduce((sum, { total }) => sum + total, 0),
    pay_credit2: '0.00',
    ispackage: 0,
    ...refundFields(order),
    canrefund: status > 0 && status < 3 && order.refund?.status !== 1 ? 1 : 0,
    iscycelbuy: 0,
    iscomment: reviewed ? 1 : 0,
    is_appreciate: canActivate(order) ? 1 : 0,
    is_unlock: canUnlock(order) ? 1 : 0,
    canverify: order.isverify,
    isonlyverifygoods: order.isverify,
    verifygoods_id: order.isverify ? order.id : 0,
    dispatchtype: 0,
    verifyendtime: order.isverify ? Math.floor(Date.parse(order.createtime) / 1000) + 90 * 86_400 : 0,
    sendtype: parcels.length > 1 ? 1 : 0,
    invoice_img: invoiceOf(order)?.invoice_img,
    ...parcels[0],
  }
}

/** The buyer's wish, as the checkout writes it: [电子] 林晓禾 （个人）. */
function invoiceOf({ invoicename, status }: Order) {
  // Text that doesn't fit the pattern leaves all parts undefined, so the next line returns
  // nothing.
  const [, material, title, holder] = /^\[(.+)\] (.+) （(.+)）$/.exec(invoicename) ?? []
  if (!title || status < 1) return
  // A holder other than 个人 counts as a company, and what follows its colon and space is the
  // number: 企业: 123 gives 123.
  return {
    entity: material === '纸质' ? 1 : 0,
    company: holder === '个人' ? 0 : 1,
    title,
    number: holder!.split(': ')[1] ?? '',
    invoice_img: picture('receipt', 'wide'),
  }
}

/** What the member can do to an order in these states. */
const change =
  (from: Order['status'][], otherwise: string, act: (order: Order, member: Member) => void) =>
  ({ id }: Fields, member: Member): Reply => {
    const order = ordersOf(member).find((one) => one.id === Number(id))
    // An unknown id and a wrong state get the same message.
    if (!order || !from.includes(order.status)) return refuse(otherwise)
    act(order, member)
    return done()
  }

const routes = forMembers({
  'order.get_list': ({ status, is_e_shop, ...fields }, member) => {
    // Status 6 and 4 aren't real states but ask for orders to activate and orders with a refund.
    // The text 0 is not empty, so it still selects unpaid orders, while an empty status lets all
    // through.
    const rows = ordersOf(member).filter((order) => {
      if (order.userdeleted) return false
      if (is_e_shop === '2' && !order.lines[0]!.region_type) return false
      if (is_e_shop === '4' && order.hui_shop_type === undefined) return false
      if (status === '6') return canActivate(order)
      return status === '4' ? hasRefund(order) : !status || order.status === Number(status)
    })
    // Paging comes first, so orderRow runs only for the rows that are sent.
    const { total, list } = page(rows, fields, 10)
    return done({ total, cancomment: 1, list: list.map(orderRow) })
  },

  'order.getdetail': ({ id }, member) => {
    const order = ordersOf(member).find((one) => one.id === Number(id) && !one.userdeleted)
    if (!order) return refuse('订单不存在或已删除')
    // statusstr is taken out because this reply gives it as statustr, and goods because here they
    // are plain lines, not grouped by shop.
    const { goods: _, statusstr, ...row } = orderRow(order)
    const open = order.isverify ? stores.filter(({ merchid }) => merchid === order.merchid) : []
    return done({
      order: row,
      goods: order.lines.map((line) => ({
        ...line,
        ...(order.isverify && {
          un_use_days: '国庆节、春节假期',
          verify_time: '09:30-21:30',
          verify_rule_desc: '请至少提前一天致电门店预约',
          other_desc: '兑换时请出示核销码',
        }),
      })),
      address: order.address,
      statustr: statusstr,
      isonlyverifygoods: order.isverify,
      cancomment: 1,
      canreturn: 0,
      carrier: order.carrier,
      store: order.store,
      storeids: open.map((store) => store.id).join(','),
      countstores: open.length,
      refund: order.refund,
      invoice_info: invoiceOf(order),
      order_goods:
        order.parcels.length > 1
          ? order.parcels.map((parcel, n) => ({ ...parcel, orderid: order.id, sendtype: n + 1 }))
          : [],
    })
  },

  'order.op.delete': change([-1, 3], '进行中的订单不能删除', (order) => (order.userdeleted = true)),
  'order.op.cancel': change([0], '该订单已不能取消', cancel),
  'order.op.finish': change([2], '该订单尚未发货', (order, member) => {
    // Leaving state 2 makes a second request fail in change, so the credits are given once.
    Object.assign(order, { status: 3, finishtime: now() })
    for (const credit of ['credit1', 'fuel'] as const) {
      // Adds up in cents, with a missing credit as 0: lines of 1.20 and 0.30 give 150. A sum of 0
      // makes no entry.
      const gained = order.lines.reduce((sum, line) => sum + cents(line[credit] ?? '0'), 0)
      if (gained) move(member, credit, gained, `购物赠送，订单${order.ordersn}`)
    }
  }),
})

export default defineZone({ routes })
