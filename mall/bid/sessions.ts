/*
 * Runs the auction sessions: which one is on, what lots it offers, and pre-orders with their
 * deposits. A session's state is not stored; `sessionOf` works it out from the clock on each call,
 * and both the routes here and the purchases rely on its `status_type`. The set of pre-ordered
 * sessions is kept per member, guards against a second deposit and feeds `sub_status`. A pre-order
 * passes its checks before money moves, and is then remembered and logged.
 */
import {
  amount,
  amountsOf,
  balanceOf,
  byId,
  defineZone,
  done,
  formatTime,
  forMembers,
  forPayers,
  HOUR,
  log,
  logOf,
  logRoutes,
  memberState,
  move,
  now,
  nowMs,
  page,
  picture,
  refuse,
  requires,
  sampleLog,
  SECOND,
  sumOf,
  timeSlots,
  type Member,
} from '../core/index.ts'
import { gradeRows, grades, isInGrade, lotRow, lotsOf } from './lots.ts'
import { standingOf } from './members.ts'

/** `turn` is the hour in which a session runs, counted from that of the visit. They come round every four hours. */
const timetable = [
  { id: 1, title: '臻选专场', turn: 0 },
  { id: 2, title: '星光专场', turn: 1 },
  { id: 3, title: '夜市专场', turn: 2 },
  { id: 4, title: '晨曦专场', turn: 3 },
  { id: 5, title: '幸运专场' },
  { id: 11, title: '置换金专场', isFund: true },
]
const logo = picture('amphora')

/** A session as it stands now. One without a turn runs every hour. */
export function sessionOf(id?: number | string) {
  const entry = byId(timetable, id)
  if (!entry) return
  const [, first] = timeSlots({ length: HOUR, gap: 0 })
  // `wait` follows from this: in hour 0, turns 0 to 3 give 0, 1, 2 and -1; in hour 1 they give -1,
  // 0, 1 and 2. Adding 4 before the second remainder keeps that remainder from going negative as
  // the hours grow.
  const hour = Math.floor((nowMs() - first.start) / HOUR)
  /** In how many hours it runs; -1 for the one that is just over. */
  const wait = entry.turn === undefined ? 0 : ((((entry.turn - hour + 1) % 4) + 4) % 4) - 1
  const start = first.start + (hour + wait) * HOUR
  const clock = (ms: number) => formatTime(ms).slice(11)
  // Taking `wait` from 3 gives 4 for over, 3 for running, 2 for open to pre-orders and 1 for not
  // open yet. States change on the hour, so `lefttime` counts to the end of the current hour,
  // except for a session that is over.
  return {
    ...entry,
    number: entry.id,
    status_type: 3 - wait,
    statusstr: ['本场已结束', '摘挂进行中', '预购中', '预购未开始'][wait + 1]!,
    lefttime: wait < 0 ? 0 : Math.ceil((first.start + (hour + 1) * HOUR - nowMs()) / SECOND),
    buy_time: `${clock(start)}-${clock(start + HOUR)}`,
    sub_time: `${clock(start - HOUR)}-${clock(start)}`,
  }
}
type ListingSession = NonNullable<ReturnType<typeof sessionOf>>

const preordersOf = memberState(() => new Set<number>())
/** A running session counts as pre-ordered, so that there is always one to enter. */
const sub_status = (member: Member, { id, status_type }: ListingSession) =>
  Number(status_type === 3 || preordersOf(member).has(id))

const preorderLog = 'auction.subsession.subLog'
/** A pre-order freezes a tenth of its grade's highest price. */
const depositOf = (grade: (typeof grades)[number]) => grade.max / 10

const routes = forMembers({
  'auction.get_session_list': (_, member) => {
    const { owesDelivery, takesPreorders } = standingOf(member)
    // Finished sessions carry the highest number, 4, so the sort tests for them first and sends
    // them to the end: the order is 3, 2, 1, 4.
    const sessions = timetable
      .map(({ id }) => sessionOf(id)!)
      .map((session) => ({ ...session, sub_status: sub_status(member, session) }))
      .toSorted((a, b) => Number(a.status_type === 4) - Number(b.status_type === 4) || b.status_type - a.status_type)
    const assets = ['credit2', 'credit1', 'fuel', 'contribution', 'hang_credit', 'shop_credit', 'virtual_credit1']
    return done({
      logo,
      is_sub: Number(takesPreorders),
      list: sessions.filter(({ isFund }) => !isFund),
      coin_session_list: sessions.filter(({ isFund }) => isFund),
      member: {
        id: member.mid,
        ...amountsOf(member, assets),
        profit_total: sumOf(logOf(member, 'auction.user_profit_list'), 'price'),
        delivery: Number(owesDelivery),
        is_designated_buyer: Number(owesDelivery),
      },
    })
  },

  'auction.check_auction': requires(['sessionid'], ({ sessionid }) => {
    const session = sessionOf(sessionid)
    // An unknown id fails this test too and gets the fallback message.
    if (session?.status_type !== 3) return refuse(session?.statusstr ?? '场次不存在')
    return done({ goods_url: 'auction.get_session_goods', new_price: 0, show_acquiring: Number(!session.isFund) })
  }),

  'auction.get_session_goods': requires(['page', 'sessionid', 'user_id'], (fields, member, visit) => {
    if (!standingOf(member).isQualified) return refuse('您还没有摘挂资格，购买指定商品即可获得', -1)
    const lots = lotsOf(visit, fields.sessionid).filter(({ title }) => title.includes(fields.keywords?.trim() ?? ''))
    // Pages are counted with the same 9 that cuts the list: 104 lots make 12 pages.
    return done({ total_page: Math.ceil(lots.length / 9), list: page(lots.map(lotRow), fields, 9).list })
  }),

  'auction.subsession.subSessionGoods': requires(['page', 'session_id'], (fields, member, visit) => {
    const session = sessionOf(fields.session_id)
    if (!session) return refuse('场次不存在')
    const hasPreordered = sub_status(member, session)
    const grade = byId(grades, fields.goods_grade_id)
    // Without a known grade the answer is the session and the grades to choose from; with one it
    // is that grade's lots and whether a pre-order can be submitted.
    if (!grade) return done({ session: { ...session, logo, sub_status: hasPreordered }, goods_grades: gradeRows })
    const isOpen = session.status_type === 2
    const lots = lotsOf(visit, session.id).filter(({ price }) => isInGrade(grade, price))
    return done({
      ...page(lots.map(lotRow), fields),
      submit_status: Number(isOpen && !hasPreordered),
      submit_status_name: !isOpen ? session.statusstr : hasPreordered ? '已预购' : '确认预购',
    })
  }),
})

const preorder = requires(['session_id', 'type', 'goods_infos'], (fields, member: Member) => {
  const session = sessionOf(fields.session_id)
  // Only the first entry counts; an empty list gives no grade and is refused below.
  const grade = byId(grades, JSON.parse(fields.goods_infos)[0]?.goods_grade_id)
  if (session?.status_type !== 2 || !grade) return refuse('该场次不在预购时间内')
  if (preordersOf(member).has(session.id)) return refuse('您已预购过本场次')
  // For the third grade, which ends at 20,000 cents, the deposit is 2,000. It moves from the
  // balance to the frozen credit, so the two movements must stay equal.
  const deposit = depositOf(grade)
  if (balanceOf(member, 'credit2') < deposit) return refuse('余额不足')
  move(member, 'credit2', -deposit, `${session.title}预购冻结`)
  move(member, 'frozen_credit2', deposit, `${session.title}预购冻结`)
  preordersOf(member).add(session.id)
  log(member, preorderLog, preorderRow(grade, now(), 0))
  return done()
})

/**
 * The status plus one picks the label, so -1 reads as returned, 0 as frozen and 1 as completed.
 */
const preorderRow = (grade: (typeof grades)[number], createtime: string, status: -1 | 0 | 1) => ({
  goods_grade_title: grade.title,
  createtime,
  status,
  status_name: ['已退回', '冻结中', '已成交'][status + 1],
  frozen_amount: amount(depositOf(grade)),
  frozen_credit_name: '余额',
})

/**
 * Samples whose day divides by three show returned deposits, the others completed ones.
 */
export default defineZone({
  routes: {
    ...routes,
    ...forPayers({ 'auction.subsession.subSession': preorder }, 'password'),
    ...logRoutes(preorderLog),
    'auction.burying.point': requires(['point_type'], () => done()),
  },
  history: [sampleLog(preorderLog, (day, at) => preorderRow(grades[day % grades.length]!, at, day % 3 ? 1 : -1))],
})
