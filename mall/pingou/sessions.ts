/*
 * Runs group buying in two-hour sessions that are computed from the clock, so that no session or
 * group is stored. An id gives a session its hours and phase, and the same id fills its ten places
 * with goods. A purchase goes through a shared check of group, phase and number before its price
 * is handed on. Joining takes the payment, adds a waiting order and sets a draw for a minute
 * later. That draw stores a prize or calls for the refund, and a lost order stays in the member's
 * list of rewards until it is claimed.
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
  formatTime,
  forMembers,
  forPayers,
  HOUR,
  isInWallets,
  later,
  lotRows,
  lotsFor,
  memberState,
  MINUTE,
  move,
  now,
  nowMs,
  page,
  refuse,
  requires,
  shortage,
  timeSlots,
  toSeconds,
  type Fields,
  type Member,
} from '../core/index.ts'
import { goods, type Goods } from '../core/shop/index.ts'
import { assetNames, groupOrders, paidWith, payText, rewardFor, Stage, storePrize, type GroupOrder } from './orders.ts'

// Sessions follow each other without a gap, on whole hours. Session 1 is the one that runs when the visit begins.

const LENGTH = 2 * HOUR
/**
 * Indexed by `open_status`, which starts at 1, so the first name is a filler.
 */
const phaseNames = ['', '即将开售', '立即拼购', '结算中', '已结束']

/**
 * The start of session 1 in milliseconds, cut down to a whole hour. Session ids count from here,
 * and orders refer to those ids.
 */
const firstStart = () => Math.floor(timeSlots({ length: LENGTH })[1].start / HOUR) * HOUR
/**
 * Five hours after the first start gives floor(2.5) + 1 = 3. At the exact end of a session the
 * next one already runs.
 */
const runningId = () => Math.floor((nowMs() - firstStart()) / LENGTH) + 1

/**
 * Works for ids below 1 too: session 0 starts two hours before session 1.
 */
function sessionOf(id: number) {
  const start = firstStart() + (id - 1) * LENGTH
  // The cut takes off the date. What is left begins with the hour, which picks the title: 14 / 6
  // rounds down to 2, the third name.
  const open_time = formatTime(start).slice(11)
  const ahead = id - runningId()
  // An `ahead` of 1 or more gives 1, 0 gives 2 (on sale), -1 gives 3 (settling) and -2 gives 4
  // (over). The minimum keeps older sessions at 4.
  const open_status = ahead > 0 ? 1 : Math.min(2 - ahead, 4)
  return {
    id,
    title: ['凌晨场', '上午场', '下午场', '晚间场'][Math.floor(parseInt(open_time) / 6)],
    open_time,
    left_time: toSeconds(ahead > 0 ? start : start + LENGTH),
    open_status,
    open_status_name: phaseNames[open_status],
  }
}

/** The running session first, then those to come, and last the two that are over. */
const sessionList = () => [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, -1, -2].map((ahead) => sessionOf(runningId() + ahead))

/** The lists of a session, how many goods each has, and the assets that pay for them. */
const sections = [
  { key: 'list', count: 4, credits: ['credit2', 'credit_xfj', 'coupon'] },
  { key: 'e_list', count: 2, credits: ['e_credit', 'credit2'] },
  { key: 't_list', count: 2, credits: ['credit1', 'credit2'] },
  { key: 'expense_list', count: 2, credits: ['expense_credit', 'credit2'] },
]
/**
 * One entry for each card of a session, so that the index of a place also tells its section.
 */
const places = sections.flatMap((section) => Array.from({ length: section.count }, () => section))

/** The groups of a session. Session 1 begins with the goods 1001, 1016 and 1031. */
function groupsOf(session_id: number, member?: Member) {
  const session = sessionOf(session_id)
  // Sample orders of the past have no `session_id`, so they match no session here.
  const joins = member ? groupOrders.of(member).filter((order) => order.session_id === session_id) : []
  return places.map((section, n) => {
    // Place 1 of session 2 takes index 15 + 4 = 19. The remainder is negative for some places of
    // sessions before 1, and `at` then counts from the end of the goods.
    const item: Goods = goods.at((n * 15 + (session_id - 1) * 4) % goods.length)!
    const drawing_num = [10, 5, 20][n % 3]!
    // One group of the running session is full already.
    const open_status = session.open_status === 2 && n === 3 ? 3 : session.open_status
    // The made-up part runs from 1 to `drawing_num` - 2, so it never fills a group: place 0 has 1
    // + 5 % 8 = 6 of 10. The member's own orders come on top, found by the identity of the goods
    // object.
    const joined = 1 + ((n * 7 + 5) % (drawing_num - 2)) + joins.filter((order) => order.goods === item).length
    const card = {
      id: item.id,
      thumb: item.thumbs[0],
      title: item.title,
      subtitle: item.subtitle,
      start_price: item.minprice,
      drawing_num,
      show_num: open_status === 1 ? 0 : open_status === 2 ? Math.min(joined, drawing_num) : drawing_num,
      open_status,
      open_status_name: phaseNames[open_status],
    }
    return { id: item.id, item, section, card, session }
  })
}

type Group = ReturnType<typeof groupsOf>[number]
/**
 * A session id that is no number becomes session 0, which is over its selling phase, so a purchase
 * there is refused.
 */
const groupOf = ({ session_id, goods_id }: Fields) => byId(groupsOf(Number(session_id) || 0), goods_id)

/** A route about a purchase in a group that is on sale. */
const purchaseRoute = (
  handler: (group: Group, price: number, fields: Fields, member: Member) => ReturnType<typeof done>,
) =>
  requires(['session_id', 'goods_id', 'buy_num'], (fields, member: Member) => {
    const group = groupOf(fields)
    if (!group) return refuse('商品不存在')
    // Read from the card and not from the session, because the full group must be refused while
    // its session still runs.
    if (group.card.open_status !== 2) return refuse('该商品当前不可拼购')
    // The number is still text here. The pattern keeps out an empty text, zero, signs and
    // fractions before it is multiplied.
    if (!/^[1-9]\d*$/.test(fields.buy_num)) return refuse('购买数量错误')
    return handler(group, cents(group.item.minprice) * Number(fields.buy_num), fields, member)
  })

const costIn = (credit: string, price: number) => [{ credit, name: assetNames[credit]!, cents: price }]

/** Rewards of lost draws, until they are claimed. One sample member begins with one. */
const rewardsOf = memberState((member) =>
  member.mid === 3 ? [groupOrders.of(member).find(({ stage }) => stage === Stage.lost)!] : [],
)

/** A member's draws go by turns: won, lost, group not formed. */
const drawsOf = memberState(() => ({ count: 0 }))

/**
 * The stage has to be set first, since `rewardFor` reads it: a price of 10000 gives 1000 when won
 * and 200 when lost.
 */
function draw(order: GroupOrder, member: Member, refund: () => void) {
  order.compute_time = now()
  order.stage = [Stage.toShip, Stage.lost, Stage.notFormed][drawsOf(member).count++ % 3]!
  if (order.stage === Stage.toShip) {
    storePrize(order)
    return move(member, 'expense_credit', rewardFor(order), '拼中奖励')
  }
  // Both a lost draw and a group that was not formed get here, but only the lost one earns a
  // reward. It is kept as an order and paid out when the member claims it.
  refund()
  if (order.stage === Stage.lost) rewardsOf(member).push(order)
}

const join = purchaseRoute(({ item, section, session }, price, fields, member) => {
  const address = byId(member.addresses, fields.address_id)
  if (!address) return refuse('收货地址不存在')
  const credit = fields.pay_type || section.credits[0]!
  // The asset comes from the request, so it must be one that the section of these goods accepts.
  if (!section.credits.includes(credit)) return refuse('该商品不支持此支付方式')

  rewardsOf(member) // the sample reward is looked up before any new draw is lost
  // Both depend on what the member holds, so they are worked out before `charge` changes it.
  const [payment, lots] = [paidWith(member, credit, price), lotsFor(member, credit, price)]
  const refusal = charge(member, costIn(credit, price), '参与拼购')
  if (refusal) return refusal
  const num = Number(fields.buy_num)
  // One unit of quota goes for each piece, so 2 pieces take 200 hundredths. It is taken in full or
  // not at all, and a member with less still joins.
  if (balanceOf(member, 'quota_credit') >= num * 100) move(member, 'quota_credit', -num * 100, '参与拼购')

  const order = groupOrders.add(member, {
    ...payment,
    kind: 'group',
    stage: Stage.waiting,
    session_id: session.id,
    goods: item,
    num,
    price,
    address: { ...address },
    remark: fields.remark ?? '',
  })
  const paid = lots.reduce((sum, lot) => sum + lot.num, 0)
  // The answer does not wait for the draw. Until then the order stays in the waiting stage.
  later(() => draw(order, member, () => move(member, credit, paid, '拼购未中，原路退回', now(), lots)), MINUTE)
  return done()
})

export default defineZone({
  routes: {
    'groupbuy.session.get_session_list': requires(['page'], (fields) => done(page(sessionList(), fields, 8))),

    'groupbuy.session.get_session_goods_list': (fields, { member }) =>
      requires(['session_id'], ({ session_id }) => {
        // The member is passed on so that the cards count the member's own orders. A visitor
        // without one sees the made-up numbers.
        const groups = groupsOf(Number(session_id) || 0, member)
        const cardsOf = (key: string) => groups.filter(({ section }) => section.key === key).map(({ card }) => card)
        return done(Object.fromEntries(sections.map(({ key }) => [key, cardsOf(key)])))
      })(fields),

    'groupbuy.session.get_session_goods_detail': requires(['session_id', 'goods_id'], (fields) => {
      const group = groupOf(fields)
      if (!group) return refuse('商品不存在')
      const { card, item, session } = group
      const product_price = item.productprice || item.minprice
      return done({
        detail: { ...card, product_price, dispatchprice: '0.00', left_time: session.left_time, detail: item.content },
      })
    }),

    ...forMembers({
      'groupbuy.pay.buy_detail': purchaseRoute(({ card, section: { credits } }, price, { buy_num }, member) => {
        const credit = credits[0]!
        return done({
          address: defaultAddress(member) ?? false,
          goods: { ...card, dispatchprice: '0.00', pay_type: credit === 'e_credit' ? 2 : 1 },
          pay_str: payText(member, credit, price),
          pay_price_show: amount(price),
          loss_cquota_credit: amount(Number(buy_num) * 100),
          wallet_info: isInWallets(credit) ? lotRows(lotsFor(member, credit, price)) : [],
          pay_list: credits.map((type) => {
            // An empty text means that the asset can pay. The others stay in the list with their
            // reason.
            const err = shortage(member, costIn(type, price)) ?? ''
            return { type, name: `${assetNames[type]}支付`, err, pay_str: payText(member, type, price) }
          }),
        })
      }),

      'groupbuy.order.order_bonus_caution': (_, member) =>
        done({
          sen_status: rewardsOf(member).length ? 1 : 0,
          list: rewardsOf(member).map((order) => `未拼中奖励 ${amount(rewardFor(order))}元`),
        }),

      'groupbuy.order.order_bonus_get': (_, member) => {
        // Emptying the list before paying out makes a second claim find nothing.
        const claimed = rewardsOf(member).splice(0)
        for (const order of claimed) move(member, 'credit2', rewardFor(order), '拼购未拼中奖励')
        return claimed.length ? done() : refuse('暂无可领取的奖励')
      },
    }),

    ...forPayers({ 'groupbuy.pay.buy': requires(['address_id'], join) }, 'pay_pass'),
  },
  nav: [{ title: '拼购', icon: 'party-popper', link: 'pingou/index' }],
  menu: { 拼购: { 确认拼购订单: 'pingou/order/confirm?goodsid=1001&playid=1&total=2' } },
  samples: {
    'pingou/goods/goods': ['id=1001&playid=1', 'id=1005&playid=2'],
    'pingou/order/confirm': ['goodsid=1001&playid=1&total=2', 'goodsid=1061&playid=1'],
  },
})
