/*
 * Sells through two shops that share their goods checks and differ in how they are paid. A
 * contribution order is created unpaid, then paid at the cashier with an asset or through the chat
 * app, and both ways end in the same settlement, which books the gifts and starts the shipping. An
 * exchange creates its order only after the vouchers were charged, and then puts the goods into
 * the prize store. Wrappers check goods, number and address, so the handlers inside receive a
 * finished purchase with its total price.
 */
import {
  amount,
  amountOf,
  byId,
  cents,
  charge,
  chatAppOffer,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  forPayers,
  move,
  now,
  page,
  refuse,
  requires,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { goods, searchGoods, type Goods } from '../core/shop/index.ts'
import {
  assetNames,
  giftFields,
  giftsFor,
  groupOrders,
  paidWith,
  shipSoon,
  Stage,
  storePrize,
  type GroupOrder,
} from './orders.ts'

// The contribution shop sells for money and gives contribution value; the exchange shop takes vouchers.

const contributionGoods = goods.filter(({ id }) => id % 3 === 1)
/**
 * The remainders 1 and 2 keep the two shops apart: no goods are in both.
 */
const exchangeGoods = goods.filter(({ id, minprice }) => id % 3 === 2 && Number(minprice) < 200)

/** Every fifth goods can be had three times at most, and a few no more. */
const limitOf = ({ id }: Goods) => (id % 5 === 0 ? 3 : id % 23 === 0 ? -1 : 0)
/**
 * Goods 1010 have an even id and take `delivery_coupon`. The price text and the charge both ask
 * here, so they name the same asset.
 */
const voucherOf = ({ id }: Goods) => (id % 2 ? 'coupon' : 'delivery_coupon')
const inVouchers = (item: Goods, price: number) => `${amount(price)}${assetNames[voucherOf(item)]}`

const card = ({ id, thumb, title, subtitle, minprice, productprice }: Goods) => ({
  id,
  thumb,
  title,
  subtitle,
  start_price: minprice,
  product_price: productprice || minprice,
})
const exchangeCard = (item: Goods) => ({ ...card(item), pay_str: inVouchers(item, cents(item.minprice)) })

const listRoute = (shop: Goods[], row: (item: Goods) => object) =>
  requires(['page'], (fields) => done(page(searchGoods(shop, fields).map(row), fields)))

/**
 * `more` adds the fields of one shop. The picture comes last because the exchange card brings a
 * `thumb` of its own, which would replace it.
 */
const detailRoute = (shop: Goods[], more: (item: Goods) => object) =>
  requires(['id'], ({ id }) => {
    const item = byId(shop, id)
    if (!item) return refuse('商品不存在或已下架')
    const common = { ...card(item), max_buy: limitOf(item), minbuy: 1, unit: item.unit, detail: item.content }
    return done({ detail: { ...common, ...more(item), thumb: item.thumbs[0] } })
  })

/**
 * `price` is in cents and for all pieces together, not for one.
 */
interface Purchase {
  goods: Goods
  num: number
  price: number
}

const purchaseRoute = (shop: Goods[], handler: (purchase: Purchase, member: Member, fields: Fields) => Reply) =>
  requires(['id', 'goods_num'], (fields, member: Member) => {
    // An empty number becomes 0 and a text becomes NaN; the check for whole numbers from 1 up
    // refuses both.
    const [item, num] = [byId(shop, fields.id), Number(fields.goods_num)]
    if (!item) return refuse('商品不存在或已下架')
    if (!Number.isInteger(num) || num < 1) return refuse('购买数量错误')
    // A limit of 0 falls through to the stock. With -1, as for goods 1012, even one piece is too
    // many, and goods 1010 stop at 3.
    if (num > (limitOf(item) || item.total)) return refuse('可购买数量不足')
    return handler({ goods: item, num, price: cents(item.minprice) * num }, member, fields)
  })

/** The same for a request that makes an order, and so names an address. */
const orderRoute = (
  shop: Goods[],
  handler: (order: Pick<GroupOrder, keyof Purchase | 'address' | 'remark'>, member: Member) => Reply,
) =>
  requires(
    ['address_id'],
    purchaseRoute(shop, (purchase, member, { address_id, remark = '' }) => {
      // The order gets a copy of the address, so that it does not share the object in the member's
      // address book.
      const address = byId(member.addresses, address_id)
      return address ? handler({ ...purchase, address: { ...address }, remark }, member) : refuse('收货地址不存在')
    }),
  )

/**
 * `more` goes into the goods and can replace fields of the card; the order's own amounts stay
 * outside.
 */
const previewOf = ({ goods: item, num, price }: Purchase, member: Member, more: object) => ({
  goods: { ...card(item), goods_num: num, ...more },
  address: defaultAddress(member) ?? false,
  goods_sale_price: amount(price),
  order_sale_price: amount(price),
})

/**
 * Serves both as the list that the cashier shows and as the check on what a payment may name.
 */
const cashierAssets = ['credit2', 'credit_xfj', 'coupon']

/**
 * Expects that the money was already taken. The keys of `giftsFor` are the names of the assets to
 * add to: a price of 10000 adds 5000 `pg_contribution` and 1000 `green_credit`.
 */
function settle(order: GroupOrder, member: Member, payment: Partial<GroupOrder>) {
  Object.assign(order, payment)
  for (const [credit, num] of Object.entries(giftsFor(order.price))) move(member, credit, num, '贡献值商城购物赠送')
  shipSoon(order)
}

/**
 * A contribution order is made by `create`, offered its ways to pay by `get_pay`, and read back by
 * `pay_success` once paid. Nothing is taken from the member before the payment.
 */
const members = forMembers({
  'groupbuy.order.create_detail': purchaseRoute(contributionGoods, (purchase, member) =>
    done(previewOf(purchase, member, giftFields(purchase.price))),
  ),

  'groupbuy.order.create': orderRoute(contributionGoods, (order, member) =>
    done({ order_id: groupOrders.add(member, { ...order, kind: 'contribution', stage: Stage.toShip }).id }),
  ),

  'groupbuy.order.get_pay': groupOrders.unpaid((order, member) => {
    const { order_sn } = order
    const payment = { status: 1, pay_str: `￥${amount(order.price)}`, pay_type_name: '微信支付' }
    return done({
      order_sn,
      price: amount(order.price),
      pay_types: cashierAssets.map((type) => ({
        type,
        type_name: `${assetNames[type]}支付`,
        current_name: `可用${assetNames[type]}：`,
        current: amountOf(member, type),
      })),
      wechat: chatAppOffer(member, {
        order,
        order_sn,
        // The time is added here and not to `payment` above, so that it is the moment of settling
        // and not that of opening the cashier.
        settle: () => settle(order, member, { ...payment, pay_time: now() }),
      }),
      alipay: { success: true },
    })
  }),

  'groupbuy.order.pay_success': groupOrders.paid(({ order_sn, price, pay_str, address }) =>
    done({ order_sn, price: amount(price), pay_str, address }),
  ),

  'groupbuy.order.dh_create_detail': purchaseRoute(exchangeGoods, (purchase, member) =>
    done({
      ...previewOf(purchase, member, exchangeCard(purchase.goods)),
      pay_str: inVouchers(purchase.goods, purchase.price),
    }),
  ),
})

/** Takes the price in an asset, and then goes on with the fields of the payment. */
function pay(
  member: Member,
  credit: string,
  price: number,
  remark: string,
  onPaid: (payment: ReturnType<typeof paidWith>) => void,
) {
  // The text of the payment depends on the lots that the member holds, so it must be made before
  // they are charged.
  const payment = paidWith(member, credit, price)
  const refusal = charge(member, [{ credit, name: assetNames[credit]!, cents: price }], remark)
  // A refused charge skips the callback, so no order is settled or added for it.
  if (!refusal) onPaid(payment)
  return refusal ?? done()
}

/**
 * A missing `type` becomes an empty text, which is not among the cashier's assets and is refused.
 * For an exchange the asset follows from the goods, so the request has no say in it.
 */
const payers = forPayers(
  {
    'groupbuy.order.pay': groupOrders.unpaid((order, member, { type = '' }) =>
      cashierAssets.includes(type)
        ? pay(member, type, order.price, '贡献值商城购物', (payment) => settle(order, member, payment))
        : refuse('不支持该支付方式'),
    ),

    'groupbuy.order.dh_pay': orderRoute(exchangeGoods, (order, member) =>
      pay(member, voucherOf(order.goods), order.price, '兑换商城兑换商品', (payment) =>
        storePrize(groupOrders.add(member, { ...order, ...payment, kind: 'exchange', stage: Stage.toShip })),
      ),
    ),
  },
  'pay_pass',
)

export default defineZone({
  routes: {
    'groupbuy.goods.get_list': listRoute(contributionGoods, card),
    'groupbuy.goods.get_detail': detailRoute(contributionGoods, (item) => ({
      goods_stock: item.total,
      showtotal: 1,
      dispatchprice: '0.00',
      ...giftFields(cents(item.minprice)),
    })),
    'groupbuy.goods.dh_get_list': listRoute(exchangeGoods, exchangeCard),
    'groupbuy.goods.dh_get_detail': detailRoute(exchangeGoods, (item) => ({
      ...exchangeCard(item),
      stock: item.total,
    })),
    ...members,
    ...payers,
  },
  samples: {
    'pingou/contribute/goods': ['id=1003', 'id=1012'],
    'pingou/contribute/order/confirm': 'goodsid=1003&optionid=0&total=2',
    'pingou/contribute/order/pay': 'id=60010',
    'pingou/contribute/order/success': 'id=60002&type=credit',
    'pingou/exchange/goods': ['id=1010', 'id=1058'],
    'pingou/exchange/order/confirm': 'goodsid=1010&optionid=&total=2',
  },
})
