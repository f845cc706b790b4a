/*
 * Lets a member dispose of holdings: resell them in a session, consign them to the mall, collect,
 * split, pledge, deliver or swap them. The holding's `stage` carries the state, and `inStage` ties
 * a route to the stages it may start from. Sales, splits, pledges and swaps leave the free stages
 * before the handler returns, which shuts out a second use of the same goods. Steps started with
 * `later` then complete the matter; a delivery changes the stage only there.
 */
import {
  amount,
  byId,
  cents,
  DAY,
  defaultAddress,
  defineZone,
  done,
  earn,
  formatDate,
  formatTime,
  forMembers,
  forPayers,
  later,
  log,
  logRoutes,
  move,
  now,
  nowMs,
  page,
  parseTime,
  refuse,
  requires,
  sampleLog,
  type Member,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'
import { holdingRow, holdings, inStage, isInTab, logIdOf, profitOf, purchaseRow, type Holding } from './holdings.ts'
import { gradeRows, grades, pickupPoint, waresIn } from './lots.ts'
import { sendOut } from './orders.ts'

/** The sessions of the next four days. Their ids are the day times ten, plus the session's place. */
const resaleDays = () =>
  [0, 1, 2, 3].map((day) => {
    // The whole of day 2 and the third session of day 0 are full, so ids 3, 21, 22 and 23 cannot
    // be booked.
    const list = ['臻选专场', '星光专场', '夜市专场'].map((title, n) => ({
      id: day * 10 + n + 1,
      title,
      full: Number(day === 2 || (day === 0 && n === 2)),
    }))
    return { date: formatDate(nowMs() + day * DAY), full: Number(day === 2), list }
  })

/** Puts a holding on sale. Within a minute of its day a buyer takes it. */
function offer(member: Member, holding: Holding, stage: 'reselling' | 'consigned', date: string) {
  Object.assign(holding, { stage, session_time: date })
  const sell = () => {
    holding.stage = 'sold'
    // The seller receives price and profit together, but only the profit is booked as income.
    move(member, 'credit2', holding.price + profitOf(holding), `摘挂售出：${holding.title}`)
    earn(member, 'auction.user_profit_list', 1, 0, profitOf(holding), {
      send_mod_text: '摘挂成交',
      type_name: '转售收益',
    })
  }
  // Today's date lies behind the present, so the wait is cut to zero. For a coming day the outer
  // timer runs up to its start, and the inner `later` adds its own delay before the sale.
  later(() => later(sell), Math.max(0, parseTime(date) - nowMs()))
}

/** A grade's lowest, middle and highest price, and one that goes by a cent beyond the highest. */
const splitPrices = ({ min, max }: (typeof grades)[number]) => [min, (min + max) / 2, max, max + 1].map(amount)

function split(member: Member, holding: Holding, lines: { goods_id: number; price: string; num: number }[]) {
  // Written as a negation so that a missing or non-numeric count is refused too.
  if (lines.some(({ goods_id, num }) => !goodsById(goods_id) || !(num > 0))) return refuse('拆单商品有误')
  const total = lines.reduce((sum, { price, num }) => sum + cents(price) * num, 0)
  // A holding of 20,000 cents split into two pieces at 8,000 and one at 3,000 totals 19,000 and
  // passes; the remaining 1,000 later goes to the replacement fund. An empty list totals zero and
  // is refused.
  if (!(total > 0 && total <= holding.price)) return refuse('拆单总金额超出上限')
  holding.stage = 'splitting'
  later(() => {
    holding.stage = 'split'
    if (total < holding.price) move(member, 'coin', holding.price - total, '拆单差额')
    for (const { goods_id, price, num } of lines) {
      const { title, thumbs } = goodsById(goods_id)!
      const piece = { title, thumb: thumbs[0]!, price: cents(price), coin: 0, is_send: 1, paytime: now() } as const
      for (let n = 0; n < num; n++) holdings.add(member, { ...piece, stage: 'held' })
    }
  })
  return done()
}

const pledgeLog = 'auction.pledge.get_log'
/**
 * The rate is 0.06 percent a day, shown to one decimal: 0.4%, 0.9%, 1.8% and 3.6%.
 */
const ranks = [7, 15, 30, 60].map((day, n) => ({
  id: n + 1,
  day,
  name: `${day}天`,
  per: `${(day * 0.06).toFixed(1)}%`,
}))

const pledgeRow = (ordersn: string, day: number, createtime: string) => {
  const end = parseTime(createtime) + day * DAY
  const isOver = end < nowMs()
  return {
    ordersn,
    day,
    createtime,
    endtime: formatTime(end),
    status: isOver ? 3 : 1,
    statusstr: isOver ? '已到期' : '质押中',
  }
}

const free: Holding['stage'][] = ['held', 'unsold']
/**
 * Goods whose delivery was granted can still be collected or swapped, but no longer sold, split or
 * pledged.
 */
const collectable: Holding['stage'][] = [...free, 'toCollect']

const routes = forMembers({
  'auction.get_grounding_goods': requires(['page', 'status'], (fields, member) => {
    const listed = holdings.of(member).filter((holding) => isInTab(holding, fields.status))
    return done(page(listed.map(holdingRow), fields, 10))
  }),

  'auction.buy_log_detail': holdings.any((holding) => done(purchaseRow(holding))),

  'auction.can_set_session': inStage(free, () =>
    done(Object.fromEntries(resaleDays().map(({ date, ...day }) => [date, day]))),
  ),

  'auction.set_sale': inStage(free, (holding, member, { session_id }) => {
    // An unknown id yields undefined and not 0, so it is refused just as a full session is. Id 12
    // leads to the second session of tomorrow.
    const day = resaleDays().find(({ list }) => byId(list, session_id)?.full === 0)
    if (!day) return refuse('该场次已满或不存在')
    offer(member, holding, 'reselling', day.date)
    return done()
  }),

  'auction.special_goods.addmallspecialgoods': inStage(free, (holding, member) => {
    offer(member, holding, 'consigned', formatDate(nowMs()))
    return done({ orderid: holding.id, logid: logIdOf(holding) })
  }),

  'auction.get_send_address': inStage(collectable, ({ is_send }, member) =>
    done({ is_send, address: is_send ? (defaultAddress(member) ?? { id: 0 }) : pickupPoint }),
  ),

  'auction.set_send_order': inStage(collectable, (holding, member, { addressid }) => {
    // Goods that are not shipped go to the pickup point, whatever address was sent.
    const address = holding.is_send ? byId(member.addresses, addressid) : pickupPoint
    if (!address) return refuse('收货地址不存在，请重新选择')
    sendOut(member, holding, address)
    return done()
  }),

  'auction.split_order.get_info': inStage(free, (holding) =>
    done({
      info: { ...purchaseRow(holding), high_price: amount(holding.price) },
      goods_grade: gradeRows,
    }),
  ),

  'auction.split_order.get_goods': requires(['goods_grade_id'], ({ goods_grade_id }) => {
    const grade = byId(grades, goods_grade_id)
    if (!grade) return refuse('档次不存在')
    return done({
      list: waresIn(grade)
        .slice(0, 8)
        .map(({ id, title }) => ({ id, title })),
    })
  }),

  'auction.split_order.get_price': requires(['goods_grade_id', 'goods_id'], ({ goods_grade_id }) => {
    const grade = byId(grades, goods_grade_id)
    // The grade alone sets the prices: for the lowest one they are 4,000, 6,000, 8,000 and 8,001
    // cents.
    return grade ? done({ prices: splitPrices(grade) }) : refuse('档次不存在')
  }),

  'auction.pledge.get_rank_list': inStage(free, () => done({ list: ranks })),

  'auction.pledge.pledge_order': inStage(free, (holding, member, { rankid }) => {
    const rank = byId(ranks, rankid)
    if (!rank) return refuse('质押天数不存在')
    holding.stage = 'pledged'
    log(member, pledgeLog, pledgeRow(holding.order_sn, rank.day, now()))
    later(() => (holding.stage = 'held'), rank.day * DAY)
    return done()
  }),

  'auction.log.deliver_bonus': holdings.any(({ title, deliver }) =>
    done({ goods: { title, change_coin: 30, send_credit: 10 }, deliver: deliver ?? 0 }),
  ),

  'auction.log.deliver': inStage(free, (holding, member) => {
    // Pending (0) and granted (1) both block; a negative status leaves room for a new application.
    if (holding.deliver && holding.deliver.status >= 0) return refuse('请勿重复申请')
    holding.deliver = { status: 0, remark: '' }
    later(() => {
      holding.deliver = { status: 1, remark: '' }
      // Applying left the stage as it was, so the goods may have been sold or pledged since; then
      // there is no bonus. Otherwise goods at 20,000 cents bring 6,000 in coin and 160 in
      // `credit1`.
      if (!free.includes(holding.stage)) return
      holding.stage = 'toCollect'
      move(member, 'coin', Math.round(holding.price * 0.3), '交割奖励')
      move(member, 'credit1', Math.round(holding.price / 125), '交割奖励')
    })
    return done()
  }),
})

const swap = inStage(
  collectable,
  (holding, member) => {
    holding.stage = 'swapped'
    // The whole price is credited, including any part that was paid in coin.
    move(member, 'fuel', holding.price, `摘挂置换：${holding.title}`)
    return done()
  },
  'user_goods_id',
)
/**
 * Without `goods_infos` an empty list reaches `split`, which refuses its total of zero.
 */
const applySplit = inStage(
  free,
  (holding, member, { goods_infos }) => split(member, holding, JSON.parse(goods_infos || '[]')),
  'user_goods_id',
)

export default defineZone({
  routes: {
    ...routes,
    ...forPayers({ 'auction.fuel.fuel_barter': swap }),
    ...forPayers({ 'auction.split_order.apply_split': applySplit }, 'password'),
    ...logRoutes(pledgeLog),
  },
  history: [
    sampleLog(
      pledgeLog,
      (day, at) => pledgeRow(`ZG${at.replace(/\D/g, '')}${80_000 + day}`, day === 1 ? 30 : 1, at),
      6,
    ),
  ],
})
