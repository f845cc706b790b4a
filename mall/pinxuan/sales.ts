/*
 * Keeps the goods that members hold after a purchase and takes them on to a sale, a settlement or
 * a pick-up. Purchases come in through `heldGoods`, and `held` guards the steps that may start
 * only from that status. A listing is charged first; timers then change the same sale object and
 * pay out the proceeds. Goods due for settlement move to `settlements`, and picked-up goods become
 * an order in `pinxuanOrders`.
 */
import {
  amount,
  byId,
  cents,
  charge,
  DAY,
  daysAgo,
  defineZone,
  done,
  formatDate,
  forMembers,
  forPayers,
  later,
  move,
  now,
  nowMs,
  orderBook,
  page,
  parseTime,
  refuse,
  requires,
  search,
  toSeconds,
  type BookedOrder,
  type Cost,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { goodsById, type Goods } from '../core/shop/index.ts'
import { dispatch, pinxuanOrders, shippedGoods } from './orders.ts'
import { settlements } from './settlement.ts'

// Listed goods are sold a minute later, for 5 percent more. Goods that went unsold three times are settled instead.

interface Sale extends BookedOrder {
  /** 3: goods of the exchange shop. */
  goods_type: number
  goods: { thumb: string; title: string }
  buy_price: string
  pay_time: string
  sale_session_date?: string
  /**
   * Set when the goods are listed; `putOnSale` relies on it for the payout.
   */
  sale_price?: string
  unsold_num?: number
  give_expense_credit_num?: string
}

/**
 * `pastSales` treats each status above `held` as listed, so the numbers can't be reordered freely.
 */
const Status = { reserved: 1, held: 2, onSale: 3, completed: 4, queued: 5 } as const
const statusNames: Record<number, string> = { 1: '预约中', 2: '待出售', 3: '出售中', 4: '已完成', 5: '排队中' }

/**
 * Rounded to the nearest cent: goods bought for 68.00 sell for 71.40.
 */
const salePriceOf = ({ buy_price }: Pick<Sale, 'buy_price'>) => amount(Math.round(cents(buy_price) * 1.05))
const tomorrow = () => formatDate(nowMs() + DAY)

/** Goods that the member has just paid for. */
export const heldGoods = ({ thumb, title }: Goods, buy_price: string, goods_type = 1) => ({
  goods: { thumb, title },
  buy_price,
  goods_type,
  status: Status.held as number,
  pay_time: now(),
})

function pastSales(member: Member) {
  const past = (goodsid: number, status: number, days: number, more: Partial<Sale> = {}) => {
    const sale = heldGoods(goodsById(goodsid)!, goodsById(goodsid)!.minprice)
    // For statuses up to `held` this is `false`, and spreading it adds nothing. Otherwise the
    // session lies two days after the purchase: bought 9 days ago means a session 7 days ago,
    // bought yesterday means one tomorrow.
    const listing = status > Status.held && {
      sale_price: salePriceOf(sale),
      sale_session_date: `${formatDate(nowMs() + (2 - days) * DAY)} 10:00`,
    }
    return { ...sale, ...listing, status, create_time: daysAgo(days), pay_time: daysAgo(days), ...more }
  }
  if (!member.hasHistory) return []
  return [
    past(1014, Status.completed, 9, { give_expense_credit_num: '6.50' }),
    past(1026, Status.held, 4, { unsold_num: 3 }),
    past(1038, Status.held, 2, { goods_type: 3 }),
    past(1050, Status.onSale, 1, { unsold_num: 1 }),
    past(1074, Status.queued, 1),
    past(1086, Status.reserved, 0.1),
  ]
}

export const sales = orderBook<Sale>('CS', 71_001, pastSales)

/**
 * Only held goods count down, to 7 days after their creation: goods from 2 days ago have 5 days
 * left. The rest show 0.
 */
const rowOf = (sale: Sale) => ({
  ...sale,
  status_name: statusNames[sale.status],
  is_show_end_order: sale.status === Status.held,
  left_end_time: sale.status === Status.held ? toSeconds(parseTime(sale.create_time) + 7 * DAY - nowMs()) : 0,
})

/** The first session is always full. */
const laterSessions = () =>
  ['上午场', '下午场', '晚间场'].map((name, n) => ({ id: 201 + n, title: `${tomorrow()} ${name}` }))

/**
 * A missing count is taken as 0, and the third failure is already enough.
 */
const isSettled = ({ unsold_num = 0 }: Sale) => unsold_num >= 3

/**
 * The first two costs are rounded up to a cent. For goods bought at 68.00 they are 3.40 and 1.36;
 * goods of type 3 also use listing quota of the full 68.00, others 0.
 */
function costsOf({ buy_price, goods_type }: Sale): Cost[] {
  const price = cents(buy_price)
  return [
    { credit: 'credit_activate', name: '质押额度', cents: Math.ceil(price / 20) },
    { credit: 'credit_px', name: '品宣手续费', cents: Math.ceil(price * 0.02) },
    { credit: 'credit_put', name: '挂售额度', cents: goods_type === 3 ? price : 0 },
  ]
}

/**
 * The handlers that list or pick up goods move the sale out of `held`, so repeating either request
 * is refused here instead of being charged or shipped twice.
 */
const held = (field: string, handler: (sale: Sale, member: Member, fields: Fields) => Reply) =>
  sales.any(
    (sale, member, fields) =>
      sale.status === Status.held ? handler(sale, member, fields) : refuse('该订单不是待出售状态'),
    field,
  )

/**
 * `sale_price` must be set before this is called, because the timer pays it out without checking.
 */
function putOnSale(sale: Sale, member: Member) {
  sale.status = Status.onSale
  later(() => {
    // The planned session gives way to the actual time of sale.
    Object.assign(sale, { status: Status.completed, sale_session_date: now() })
    move(member, 'credit2', cents(sale.sale_price!), `品宣订单${sale.order_sn}售出`)
  })
}

const list = held('order_goods_id', (sale, member, { session_log_id, is_sub_put }) => {
  // This branch comes before the session checks and the charge, so settling needs no session and
  // costs nothing.
  if (isSettled(sale)) {
    sale.status = Status.completed
    settlements.add(member, { goods: sale.goods, buy_price: sale.buy_price })
    return done()
  }
  const session = byId(laterSessions(), session_log_id)
  // Type 3 must name a known session. Other goods may leave it out and get tomorrow at 10:00.
  if (sale.goods_type === 3 && !session) return refuse('请选择出售场次')
  // Code 2 sets this refusal apart from the others. A request with `is_sub_put` passes and joins
  // the queue instead.
  if (session?.id === 201 && !is_sub_put) return refuse('挂售额度已满', 2)
  // Nothing on the sale has changed yet, so a refused charge leaves the goods held.
  const refusal = charge(member, costsOf(sale), '品宣挂售')
  if (refusal) return refusal
  Object.assign(sale, {
    status: Status.queued,
    sale_price: salePriceOf(sale),
    sale_session_date: session?.title ?? `${tomorrow()} 10:00`,
  })
  // Queued goods go through two timers, one until they are on sale and one until they are sold.
  // Without the queue, `putOnSale` replaces the queued status at once.
  if (is_sub_put) later(() => putOnSale(sale, member))
  else putOnSale(sale, member)
  return done(is_sub_put ? { message: '已加入排队' } : {})
})

/**
 * `settlement.ts` has routes of the same two names. Its own disposal numbers end at 5, and a
 * `dispose_type` of 6 selects these handlers.
 */
const pickUp = {
  ...forMembers({
    'ryb.order.end_order_dispose_detail': held('order_id', ({ order_sn }) =>
      done({ order_sn, msg: '提货后该订单不能再出售，商品将寄往您的默认地址。' }),
    ),
  }),
  ...forPayers(
    {
      'ryb.order.end_order_dispose': held('order_id', (sale, member) => {
        sale.status = Status.completed
        dispatch(pinxuanOrders.add(member, shippedGoods(member, sale.goods, sale.buy_price)))
        return done()
      }),
    },
    'pay_pass',
  ),
}

export default defineZone({
  routes: forMembers({
    'ryb.order.sale_order_list': requires(['status'], (fields, member: Member) =>
      done(page(search(sales.of(member).map(rowOf), fields), fields)),
    ),
    'ryb.order.sale_order_detail': sales.any((sale) => done({ detail: rowOf(sale) }), 'order_goods_id'),
    'ryb.order.sale_order_put_detail': held('order_goods_id', (sale) => {
      // Goods due for settlement get no `put_loss_` fields at all. For others each cost becomes a
      // field such as `put_loss_credit_px`; in that callback `cents` is the amount of the cost,
      // not the imported function.
      const costs = isSettled(sale) ? [] : costsOf(sale)
      return done({
        detail: {
          order_sn: sale.order_sn,
          is_put: !isSettled(sale),
          is_end: isSettled(sale),
          sale_price: salePriceOf(sale),
          sale_session_date: tomorrow(),
          sale_session_log_list: laterSessions(),
          ...Object.fromEntries(costs.map(({ credit, cents }) => [`put_loss_${credit}`, amount(cents)])),
        },
      })
    }),
    'ryb.order.sale_order_put': list,
  }),
  overrides: [{ when: { dispose_type: '6' }, routes: pickUp }],
  samples: { 'pinxuan/sale/detail': ['id=71003', 'id=71001'] },
})
