/*
 * Turns goods into an unpaid order, quotes it in each kind of asset and takes the payment. The
 * preview and the creation read their goods through the same check, and the quote and the payment
 * use the same split of the price, so each pair agrees. An order is created unpaid, moves to
 * status 1 when it is charged, and gets its parcel and status 2 in a deferred step.
 */
import {
  amount,
  amountOf,
  byId,
  cents,
  charge,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  forPayers,
  later,
  lotRows,
  lotsFor,
  now,
  parcelFor,
  refuse,
  requires,
  shortage,
  type Cost,
  type Fields,
  type Member,
} from '../core/index.ts'
import { removeSelectedFshopLines, selectedFshopLines } from './cart.ts'
import { fshopLine } from './goods.ts'
import { fshopOrders, totalsOf, unpaidOrder, type FshopOrder } from './orders.ts'

/** The goods that a request names, or else the selected lines of the cart; a text where they can't be ordered. */
function linesOf({ id, optionid, goods_num }: Fields, member: Member) {
  // An id means that one item is bought directly and the cart is ignored. The line may be
  // undefined when the goods or option aren't found, which the loop below turns into a refusal.
  const lines = id ? [fshopLine(Number(id), Number(optionid), Number(goods_num))] : selectedFshopLines(member)
  if (!lines.length) return '请选择结算商品'
  for (const line of lines) {
    // A missing goods_num arrives as NaN. It must be caught before the stock test, since NaN >
    // stock is false and would pass.
    if (!line || !(line.total > 0)) return '商品不存在或已下架'
    if (line.total > line.stock) return `${line.title}库存不足`
  }
  // Nothing is dropped here, as the loop has already returned for a missing line; the filter
  // narrows the type.
  return lines.filter((line) => !!line)
}

/**
 * The keys are both the asset names and the values that the payment route accepts as type. The
 * block is the field under which get_pay returns that offer.
 */
const kinds = {
  credit2: { block: 'balance_info', name: '余额' },
  credit_xfj: { block: 'credit_xfj_info', name: '消费券' },
  e_credit: { block: 'e_credit_info', name: 'E仓单' },
  credit1: { block: 'credit1_info', name: 'T仓单' },
  fuel: { block: 'fuel_info', name: '燃料' },
}
type Kind = keyof typeof kinds

/** Receipts pay four fifths of a price, and the balance the rest. Any other asset pays all of it. */
function priceIn(credit: Kind, order: FshopOrder) {
  const { name } = kinds[credit]
  const price = cents(order.price)
  if (credit !== 'e_credit' && credit !== 'credit1')
    return {
      costs: [{ credit, name, cents: price }],
      text: credit === 'credit2' ? `￥${order.price}` : order.price + name,
    }
  // The receipt part is the price minus this rounded fifth, so the two add up exactly: 10.03 is
  // 1003 cents, split into 201 of balance and 802 of receipts.
  const money = Math.round(price / 5)
  // The receipts have to stay first, because offerOf picks the lots for the first cost.
  const costs: Cost[] = [
    { credit, name, cents: price - money },
    { credit: 'credit2', name: '余额', cents: money },
  ]
  const parts = { money_value: amount(money), deduct_value: amount(price - money), deduct_credit_activate: '0.00' }
  return { costs, parts, text: `￥${parts.money_value}+价值${parts.deduct_value}${name}` }
}

function offerOf(credit: Kind, order: FshopOrder, member: Member) {
  const { costs, parts, text } = priceIn(credit, order)
  // The shortage text, if there is one, takes the place of the price in pay_str and makes success
  // false, so an asset that can't pay is still listed with its reason.
  const reason = shortage(member, costs)
  return {
    type: credit,
    success: !reason,
    balance: amountOf(member, credit),
    pay_str: reason ?? text,
    ...(parts && { ...parts, wallet_info: lotRows(lotsFor(member, credit, costs[0]!.cents)) }),
  }
}

export default defineZone({
  routes: {
    ...forMembers({
      'f_shop.order.create_detail': (fields, member) => {
        const lines = linesOf(fields, member)
        if (typeof lines === 'string') return refuse(lines)
        const { price, ...gifts } = totalsOf(lines)
        return done({
          goods: lines.map((line) => ({ ...line, goods_num: line.total })),
          address: defaultAddress(member) ?? false,
          goods_sale_price: price,
          order_sale_price: price,
          ...gifts,
        })
      },

      'f_shop.order.create': requires(['address_id'], (fields, member) => {
        // The lines must be built before the cart is cleared, as they may come from it.
        const lines = linesOf(fields, member)
        const address = byId(member.addresses, fields.address_id)
        if (typeof lines === 'string') return refuse(lines)
        if (!address) return refuse('收货地址不存在，请重新选择')
        // Runs after both checks, so a refused order leaves the cart untouched. A direct purchase
        // by id leaves it alone too.
        if (!fields.id) removeSelectedFshopLines(member)
        return done({ order_id: fshopOrders.add(member, unpaidOrder(lines, address, fields.remark)).id })
      }),

      'f_shop.order.get_pay': fshopOrders.unpaid((order, member) => {
        const offers = Object.entries(kinds).map(([credit, { block }]) => [
          block,
          offerOf(credit as Kind, order, member),
        ])
        return done({ order_sn: order.order_sn, price: order.price, ...Object.fromEntries(offers) })
      }),

      'f_shop.order.pay_success': fshopOrders.paid(({ order_sn, price, pay_str, address }) =>
        done({ order_sn, price, pay_str, address }),
      ),
    }),

    ...forPayers(
      {
        'f_shop.order.pay': fshopOrders.unpaid((order, member, { type = '' }) => {
          // Tests own keys, so an inherited name such as toString is refused; the casts to Kind
          // below rely on this.
          if (!Object.hasOwn(kinds, type)) return refuse('不支持该支付方式')
          const { costs, text } = priceIn(type as Kind, order)
          // A result means the charge was refused, and the order must then stay unpaid. Only after
          // this does its status change.
          const refusal = charge(member, costs, `F商城购物，订单${order.order_sn}`)
          if (refusal) return refusal
          const pay_type_name = `${kinds[type as Kind].name}支付`
          Object.assign(order, { status: 1, pay_str: text, pay_type_name, pay_time: now() })
          const { expresscom: express_name, expresssn: express_sn } = parcelFor(order.id)
          // The parcel is worked out at once, but the order shows it only when this deferred step
          // runs; until then it stays at status 1.
          later(() => Object.assign(order, { status: 2, parcels: [{ express_name, express_sn }] }))
          return done()
        }),
      },
      'pay_pass',
    ),
  },
  samples: {
    'fshop/order/confirm': 'goodsid=1002&optionid=0&total=2',
    'fshop/pay/index': 'id=50007',
    'fshop/pay/success': 'id=50006',
  },
})
