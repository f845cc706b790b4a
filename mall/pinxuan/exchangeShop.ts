/*
 * Lists the goods whose id leaves remainder 1 after division by 4, and quotes and charges
 * purchases of them in two modes. `withQuote` looks up the item and hands one quote to the
 * confirmation preview or to the payment, so both work from the same figures. Payment charges
 * first and books afterwards: an exchange is added to `sales` as held goods, while a pick-up is
 * added to `pinxuanOrders` and dispatched.
 */
import {
  amount,
  balanceOf,
  byId,
  cents,
  charge,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  forPayers,
  lotsFor,
  page,
  refuse,
  requires,
  type Cost,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { goods, goodsById, searchGoods, type Goods } from '../core/shop/index.ts'
import { dispatch, pinxuanOrders, shippedGoods } from './orders.ts'
import { heldGoods, sales } from './sales.ts'

// An exchange pays half of the price in money and the other half in quota; a pick-up pays that half in E receipts.

const shopGoods = goods.filter(({ id }) => id % 4 === 1)

/**
 * Works in whole cents and formats only the preview. `costs` goes to `charge`, `preview` to the
 * client.
 */
function quote(item: Goods, goods_num: number, isExchange: boolean, member: Member) {
  const price = cents(item.minprice) * goods_num
  // The first half is rounded up and the other is the remainder, so the two always add up to the
  // price: 99.99 gives 50.00 and 49.99.
  const half = Math.ceil(price / 2)
  const receipts = isExchange ? 0 : lotsFor(member, 'e_credit', price - half).reduce((sum, { num }) => sum + num, 0)
  // Activation quota is 5 percent of the price, rounded up, and is charged for an exchange only.
  // An exchange at 100.00 costs 50.00 in money, 50.00 in quota and 5.00 here; a pick-up keeps the
  // line with 0.
  const costs: Cost[] = [
    { credit: 'credit2', name: '余额', cents: half },
    isExchange
      ? { credit: 'credit_change', name: '兑换额度', cents: price - half }
      : { credit: 'e_credit', name: 'E仓单', cents: price - half },
    { credit: 'credit_activate', name: '质押额度', cents: isExchange ? Math.ceil(price / 20) : 0 },
  ]
  const { thumb, title, subtitle, minprice } = item
  const preview = {
    goods: { thumb, title, subtitle, goods_num, start_price: minprice, credit_type_str: 'E仓单' },
    goods_sale_price: amount(price),
    order_sale_price: amount(half),
    order_credit_change: amount(price - half),
    order_credit_activate: amount(Math.ceil(price / 20)),
    order_e_credit: amount(receipts),
    order_e_credit_price: amount(isExchange ? 0 : price - half),
  }
  return { costs, preview }
}

/**
 * `idField` exists because the payment sends the goods as `goods_id` and the confirmation as `id`.
 * A `dh_type` of '1' means exchange; other values are quoted as a pick-up.
 */
const withQuote = (
  idField: string,
  handler: (quoted: ReturnType<typeof quote>, item: Goods, member: Member, fields: Fields) => Reply,
) =>
  requires([idField, 'goods_num', 'dh_type'], (fields, member: Member) => {
    const item = goodsById(fields[idField]!)
    return item
      ? handler(quote(item, Number(fields.goods_num), fields.dh_type === '1', member), item, member, fields)
      : refuse('商品不存在或已下架')
  })

const pay = withQuote('goods_id', ({ costs, preview }, item, member, { address_id, remark = '', dh_type }) => {
  const address = byId(member.addresses, address_id)
  // The address is checked before the charge, so a wrong one costs nothing, and nothing is booked
  // until the charge has gone through.
  const refusal = address ? charge(member, costs, '兑换商城购物') : refuse('收货地址不存在')
  if (refusal) return refusal
  // The held goods carry the price of the whole quantity, not of one piece. Type 3 makes `sales`
  // ask for a session and charge listing quota for them.
  if (dh_type === '1') sales.add(member, heldGoods(item, preview.goods_sale_price, 3))
  else {
    // This gives the defaults for one piece at the list price. The spreads below must come after
    // it, because they replace the price with the money half, the fee with 0.00 and the quantity
    // with the real one.
    const order = shippedGoods(member, item, item.minprice)
    const paid = {
      buy_price: preview.order_sale_price,
      order_e_credit: preview.order_e_credit,
      pay_loss_credit_px: '0.00',
    }
    dispatch(
      pinxuanOrders.add(member, {
        ...order,
        ...paid,
        goods: { ...order.goods, ...preview.goods },
        address: { ...address! },
        remark,
      }),
    )
  }
  return done()
})

export default defineZone({
  routes: {
    'ryb.goods.dh_get_list': requires(['page', 'is_change'], (fields, { member }: Session) => {
      // A guest has no quota. Unless `is_change` is '0', the list keeps goods whose half price
      // fits the quota: 50.00 admits prices up to 100.00.
      const quota = member ? balanceOf(member, 'credit_change') : 0
      const found = searchGoods(shopGoods, fields).filter(
        ({ minprice }) => fields.is_change === '0' || cents(minprice) / 2 <= quota,
      )
      const rows = found.map(({ id, thumb, title, minprice }) => ({ id, thumb, title, start_price: minprice }))
      return done({
        credit_change: amount(quota),
        end_credit_change: amount(Math.floor(quota / 10)),
        ...page(rows, fields),
      })
    }),
    ...forPayers({ 'ryb.pay.dh_pay': pay }),
  },
  overrides: [
    {
      when: (fields) => !!fields.dh_type,
      routes: forMembers({
        'ryb.order.px_create_detail': withQuote('id', ({ preview }, _, member) =>
          done({ ...preview, address: defaultAddress(member) ?? false }),
        ),
      }),
    },
  ],
  samples: {
    'pinxuan/exchange/goods': 'id=1005',
    'pinxuan/exchange/order/confirm': ['goodsid=1005&total=1&type=1', 'goodsid=1005&total=2&type=2'],
  },
})
