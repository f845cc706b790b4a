/*
 * Moves balances between the E-credit assets and hands a running release order from one member to
 * another. Both transfer routes come from one factory, which checks the request before it
 * exchanges anything and gives back less than it takes. A gift whose bestow_type is
 * frozen_f_e_credit is routed to the release order handler instead, where the balances, the logs
 * of both members and the giver's order change together. The histories and sample queries share
 * one table of series numbers.
 */
import {
  amount,
  amountsOf,
  cents,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  giftRow,
  log,
  logGift,
  logOf,
  move,
  now,
  receiverOf,
  refuse,
  requires,
  sampleGifts,
  sampleGiftSides,
  sampleLog,
  sampleReleaseId,
  sampleReleases,
  type Member,
  type Session,
} from '../core/index.ts'

const warehouses = ['l_e_credit', 'frozen_l_e_credit', 'f_e_credit', 'frozen_f_e_credit']
const releaseOrders = 'auction.release.release_log_list'
/**
 * The history and releaseQuery both read these numbers, so a sample query keeps pointing at an
 * order from its own credit's series.
 */
const series = { e_credit: 31, l_e_credit: 32, f_e_credit: 33 }

/** A transfer loses a twentieth on its way. */
const gainOf = (num: number) => num - Math.ceil(num / 20)

/**
 * The keys of sources are the assets a member may receive, the values the assets that pay for
 * them. With change_type e_credit on the first route, 100.00 takes 10000 cents of l_e_credit and
 * gives 9500 of e_credit.
 */
const transfer = (sources: Record<string, string>, remark: string) =>
  requires(['change_type', 'change_num', 'walletid'], ({ change_type, change_num, walletid }, member: Member) => {
    const [source, num] = [sources[change_type], cents(change_num)]
    // The negated test also stops NaN from an unreadable number, which num <= 0 would let through.
    if (!source || !(num > 0)) return refuse('划转信息有误')
    return (
      exchange(member, { takes: { [source]: num }, gives: { [change_type]: gainOf(num) } }, remark, walletid) ?? done()
    )
  })

/** Gives all that a running release order of the freeze warehouse has left. It runs on for the receiver. */
const giveReleaseOrder = requires(
  ['release_log_id', 'mobile'],
  ({ release_log_id, mobile }, giver: Member, session: Session) => {
    // A text in place of a member is the reason for the refusal, so it has to be ruled out before
    // receiver.mobile is read.
    const receiver = receiverOf(session, giver, mobile)
    if (typeof receiver === 'string') return refuse(receiver)
    // The search covers the giver's own log and status 0 only, so an order that was already given
    // away is refused here, before any balance moves.
    const order = logOf(giver, releaseOrders).find(({ id, status }) => id === release_log_id && status === 0)
    if (!order) return refuse('该释放单不能转赠')
    // Taken before the order's amount_left is set to zero further down; the moves, the receiver's
    // copy and the gift log all use this value.
    const left = String(order.amount_left)
    // The same cents leave one member and reach the other: unlike a transfer, this gift loses
    // nothing on its way.
    move(giver, 'frozen_f_e_credit', -cents(left), `转赠给${receiver.mobile}`)
    move(receiver, 'frozen_f_e_credit', cents(left), `${giver.mobile}转赠`)
    // The copy must be made before the giver's order is closed, because the spread carries over
    // its status 0 and amount_left. What is left becomes the new full amount, with nothing
    // released of it yet.
    log(receiver, releaseOrders, {
      ...order,
      amount: left,
      amount_has: '0.00',
      remark: `${giver.mobile}转赠`,
      create_time: now(),
    })
    Object.assign(order, { status: 5, status_text: '已转赠', amount_bestow: left, amount_left: '0.00' })
    logGift(giver, receiver, {
      bestow_type: 'frozen_f_e_credit',
      order_sn: order.order_sn,
      bestow_num: left,
      gain_num: left,
    })
    return done()
  },
)

/**
 * The id is padded to eight digits: an id of 123 would give SF202600000123.
 */
function releaseQuery(credit: keyof typeof series) {
  const id = sampleReleaseId(3, series[credit], 2)
  return `id=${id}&sn=SF2026${id.padStart(8, '0')}`
}

/**
 * The change detail is only a preview, so an empty or unreadable number counts as 0 there, while
 * the transfer itself refuses it.
 */
export default defineZone({
  routes: {
    ...forMembers({
      'member.l_e_credit_change_detail': requires(['change_type'], ({ change_num = '' }) =>
        done({ detail: { gain_num: amount(gainOf(cents(change_num) || 0)) } }),
      ),
    }),
    ...forPayers({
      'member.l_e_credit_change': transfer(
        { e_credit: 'l_e_credit', frozen_f_e_credit: 'frozen_l_e_credit' },
        '锁仓库划转',
      ),
      'member.f_e_credit_change': transfer({ e_credit: 'f_e_credit' }, '冻结库划转'),
    }),
  },
  overrides: [{ when: { bestow_type: 'frozen_f_e_credit' }, routes: forPayers({ 'member.bestow': giveReleaseOrder }) }],
  extend: {
    'member.get_userinfo': (result, _, { member }) => void Object.assign(result.member, amountsOf(member!, warehouses)),
  },
  history: [
    sampleReleases('e_credit', series.e_credit),
    sampleReleases('l_e_credit', series.l_e_credit, (day) => ({ amount_change: day % 3 ? '0.00' : '12.00' })),
    sampleReleases('f_e_credit', series.f_e_credit, () => ({ amount_bestow: '0.00' })),
    ...Object.keys(series).map((credit) => sampleGifts(credit)),
    sampleLog('member.bestow_log', (day, at, member) => {
      const { giver, receiver } = sampleGiftSides(member, day)
      const num = amount(3000 * (1 + (day % 5)))
      return {
        ...giftRow(member, giver, receiver, at),
        bestow_type: 'frozen_f_e_credit',
        order_sn: `SF2026${70_000_000 + day}`,
        bestow_num: num,
        gain_num: num,
      }
    }),
    sampleLog('member.send_hxq_stock_log', (day, at) => ({
      type: day % 3 ? 2 : 1,
      credit_type: 'e_credit',
      remark: day % 3 ? 'E仓单兑出至岑衡所' : '岑衡所兑入E仓单',
      createtime: at,
      num: amount(day % 3 ? -500 * (1 + (day % 4)) : 1500),
    })),
  ],
  menu: {
    E购: {
      E仓单转赠: 'eshop/integral/gift',
      转赠锁仓库: 'eshop/suoku/gift',
      转赠冻结库: 'eshop/donku/gift',
      E购商品列表: 'eshop/goods/list',
      E购商品搜索: 'eshop/goods/search',
    },
  },
  samples: {
    'eshop/integral/records/detail': releaseQuery('e_credit'),
    'eshop/suoku/records/detail': releaseQuery('l_e_credit'),
    'eshop/donku/records/detail': releaseQuery('f_e_credit'),
    'eshop/donku/release/gift': { via: ['eshop/donku/records/release', '我要转赠'] },
  },
})
