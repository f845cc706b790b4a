/*
 * Sells lots to members, one at a time or in bulk within a budget. A purchase runs in a fixed
 * order: check that the lot is on sale, `pay`, then `take`, which marks the lot sold and adds a
 * holding, and for a single purchase `sendOut` if the buyer wants the goods. Lots are kept per
 * visit, holdings per member. Orders still unpaid go through `forUnpaid` and block a new single
 * purchase until they are paid or their 15 minutes are over.
 */
import {
  amount,
  amountOf,
  balanceOf,
  byId,
  cents,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  memberState,
  MINUTE,
  move,
  now,
  nowMs,
  page,
  parseTime,
  refuse,
  requires,
  SECOND,
  type Member,
  type Session,
} from '../core/index.ts'
import { holdings, isFree, logIdOf, purchaseRow, type Holding } from './holdings.ts'
import { areas, lotRow, lotsOf, marketOf, pickupPoint, receiptsFor, wares, type Lot } from './lots.ts'
import { deliveryOf } from './members.ts'
import { sendOut } from './orders.ts'
import { sessionOf } from './sessions.ts'

/** The replacement fund pays up to a tenth of a price. */
const coinFor = (member: Member, price: number) => Math.min(balanceOf(member, 'coin'), Math.floor(price / 10))

/** The areas are always open. */
const sessionFor = (lot: Lot) => {
  // `sessionOf` has no entry for places 21 to 23, so the fallback reports them as running, with no
  // time limit.
  const { status_type, lefttime, statusstr } = sessionOf(lot.place) ?? { status_type: 3, lefttime: 0, statusstr: '' }
  return { status_type, lefttime, statusstr: lot.isSold ? '该商品已被摘走' : statusstr }
}

/**
 * False means on sale; otherwise the text is the reason to show. A sold lot is refused even in a
 * running session.
 */
function whyNotOnSale(lot: Lot) {
  const { status_type, statusstr } = sessionFor(lot)
  return (lot.isSold || status_type !== 3) && statusstr
}

/** Takes all that goods cost, or nothing and returns the refusal. */
function pay(member: Member, { title, price, coin }: Pick<Holding, 'title' | 'price' | 'coin'>) {
  // A price of 10,300 cents with a coin share of 1,000 costs 9,300 in balance, 1,000 in coin, 21
  // in receipts (10,300 / 500, rounded up) and 10,300 of the quota.
  const costs = [
    ['credit2', '余额', price - coin],
    ['coin', '置换金', coin],
    ['credit1', 'T仓单', receiptsFor(price)],
    ['hang_credit', '摘挂额度', price],
  ] as const
  // Each balance is checked before the first one is moved, so a refusal leaves none of them
  // touched.
  const short = costs.find(([credit, , cost]) => balanceOf(member, credit) < cost)
  if (short) return refuse(`${short[1]}不足`)
  for (const [credit, , cost] of costs) if (cost) move(member, credit, -cost, `摘挂购买：${title}`)
}

function take(member: Member, lot: Lot, coin: number) {
  const { title, thumb, price, is_send } = lot
  lot.isSold = true
  // Goods from these two places settle an owed delivery, which `standingOf` then no longer
  // reports.
  if (lot.place === 5 || lot.place === areas.designated) deliveryOf(member).isDone = true
  return holdings.add(member, { stage: 'held', title, thumb, price, coin, is_send, paytime: now() })
}

/**
 * Rounded up, so an order stays open until its time is fully over: created 14 minutes 10 seconds
 * ago, it has 50 seconds left. Zero or less means expired.
 */
const secondsToPay = ({ create_time }: Holding) => Math.ceil((parseTime(create_time) + 15 * MINUTE - nowMs()) / SECOND)
const unpaidOf = (member: Member) => holdings.of(member).find((one) => one.stage === 'unpaid' && secondsToPay(one) > 0)
const byLogId = (member: Member, id: string) => holdings.of(member).find((one) => logIdOf(one) === Number(id))

/**
 * Passes on only the order that `unpaidOf` finds, so paid and expired ones are refused alike.
 * Testing `holding` first keeps an unknown id from matching a member without unpaid orders, as
 * both would be undefined.
 */
const forUnpaid = (handler: (holding: Holding, member: Member) => ReturnType<typeof done>) =>
  requires(['id'], ({ id }, member: Member) => {
    const holding = byLogId(member, id)
    return holding && holding === unpaidOf(member) ? handler(holding, member) : refuse('该订单已支付或已超时')
  })

const sorts: Record<string, [label: string, compare: (a: Lot, b: Lot) => number]> = {
  1: ['价格从低到高', (a, b) => a.price - b.price],
  2: ['价格从高到低', (a, b) => b.price - a.price],
  3: ['按上架时间', (a, b) => a.id - b.id],
}
const acquiringOf = memberState(() => ({ acquiring_amount: '', acquiring_sort: '0' }))

/** Takes a session's lots in the chosen order, as long as they fit into the budget. */
function acquire(member: Member, visit: Session, { session_id = '', sort = '', amount: budget = '' }) {
  let left = cents(budget)
  let count = 0
  // A lot that does not fit is skipped and does not end the run. With 200 to spend and lots at 90,
  // 120 and 100, the first and third are taken and 10 is left.
  for (const lot of lotsOf(visit, session_id).toSorted(sorts[sort]?.[1])) {
    // `pay` has to come last, because it moves the money once the lot has passed the other tests;
    // a refusal from it just skips the lot.
    if (whyNotOnSale(lot) || lot.price > left || pay(member, { ...lot, coin: 0 })) continue
    take(member, lot, 0)
    left -= lot.price
    count++
  }
  return count ? done({ message: `收单成功，共${count}件` }) : refuse('没有符合收单金额的商品')
}

export default defineZone({
  routes: forMembers({
    'auction.get_session_goods_detail': requires(['id', 'special_session_source'], ({ id }, _member, visit) => {
      const lot = byId(marketOf(visit), id)
      if (!lot) return refuse('商品不存在')
      return done({ detail: { ...lotRow(lot), detail: lot.content }, session: sessionFor(lot) })
    }),

    /** Previews the purchase of a lot, or the listing of the member's own holding on the mall. */
    'auction.check_order': requires(['id'], ({ id }, member, visit) => {
      const lot = byId(marketOf(visit), id)
      // Lots are looked up first. A holding is found only while it is free, and has no session
      // that could close it.
      const goods = lot ?? byId(holdings.of(member).filter(isFree), id)
      const reason = goods ? lot && whyNotOnSale(lot) : '商品不存在或已上架'
      if (reason || !goods) return refuse(`${reason}，已摘下的商品请在“我的出售”中查看`)
      const { title, thumb, price, is_send } = goods
      return done({
        goods: {
          title,
          thumb,
          is_send,
          product_num: 1,
          now_price: amount(price),
          credit_cost: amount(receiptsFor(price)),
          coin_cost: amount('coin' in goods ? goods.coin : coinFor(member, price)),
          is_coin: 1,
        },
        address: defaultAddress(member) ?? { id: 0 },
        send_address: { ...pickupPoint, name: pickupPoint.title },
      })
    }),

    'auction.pay.buy': requires(
      ['id', 'addressid', 'coin', 'sale', 'special_session_source'],
      (fields, member, visit) => {
        const unpaid = unpaidOf(member)
        if (unpaid) return { status: -1, result: { logid: logIdOf(unpaid) } }
        const lot = byId(marketOf(visit), fields.id)
        const reason = lot ? whyNotOnSale(lot) : '商品不存在'
        if (reason || !lot) return refuse(`${reason}`)
        // Settled before payment, so an unknown address costs the member nothing.
        const place = fields.sale === '2' ? pickupPoint : byId(member.addresses, fields.addressid)
        if (!place) return refuse('收货地址不存在，请重新选择')
        const coin = coinFor(member, lot.price)
        // The share is worked out anew, since the fund may have changed after the preview. For a
        // price of 10,300 it is 1,030, or 800 if the fund holds no more.
        if (cents(fields.coin) !== coin) return refuse('置换金已变动，请重新下单')
        const refusal = pay(member, { ...lot, coin })
        if (refusal) return refusal
        const holding = take(member, lot, coin)
        // With '0' the goods stay with the member as a holding; otherwise they become an order at
        // once.
        if (fields.sale !== '0') sendOut(member, holding, place)
        return done({ orderid: holding.id, logid: logIdOf(holding) })
      },
    ),

    'auction.pay.get_order': forUnpaid((holding) =>
      done({ order: purchaseRow(holding), lefttime: secondsToPay(holding) }),
    ),

    'auction.pay.pay_order': forUnpaid((holding, member) => {
      // Uses the price and coin share stored in the holding, not fresh ones.
      const refusal = pay(member, holding)
      if (refusal) return refusal
      Object.assign(holding, { stage: 'held', paytime: now() })
      return done({ orderid: holding.id })
    }),

    'auction.pay.get_buy_log': requires(['id'], ({ id }, member) => {
      const holding = byLogId(member, id)
      return holding && holding.stage !== 'unpaid' ? done(purchaseRow(holding)) : refuse('订单尚未支付')
    }),

    'auction.get_subgoods_list': () =>
      done({ list: wares.slice(0, 6).map((ware) => ({ ...ware, goodsid: ware.id, sales: 120, content: '' })) }),

    'auction.session.designated_buyer_goods': requires(['page'], (fields, _member, visit) => {
      const lots = lotsOf(visit, areas.designated).filter(({ isSold }) => !isSold)
      return done(page(lots.map(lotRow), fields))
    }),

    'auction.special_goods.get_list': requires(['page', 'page_size'], (fields, member, visit) => {
      const { special_type, keyword = '', order, by } = fields
      // Zero makes every comparison a tie, and the stable sort then keeps the lots in market
      // order.
      const direction = by === 'asc' ? 1 : by === 'desc' ? -1 : 0
      const rows = lotsOf(visit, special_type === '2' ? areas.mall : areas.special)
        .filter(({ isSold, title }) => !isSold && title.includes(keyword.trim()))
        .toSorted((a, b) => direction * (order === 'now_price' ? a.price - b.price : a.id - b.id))
        .map((lot) => ({ ...lotRow(lot), user_goods_id: lot.id, coin: amount(coinFor(member, lot.price)) }))
      return done(page(rows, fields, Number(fields.page_size)))
    }),

    'auction.acquiring': (_, member) =>
      done({
        ...acquiringOf(member),
        acquiring_start: 10,
        credit2: amountOf(member, 'credit2'),
        acquiring_sort_arr: Object.fromEntries(Object.entries(sorts).map(([id, [label]]) => [id, label])),
      }),

    'auction.acquiring.buy': requires(['amount', 'sort', 'session_id'], (fields, member, visit) =>
      sorts[fields.sort] ? acquire(member, visit, fields) : refuse('收单顺序不存在'),
    ),

    'auction.acquiring.setAcquiring': requires(
      ['acquiring_amount', 'acquiring_sort', 'session_id'],
      ({ acquiring_amount, acquiring_sort }, member) => {
        // Kept to be shown again by `auction.acquiring`; the purchase itself goes by the values in
        // its own request.
        Object.assign(acquiringOf(member), { acquiring_amount, acquiring_sort })
        return done()
      },
    ),
  }),
})
