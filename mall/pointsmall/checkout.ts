/*
 * Takes a purchase in the points shop from confirmation to payment, with a price in points and,
 * where there is one, in money. `purchaseRoute` checks and prices the request for both the
 * confirmation and the creation of an order. A new order is stored unpaid, and the payment routes
 * reach it through `orders.unpaid`. Each way of paying ends in `settle`, called directly for the
 * balance or handed on as a callback for payment from outside.
 */
import {
  amount,
  amountOf,
  byId,
  charge,
  chatAppOffer,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  forPayers,
  later,
  lotRows,
  lotsFor,
  now,
  partnerOffer,
  refuse,
  requires,
  shortage,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { goodsById, optionOf } from '../core/shop/index.ts'
import { freightOf, POINTS, priceText } from './goods.ts'
import { orders, purchaseOf, rowOf, Status, type PointsOrder, type Purchase } from './orders.ts'

/**
 * Reads only `total`, so it serves a purchase and a stored order alike; `moneyOf` does the same
 * for the money.
 */
const pointsOf = ({ total }: Purchase) => ({ credit: 'shop_credit', name: POINTS, cents: total.credit })
const moneyOf = ({ total }: Purchase) => ({ credit: 'credit2', name: '余额', cents: total.money })

/**
 * Shows which lots the points would come from. `msg` is empty when the member has enough of them.
 */
const consumptionOf = (purchase: Purchase, member: Member) => ({
  credit_info: {
    title: POINTS,
    wallets_list: lotRows(lotsFor(member, 'shop_credit', purchase.total.credit)),
    msg: shortage(member, [pointsOf(purchase)]) ?? '',
  },
  money_info: false,
})

/** The two routes of a confirmation name option and quantity differently. */
const purchaseRoute = (
  optionField: string,
  countField: string,
  handler: (purchase: Purchase, member: Member, fields: Fields) => Reply,
) =>
  requires(['id', optionField, countField], (fields: Fields, member: Member) => {
    const [item, count] = [goodsById(fields.id!), Number(fields[countField])]
    if (!item) return refuse('商品不存在或已下架')
    const option = optionOf(item, fields[optionField]!)
    // An option is demanded only where the item has some; other items go on with `undefined`.
    if (item.options.length && !option) return refuse('请选择商品规格')
    // Must come before the stock check, because a count that isn't a number would compare as not
    // too large. An empty field becomes 0 and is refused here, as is 1.5.
    if (!Number.isInteger(count) || count < 1) return refuse('购买数量错误')
    // The option's own stock counts before the item's total, and `??` lets a stock of 0 stand
    // instead of falling back.
    if (count > (option?.stock ?? item.total)) return refuse('商品库存不足')
    return handler(purchaseOf(item, option, count), member, fields)
  })

/** Takes the points, and the money unless it came from outside. The parcel leaves a minute later. */
function settle(order: PointsOrder, member: Member, money: 'balance' | 'outside') {
  // Points and money go into a single charge, and a refusal leaves the order unpaid so that it can
  // be tried again.
  const refusal = charge(member, [pointsOf(order), ...(money === 'balance' ? [moneyOf(order)] : [])], '兑换区购物')
  if (refusal) return refusal
  // Order and timer work on the same object, so the stored order itself moves on to paid and then
  // to shipped.
  Object.assign(order, { status: Status.paid, pay_time: now() })
  later(() => Object.assign(order, { status: Status.shipped, sendtime: now() }))
  return done()
}

/**
 * Only the money is asked for outside; the points never leave this shop.
 */
const outsidePayment = (order: PointsOrder, member: Member) => ({
  order,
  order_sn: order.order_sn,
  price: amount(order.total.money),
  // Runs when the outside payment is made, not when it is offered. The points are charged only
  // then, so it can still be refused if they have been spent meanwhile.
  settle: () => settle(order, member, 'outside'),
})

const members = forMembers({
  'creditshop.create.uni': purchaseRoute('optionid', 'total', (purchase, member) =>
    done({
      goods: {
        ...purchase.goods,
        goods_count_str: priceText(purchase.subtotal),
        real_pay_str: priceText(purchase.total),
      },
      address: defaultAddress(member) ?? false,
      ...consumptionOf(purchase, member),
    }),
  ),

  'creditshop.create.dispatch': requires(['goodsid', 'addressid'], ({ goodsid }) => {
    const item = goodsById(goodsid)
    return item ? done({ dispatch: amount(freightOf(item)) }) : refuse('商品不存在或已下架')
  }),

  'creditshop.create.order': purchaseRoute('optionsid', 'num', (purchase, member, { addressid }) => {
    const address = byId(member.addresses, addressid)
    if (!address) return refuse('收货地址不存在')
    // Creating the order charges nothing. The address is copied, so it stays as chosen, and
    // `needpay` is false for goods that cost points alone.
    const { id } = orders.add(member, { ...purchase, address: { ...address } })
    return done({ logid: id, needpay: purchase.total.money > 0 })
  }),

  'creditshop.create.unipay': orders.unpaid(
    (order, member) =>
      done({
        payinfo: {
          orderno: order.order_sn,
          money: amount(order.total.money),
          money_str: priceText(order.total),
          ...consumptionOf(order, member),
        },
        credit: { success: true, current: amountOf(member, 'credit2') },
        wechat: chatAppOffer(member, outsidePayment(order, member)),
        alipay: { success: false },
        shopz_pay: { success: true },
      }),
    'logid',
  ),

  'creditshop.detail.paycheck': orders.unpaid((order, member) => {
    // Looks at the points only, since the money may come from the balance or from outside.
    const reason = shortage(member, [pointsOf(order)])
    return reason ? refuse(reason) : done()
  }),

  'creditshop.create.credit_shop_send_to_shopz': orders.unpaid((order, member, _, session) =>
    done(partnerOffer(member, session, outsidePayment(order, member))),
  ),

  'creditshop.detail.orderstatus': orders.paid(() => done(), 'logid'),
  'creditshop.detail.pay_success': orders.paid((order) => done({ order: rowOf(order) }), 'logid'),
})

/**
 * Payment from the balance is registered through `forPayers`, apart from the routes that only need
 * a member.
 */
export default defineZone({
  routes: {
    ...members,
    ...forPayers({
      'creditshop.detail.lottery': orders.unpaid((order, member) => settle(order, member, 'balance'), 'logid'),
    }),
  },
  samples: {
    'pointsmall/order/confirm': 'goodsid=1002&optionid=0&total=2',
    'pointsmall/pay/pay': 'id=83005',
    'pointsmall/pay/success': 'id=83004',
  },
})
