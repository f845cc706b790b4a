/*
 * Sells goods for money plus a fee in fee credit. A purchase is priced once and its amounts are
 * kept on the order as text, so later steps read them back instead of working them out again.
 * Creating an order takes nothing. Payment follows either from the balance, with money and fee in
 * one charge, or through the chat app, where the fee is charged at the settlement. Both ways end
 * in `settle`, which dispatches the order and books the contribution value.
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
  page,
  refuse,
  requires,
  shortage,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { goods, goodsById, searchGoods, type Goods } from '../core/shop/index.ts'
import { dispatch, pinxuanOrders, type PinxuanOrder } from './orders.ts'

// A purchase costs a fee of 2 percent in fee credit, and gives half of its price as contribution value.

const shopGoods = goods.filter(({ id }) => id % 3 === 0)
/**
 * A price of 9999 gives 4999.5, which is rounded up to 5000 and written as an amount.
 */
const giftFor = (price: number) => amount(Math.round(price / 2))

const card = ({ id, thumb, title, subtitle, minprice, productprice }: Goods) => ({
  id,
  thumb,
  title,
  subtitle,
  start_price: minprice,
  product_price: productprice || minprice,
})

/**
 * Gift and fee come from the total and are rounded once for the whole purchase, not for each
 * piece. The fee is rounded up: 9999 gives 199.98 and costs 200.
 */
function purchaseOf(item: Goods, goods_num: number) {
  const price = cents(item.minprice) * goods_num
  return {
    goods: { ...card(item), goods_num, goods_price: item.minprice, give_credit_gx_num: giftFor(price) },
    buy_price: amount(price),
    pay_loss_credit_px: amount(Math.ceil(price * 0.02)),
  }
}

const purchaseRoute = (handler: (purchase: ReturnType<typeof purchaseOf>, member: Member, fields: Fields) => Reply) =>
  requires(['id', 'goods_num'], (fields, member: Member) => {
    const [item, num] = [goodsById(fields.id), Number(fields.goods_num)]
    if (!item) return refuse('商品不存在或已下架')
    // An empty number becomes 0 and a text becomes NaN, and both end here.
    if (!Number.isInteger(num) || num < 1) return refuse('购买数量错误')
    return num > item.total ? refuse('商品库存不足') : handler(purchaseOf(item, num), member, fields)
  })

/**
 * Turns the text on the order back into hundredths, so the fee charged is the one shown when the
 * order was made.
 */
const feeOf = (order: PinxuanOrder) => ({
  credit: 'credit_px',
  name: '品宣手续费',
  cents: cents(order.pay_loss_credit_px),
})

/**
 * Call it only after the charge went through, since it checks no payment itself.
 */
function settle(order: PinxuanOrder, member: Member) {
  dispatch(order)
  move(member, 'credit_gx', cents(order.goods.give_credit_gx_num), '贡献值商城购物赠送')
}

const members = forMembers({
  'ryb.order.px_create_detail': purchaseRoute(({ goods, buy_price, pay_loss_credit_px }, member) =>
    done({
      goods,
      address: defaultAddress(member) ?? false,
      goods_sale_price: buy_price,
      order_sale_price: buy_price,
      goods_credit_px: pay_loss_credit_px,
      order_credit_px: pay_loss_credit_px,
    }),
  ),

  'ryb.order.px_create': requires(
    ['address_id'],
    purchaseRoute((purchase, member, { address_id, remark = '' }) => {
      // The address must be one of the member's own, and the order takes a copy of it.
      const address = byId(member.addresses, address_id)
      if (!address) return refuse('收货地址不存在')
      return done({
        order_id: pinxuanOrders.add(member, { ...purchase, goods_type: 2, address: { ...address }, remark }).id,
      })
    }),
  ),

  'ryb.pay.px_pay_type': pinxuanOrders.unpaid((order, member) => {
    const { order_sn } = order
    // `??` goes on to `settle` only when the charge returns no refusal. Without the fee the order
    // is not dispatched and no gift is booked.
    const settleWithFee = () => charge(member, [feeOf(order)], '贡献值商城购物') ?? settle(order, member)
    return done({
      order_sn,
      order_sale_price: order.buy_price,
      order_credit_px: order.pay_loss_credit_px,
      pay_type: { credit2: { credit2: amountOf(member, 'credit2') } },
      // The chat app takes only the money, so it is offered to those who have the fee.
      wechat: !shortage(member, [feeOf(order)]) && chatAppOffer(member, { order, order_sn, settle: settleWithFee }),
      alipay: { success: true },
    })
  }),
})

const payWithBalance = pinxuanOrders.unpaid((order, member) => {
  // Both costs go into one charge, so a refusal over either one leaves the order unsettled.
  const costs = [{ credit: 'credit2', name: '余额', cents: cents(order.buy_price) }, feeOf(order)]
  const refusal = charge(member, costs, '贡献值商城购物')
  if (!refusal) settle(order, member)
  return refusal ?? done()
}, 'order_id')

/**
 * The tuple is readonly, so the sample below spreads it into a new array.
 */
const toCashier = ['pinxuan/contribute/order/confirm?goodsid=1002&total=1', '确认提交'] as const

export default defineZone({
  routes: {
    'ryb.goods.px_get_list': requires(['page'], (fields) =>
      done(page(searchGoods(shopGoods, fields).map(card), fields)),
    ),

    'ryb.goods.px_get_detail': requires(['id'], ({ id }) => {
      const item = goodsById(id)
      if (!item) return refuse('商品不存在或已下架')
      const { total, minbuy, maxbuy, usermaxbuy, content, thumbs, minprice } = item
      const terms = { goods_stock: total, minbuy, maxbuy, usermaxbuy, showtotal: 1, dispatchprice: '0.00' }
      // The first of `thumbs` follows the card and so replaces the card's picture. The gift shown
      // is that for one piece.
      return done({
        detail: {
          ...card(item),
          ...terms,
          thumb: thumbs[0],
          give_credit_gx_num: giftFor(cents(minprice)),
          detail: content,
        },
      })
    }),

    ...members,
    ...forPayers({ 'ryb.pay.px_pay': payWithBalance }),
  },
  samples: {
    'pinxuan/contribute/goods': 'id=1002',
    'pinxuan/contribute/order/confirm': 'goodsid=1002&optionid=0&total=2',
    'pinxuan/contribute/order/pay': { via: [...toCashier] },
    'pinxuan/contribute/order/success': 'id=70001&type=credit',
  },
})
