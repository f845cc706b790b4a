import {
  amount,
  cents,
  DAY,
  daysAgo,
  formatDate,
  now,
  nowMs,
  orderBook,
  refuse,
  type BookedOrder,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { wares } from './lots.ts'
import { DEBTOR } from './members.ts'

/** What can become of goods that a member has taken: the status that the client reads, and the tab that lists them. */
const stages = {
  unpaid: { status: 5, tab: 0, text: '待支付' },
  held: { status: 0, tab: 1, text: '待转售' },
  pledged: { status: 6, tab: 1, text: '质押中' },
  reselling: { status: 1, tab: 2, text: '转售中' },
  consigned: { status: 1, tab: 8, text: '寄售中' },
  splitting: { status: 5, tab: 9, text: '拆单中' },
  unsold: { status: 3, tab: 4, text: '已流售' },
  toCollect: { status: 4, tab: 5, text: '待提货' },
  sold: { status: 2, tab: 3, text: '已售出' },
  collected: { status: 4, tab: 0, text: '已提货' },
  swapped: { status: 4, tab: 0, text: '已置换' },
  split: { status: 4, tab: 0, text: '已拆单' },
}
type Stage = keyof typeof stages

export interface Holding extends BookedOrder {
  stage: Stage
  title: string
  thumb: string
  /** In cents: its price, and how much of that the replacement fund paid. */
  price: number
  coin: number
  is_send: 0 | 1
  paytime: string
  /** The date for which it is on sale. */
  session_time?: string
  is_high?: 1
  is_special_mall?: 1
  special_goods?: 1
  /** The application for its delivery: 0 under review, 1 approved, -1 refused. */
  deliver?: { status: -1 | 0 | 1; remark: string }
}

/** Their ids run from 90001. */
const past = (): (Partial<Holding> & { stage: Stage })[] => [
  { stage: 'sold' },
  { stage: 'sold', coin: 1200 },
  { stage: 'toCollect', is_send: 0 },
  { stage: 'unsold' },
  { stage: 'splitting', is_high: 1, price: 236_000 },
  { stage: 'consigned', is_special_mall: 1, session_time: formatDate(nowMs()) },
  { stage: 'reselling', session_time: formatDate(nowMs() + DAY) },
  { stage: 'reselling', session_time: formatDate(nowMs()) },
  { stage: 'pledged' },
  { stage: 'held', deliver: { status: -1, remark: '商品持有未满三天，请稍后再申请' } },
  { stage: 'held', is_special_mall: 1, special_goods: 1 },
  { stage: 'held', is_special_mall: 1 },
  { stage: 'held', is_high: 1, price: 120_000 },
  { stage: 'held' },
  { stage: 'held', coin: 1500 },
]

function pastHoldings(member: Member) {
  const samples = member.mid === DEBTOR ? [{ stage: 'unpaid' as const }] : member.hasHistory ? past() : []
  return samples.map((sample, n) => {
    const { title, thumbs, marketprice } = wares[(n * 5 + 2) % wares.length]!
    const at = sample.stage === 'unpaid' ? now() : daysAgo((samples.length - n) * 0.93)
    const bought = { title, thumb: thumbs[0]!, price: cents(marketprice), coin: 0, is_send: 1 as const }
    return { ...bought, create_time: at, paytime: at, ...sample }
  })
}

export const holdings = orderBook<Holding>('ZG', 90_001, pastHoldings)

/** A purchase has an id of its own in the payment log. */
export const logIdOf = ({ id }: Holding) => id + 500_000

/** What a resale brings the member, in cents. */
export const profitOf = ({ price }: Holding) => Math.round(price * 0.03)

export const isInTab = ({ stage }: Holding, tab: string) => stages[stage].tab === Number(tab)
export const isFree = ({ stage }: Holding) => stage === 'held' || stage === 'unsold'

/** A route about the holding whose id is in `field`, which must be in one of these stages. */
export const inStage = (
  allowed: Stage[],
  handler: (holding: Holding, member: Member, fields: Fields, visit: Session) => Reply,
  field?: string,
) =>
  holdings.any(
    (holding, ...rest) =>
      allowed.includes(holding.stage)
        ? handler(holding, ...rest)
        : refuse(`该订单${stages[holding.stage].text}，不能进行此操作`),
    field,
  )

export const holdingRow = (holding: Holding) => ({
  id: holding.id,
  status: stages[holding.stage].status,
  statusstr: stages[holding.stage].text,
  ordersn: [{ ordersn: holding.order_sn }],
  title: holding.title,
  thumb: holding.thumb,
  product_num: 1,
  price: amount(holding.price),
  now_price: amount(holding.price + profitOf(holding)),
  profit_owner: amount(profitOf(holding)),
  today: Number(holding.session_time === formatDate(nowMs())),
  session_time: holding.session_time,
  ...(holding.stage === 'sold' && {
    sale_ordersn: holding.order_sn.replace('ZG', 'ZS'),
    nickname: ['苏晚晴', '老赵的茶铺', '顾一舟'][holding.id % 3],
    userid: 100 + (holding.id % 3),
  }),
  is_deliver: holding.deliver ? (holding.deliver.status < 0 ? -1 : 1) : 0,
  is_sale: 1,
  is_high: holding.is_high ?? 0,
  is_special_mall: holding.is_special_mall ?? 0,
  special_goods: holding.special_goods ?? 0,
})

export const purchaseRow = (holding: Holding) => ({
  ...holdingRow(holding),
  ordersn: holding.order_sn,
  createtime: holding.create_time,
  paytime: holding.paytime,
  goods_price: amount(holding.price),
  buy_price: amount(holding.price - holding.coin),
  coin: amount(holding.coin),
})
