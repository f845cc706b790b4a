/*
 * Works out which ways of paying the cashier offers for an order, takes the money or assets, and
 * moves the order on. `deductsFrom` runs for the offer and again at payment, so a request's fields
 * choose a deduction but never set its amount. Payments from the balance, in an asset or from
 * outside all end in `settle`, which marks the order paid and schedules its shipping. The order
 * object is changed in place; sums are worked out in cents and stored on it as text.
 */
import { hasRefund } from '../afterSales.ts'
import { amountOf, balanceOf, lotRows, lotsFor, move, take } from '../assets.ts'
import { later, now } from '../clock.ts'
import type { Member } from '../members.ts'
import { amount, cents } from '../money.ts'
import { chatAppOffer } from '../purchases.ts'
import { parcelFor } from '../tracking.ts'
import { goodsById } from './catalogue.ts'
import { deductsOf } from './offers.ts'
import type { Deduction, Order } from './orders.ts'

/** Assets that pay for whole orders, and the regions of the E-purchase zone whose goods cost them. */
const assets = {
  e_credit: { paytype: 111, name: 'E仓单', region: '2' },
  expense_credit: { paytype: 122, name: '消费积分', region: '3' },
  credit_xfj: { paytype: 133, name: '消费券', region: '' },
  credit1: { paytype: 144, name: 'T仓单', region: '4' },
  fuel: { paytype: 155, name: '燃料', region: '5' },
}
type Asset = keyof typeof assets

export const assetThatPaid = ({ paytype }: Order) =>
  Object.entries(assets).find(([, asset]) => asset.paytype === paytype)?.[0]

/** These shops have their money collected by a partner, whose page a code leads to. */
const withPartner = (merchid: number) => merchid % 2 === 0

/** What assets may take off a payment from the balance, in cents. */
function deductsFrom({ lines, price }: Order, member: Member) {
  // The pack share is a twentieth of the whole order, while the other sums grow line by line:
  // 69.90 gives 6990 / 20 = 349.5, rounded to 350 cents.
  const sums = { pack_credit: Math.round(cents(price) / 20), credit1: 0, e_credit: 0, expense_credit: 0, fuel: 0 }
  for (const { goodsid, price } of lines) {
    const deducts = deductsOf(goodsById(goodsid)!, cents(price))
    for (const credit of Object.keys(deducts) as (keyof typeof deducts)[]) sums[credit] += deducts[credit]
  }
  // A deduction is all or nothing: without lots for the full sum it becomes 0, not a smaller
  // amount.
  const covered = (credit: keyof typeof sums) => (lotsFor(member, credit, sums[credit]).length ? sums[credit] : 0)
  return {
    pack_deduct: { credit: 'pack_credit', flag: 'user_pack_credit', cents: covered('pack_credit') },
    credit1_deduct: { credit: 'credit1', flag: 'user_credit1', cents: covered('credit1') },
    e_credit_deduct: { credit: 'e_credit', flag: 'user_e_credit', cents: covered('e_credit') },
    expense_credit_deduct: {
      credit: 'expense_credit',
      flag: 'user_expense_credit',
      cents: covered('expense_credit'),
    },
    fuel_deduct: { credit: 'fuel', flag: 'user_fuel', cents: covered('fuel') },
  }
}

/** An order as the chat app and the payment partner collect it. */
export const outsidePayment = (order: Order) => ({
  order,
  order_sn: order.ordersn,
  price: order.price,
  settle: () => settle(order, 21),
})

/** What the cashier offers for an order. */
export function offersFor(order: Order, member: Member) {
  const { ordersn, price, merchid, lines } = order
  const deducts = Object.entries(deductsFrom(order, member))
  // The first line's region decides for the whole order; no region and region 1 both count as
  // plain.
  const region = lines[0]!.region_type
  const isPlain = !region || region === '1'
  // Region 0 is a real value of `hui_shop_type`, so the test is against undefined and not for
  // truthiness.
  const inZone = order.e_special || order.hui_shop_type !== undefined
  const plainAssets = inZone ? ['e_credit', 'expense_credit', 'credit_xfj'] : ['credit_xfj', 'credit1']
  const blocks = Object.entries(assets).map(([credit, asset]) => {
    const lots = lotsFor(member, credit, cents(price))
    // `success` tells whether this kind of order takes the asset at all; whether the member holds
    // enough shows in the hint and the wallet list.
    const offer = {
      success: isPlain ? plainAssets.includes(credit) : asset.region === region,
      current: amountOf(member, credit),
      hint_msg: lots.length ? `${asset.name}兑换后立即扣除，订单取消时原路退回。` : `您的${asset.name}不足`,
      wallets_list: lotRows(lots),
    }
    return [credit, offer]
  })
  // For a plain order outside the zones, the parity of `merchid` picks either the chat app or the
  // partner; inside a zone the chat app is offered whatever the shop.
  return {
    payinfo: {
      ordersn,
      money: price,
      ...Object.fromEntries(deducts.map(([name, { cents }]) => [`${name}s`, amount(cents)])),
      ...Object.fromEntries(
        deducts.map(([name, { credit, cents }]) => [`${name}_wallets`, lotRows(lotsFor(member, credit, cents))]),
      ),
    },
    credit: { success: isPlain, current: amountOf(member, 'credit2') },
    wechat: { ...chatAppOffer(member, outsidePayment(order)), success: isPlain && (inZone || !withPartner(merchid)) },
    shopz_pay: { success: isPlain && withPartner(merchid) },
    ...Object.fromEntries(blocks),
  }
}

/** Takes what an order costs from its buyer, once; returns why that can't be. */
export function pay(order: Order, member: Member, type: string, fields: Record<string, string>) {
  const remark = `商城购物，订单${order.ordersn}`
  const deducts = Object.entries(deductsFrom(order, member)).filter(([, { flag }]) => fields[flag] === '1')
  if (type === 'credit') {
    if (deducts.length > 1) return '只能使用一种抵扣'
    // A pack deduction on 69.90 leaves 6990 - 350 = 6640 cents. The floor of 0 matters because a
    // negative rest would turn the withdrawal below into a credit.
    const left = Math.max(
      0,
      deducts.reduce((sum, [, { cents }]) => sum - cents, cents(order.price)),
    )
    // This check has to precede the loop, so that a refused payment has taken no asset yet.
    if (left > balanceOf(member, 'credit2')) return '余额不足，请充值后再支付'
    for (const [name, deduct] of deducts) {
      take(member, deduct.credit, lotsFor(member, deduct.credit, deduct.cents), remark)
      order.deducted[name as Deduction] = amount(deduct.cents)
    }
    if (left) move(member, 'credit2', -left, remark)
    // From here on the price is what the balance paid; the part that an asset covered is kept in
    // `deducted`.
    order.price = amount(left)
    settle(order, 1)
  } else {
    if (deducts.length) return '仅余额支付可使用抵扣'
    const asset = assets[type as Asset]
    const lots = asset ? lotsFor(member, type, cents(order.price)) : []
    // A type that `assets` lacks has no lots either, so it returns here, before `asset.paytype` is
    // read.
    if (!lots.length) return `您的${asset?.name ?? '资产'}不足`
    order.pay_e_credit = amount(take(member, type, lots, remark))
    settle(order, asset.paytype)
  }
}

/** The order has its money, and the shop packs the goods: from the balance (1), in an asset, or by the chat app (21). */
export function settle(order: Order, paytype: number) {
  Object.assign(order, { status: 1, paytype, paytime: now(), fromStock: true })
  later(() => {
    // The order may have changed since the payment: a cancelled or refunded one must not ship, and
    // one collected at a store has no parcel.
    if (order.status !== 1 || order.isverify || hasRefund(order)) return
    Object.assign(order, { status: 2, sendtime: now(), parcels: [parcelFor(order.id)] })
  })
}

/** Gives back what an order took. */
export function cancel(order: Order, member: Member) {
  // Leaving status 1 also stops a shipment that `settle` has scheduled but not yet carried out.
  order.status = -1
  const deducted = cents(order.deductcredit2)
  if (deducted) move(member, 'credit2', deducted, `订单${order.ordersn}取消，余额退回`)
}
