/*
 * Runs the members' funds around bidding: freeing the replacement fund, joining the bonus, turning
 * rewards into balance, buying goods with virtual points and claiming the newcomer right. The info
 * routes and the submissions work out limits with the same helpers, so what a page offers is what
 * the submission accepts. Each submission checks first and then books paired movements, so that
 * every ledger explains its own balance. Quantities are held in hundredths and formatted only for
 * replies.
 */
import {
  amount,
  amountOf,
  amountsOf,
  balanceOf,
  byId,
  cents,
  DAY,
  defineZone,
  done,
  formatTime,
  forMembers,
  forPayers,
  ledgerOf,
  log,
  logRoutes,
  memberState,
  move,
  now,
  nowMs,
  page,
  parseTime,
  refuse,
  requires,
  sampleBalance,
  sampleLedger,
  sampleLog,
  toSeconds,
  type Fields,
  type Member,
} from '../core/index.ts'
import type { Goods } from '../core/shop/index.ts'
import { gradeRows, grades, wares, waresIn } from './lots.ts'

/** The funds' own ledgers tell the time in seconds. */
const stampedLedger = (member: Member, credit: string, fields: Fields) =>
  page(
    ledgerOf(member, credit).map((entry) => ({ ...entry, createtime: toSeconds(parseTime(entry.createtime)) })),
    fields,
  )

/** Each step spends 100 of performance value and frees 50 of the replacement fund. */
const [stepKpi, stepCoin] = [10_000, 5000]
/**
 * The scarcer fund sets the number of whole steps. With 25,000 of kpi and 12,000 of frozen coin,
 * the ratios are 2.5 and 2.4, so two steps are possible.
 */
const stepsOf = (member: Member) =>
  Math.floor(Math.min(balanceOf(member, 'kpi') / stepKpi, balanceOf(member, 'frozen_coin') / stepCoin))

/** The reward fund turns into balance as far as the delivery fund matches it. */
const rewardOf = (member: Member) => Math.min(balanceOf(member, 'reward_amount'), balanceOf(member, 'delivery_amount'))

/**
 * In hundredths, so the page shows 1000.
 */
const minJoin = 100_000
/**
 * Serves both as the name of the log and as the route that lists it, so the two cannot drift
 * apart.
 */
const exchangeLog = 'auction.virtual_credit.get_list'
/**
 * Used for real exchanges and for sample rows alike. The order number joins the digits of the time
 * with the goods id, so buying the same goods twice within one time stamp would repeat it.
 */
const exchangeRow = ({ id, title, thumbs, marketprice }: Goods, createtime: string) => ({
  ordersn: `XN${createtime.replace(/\D/g, '')}${id}`,
  title,
  thumb: thumbs[0],
  product_num: 1,
  price: marketprice,
  virtual_credit1: marketprice,
  createtime,
})

/**
 * A time of 0 means that the right has not been claimed.
 */
const newcomerRightOf = memberState(() => ({ claimedAt: 0 }))
const newcomerTerms = { new_user_day: 7, new_user_min: 3 }

const routes = forMembers({
  'auction.log.get_coin_log': requires(['page'], (fields, member) =>
    done({
      data: {
        ...amountsOf(member, ['coin', 'frozen_coin', 'kpi', 'join_bonus_coin']),
        can_free_coin: amount(stepsOf(member) * stepCoin),
        kpi_cost: amount(stepsOf(member) * stepKpi),
        each_kpi: stepKpi / 100,
        free_coin: stepCoin / 100,
        each_reward_kpi: 1,
      },
      ...stampedLedger(member, 'coin', fields),
    }),
  ),
  'auction.log.get_frozen_coin_log': (fields, member) => done(stampedLedger(member, 'frozen_coin', fields)),

  'auction.log.unfreeze_coin': requires(['kpi', 'coin'], ({ kpi, coin }, member) => {
    // Counted afresh, because the balances may have changed since the page was loaded.
    const steps = stepsOf(member)
    // The client must send exactly the full amounts for all possible steps; a part of them is
    // refused too. For two steps that is 20,000 of kpi and 10,000 of coin.
    if (!steps || cents(kpi) !== steps * stepKpi || cents(coin) !== steps * stepCoin) return refuse('可兑换数量已变动')
    move(member, 'kpi', -cents(kpi), '解冻置换金')
    move(member, 'frozen_coin', -cents(coin), '业绩值解冻')
    // Frees the same quantity that left the frozen ledger, so the two coin balances together stay
    // the same while kpi is used up.
    move(member, 'coin', cents(coin), '冻结置换金兑换')
    return done()
  }),

  'auction.log.join_bonus_coin_info': (_, member) =>
    done({ join_coin_times: minJoin / 100, coin: amountOf(member, 'coin'), time_confine: '每日00:00-24:00' }),
  'auction.log.join_bonus_coin_log': (fields, member) => done(page(ledgerOf(member, 'join_bonus_coin'), fields)),

  'auction.log.join_bonus_coin_event': requires(['coin'], ({ coin }, member) => {
    // The negated form also refuses input that is not a number, which would slip through a plain
    // "less than" test.
    if (!(cents(coin) >= minJoin)) return refuse('未达到最低参与数量')
    if (cents(coin) > balanceOf(member, 'coin')) return refuse('可用置换金不足')
    move(member, 'coin', -cents(coin), '参与分红')
    // The stake is moved to a ledger of its own, so it no longer counts as available coin.
    move(member, 'join_bonus_coin', cents(coin), '置换金参与分红')
    return done()
  }),

  'auction.reward.get_reward': requires(['page'], (fields, member) =>
    done({
      data: {
        ...amountsOf(member, ['reward_amount', 'delivery_amount', 'kpi']),
        can_amount: amount(rewardOf(member)),
        each_reward_kpi: 0,
        remark: '每1奖励金+1交割金，可兑换1元余额',
      },
      ...stampedLedger(member, 'reward_amount', fields),
    }),
  ),

  'auction.reward.exchange': requires(['exchange_amount'], ({ exchange_amount }, member) => {
    const num = cents(exchange_amount)
    // With 3000 of reward and 800 of delivery, at most 800 can be exchanged. Zero, negative and
    // non-numeric amounts fail here as well.
    if (!(num > 0 && num <= rewardOf(member))) return refuse('可兑换金额不足')
    move(member, 'reward_amount', -num, '兑换余额')
    move(member, 'delivery_amount', -num, '兑换余额')
    // Each unit of balance uses up one unit of both funds: exchanging 800 takes 800 from each and
    // adds 800, not 1600.
    move(member, 'credit2', num, '奖励金兑换')
    return done()
  }),

  'auction.virtual_credit.get_goods': requires(['page'], (fields) => {
    const grade = byId(grades, fields.goods_grade_id)
    // Without a known grade the reply holds the list of grades to choose from, and no goods.
    if (!grade) return done({ goods_grades: gradeRows })
    const rows = waresIn(grade).map(({ id, title, thumb, marketprice }) => ({
      id,
      title,
      thumb,
      start_price: marketprice,
    }))
    return done(page(rows, fields, 10))
  }),

  'auction.new_user': (_, member) => {
    const { claimedAt } = newcomerRightOf(member)
    if (!claimedAt) return done({ set: newcomerTerms })
    // The right lasts seven days from the claim. Its status is 1 before that moment and 2 from
    // then on, worked out on each request, so nothing has to expire it.
    const end = claimedAt + newcomerTerms.new_user_day * DAY
    const new_user = { status: nowMs() < end ? 1 : 2, createtime: formatTime(claimedAt), offtime: formatTime(end) }
    return { status: 0, result: { set: newcomerTerms, new_user } }
  },

  'auction.get_new_user': (_, member) => {
    // The stored time doubles as the mark of a claim, so an expired right cannot be claimed again.
    if (newcomerRightOf(member).claimedAt) return refuse('您已领取过新人权益')
    newcomerRightOf(member).claimedAt = nowMs()
    return done()
  },
})

const exchangePoints = requires(['goods_id'], ({ goods_id }, member: Member) => {
  const ware = byId(wares, goods_id)
  if (!ware) return refuse('商品不存在')
  // Checked against the current price of the goods, not one sent by the client, and the same price
  // is deducted below.
  if (cents(ware.marketprice) > balanceOf(member, 'virtual_credit1')) return refuse('虚拟积分不足')
  move(member, 'virtual_credit1', -cents(ware.marketprice), `兑换商品：${ware.title}`)
  // Logged after the deduction, so a refused exchange leaves no order behind.
  log(member, exchangeLog, exchangeRow(ware, now()))
  return done()
})

/**
 * The exchange is wrapped separately as a paying route with the `password` field. In the history,
 * the opening balances of hang_credit and join_bonus_coin come before their repeating movements,
 * some of which are deductions. The sample exchanges step through the goods three at a time and
 * wrap around at the end of the list.
 */
export default defineZone({
  routes: {
    ...routes,
    ...forPayers({ 'auction.virtual_credit.exchange': exchangePoints }, 'password'),
    ...logRoutes(exchangeLog),
  },
  history: [
    sampleBalance('hang_credit', 2_000_000, '开通摘挂赠送额度'),
    sampleLedger('hang_credit', [
      ['转售成交返还额度', 26_800],
      ['摘挂购买', -25_900],
    ]),
    sampleLedger('coin', [
      ['交割奖励', 18_600],
      ['摘挂抵扣', -2590],
      ['冻结置换金兑换', 5000],
    ]),
    sampleLedger(
      'frozen_coin',
      [
        ['交割奖励冻结', 12_000],
        ['业绩值解冻', -5000],
      ],
      44,
    ),
    sampleLedger(
      'kpi',
      [
        ['邀请新会员', 8000],
        ['邀请新会员', 5000],
        ['解冻置换金', -10_000],
      ],
      45,
    ),
    sampleBalance('join_bonus_coin', 200_000, '置换金参与分红'),
    sampleLedger('join_bonus_coin', [['每日分红发放', -1260]], 30),
    sampleLedger(
      'reward_amount',
      [
        ['团队摘挂奖励', 3260],
        ['分享奖励', 1580],
        ['兑换余额', -2000],
      ],
      45,
    ),
    sampleLedger(
      'delivery_amount',
      [
        ['交割成功奖励', 2800],
        ['兑换余额', -2000],
      ],
      44,
    ),
    sampleLedger(
      'virtual_credit1',
      [
        ['摘挂成交赠送', 4800],
        ['摘挂成交赠送', 3600],
        ['兑换商品', -6900],
      ],
      60,
    ),
    sampleLog(exchangeLog, (day, at) => exchangeRow(wares[(day * 3) % wares.length]!, at), 12),
  ],
})
