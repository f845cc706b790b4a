/*
 * Shows a member's balances on the home screen and pays out a daily release from frozen assets.
 * The screen's flag and the claim route both ask `hasRelease`, so the button and the check follow
 * one rule. Claiming records the day, which closes the release until the date changes.
 */
import {
  amount,
  amountOf,
  amountsOf,
  defineZone,
  done,
  formatDate,
  forMembers,
  memberState,
  move,
  nowMs,
  refuse,
  sampleLedger,
  type Member,
} from '../core/index.ts'

/** What the homes of E-purchase, dezo and the E special zone show. */
const shown = `credit2 e_credit expense_credit green_credit pack_credit shop_credit e_contribution credit_xfj credit1
  f_expense_credit fuel credit_activate f_point red_point credit_tq`.split(/\s+/)

/** What is released each day, in hundredths. */
const dailyRelease = { e_credit: 320, expense_credit: 1250, f_expense_credit: 180 }

const lastClaimOf = memberState(() => ({ day: '' }))
const today = () => formatDate(nowMs())
/**
 * Members without a history have no release at all; the others have one per calendar day, not per
 * 24 hours.
 */
const hasRelease = (member: Member) => !!member.hasHistory && lastClaimOf(member).day !== today()

/**
 * Once claimed, the amounts drop to zero together with the flag.
 */
const releaseFields = (member: Member) => ({
  e_credit_get: hasRelease(member) ? '1' : '0',
  ...Object.fromEntries(
    Object.entries(dailyRelease).map(([credit, num]) => [`${credit}_get_num`, amount(hasRelease(member) ? num : 0)]),
  ),
})

export default defineZone({
  routes: forMembers({
    'e_shop.index_detail': (_, member) =>
      done({
        detail: {
          ...amountsOf(member, shown),
          all_dividend_credit: amountOf(member, 'dividend_credit'),
          month_buy_limit: 10,
          ...releaseFields(member),
        },
      }),

    'e_shop.e_credit_get': (_, member) => {
      if (!hasRelease(member)) return refuse('今日已领取，请明日再来')
      lastClaimOf(member).day = today()
      for (const [credit, num] of Object.entries(dailyRelease)) {
        // Each release is a pair of moves, so the sum of frozen and free stays the same: 320
        // leaves `frozen_e_credit` and 320 enters `e_credit`, which is 3.20.
        move(member, `frozen_${credit}`, -num, '每日释放')
        move(member, credit, num, '每日释放')
      }
      return done()
    },
  }),
  history: [
    sampleLedger('shop_credit', [
      ['E购订单赠送购物积分', 1860],
      ['分红奖励', 420],
      ['兑换区购物抵扣', -1200],
    ]),
    sampleLedger('e_contribution', [
      ['E购订单赠送贡献值', 1500],
      ['划转至E购特区', -600],
    ]),
    sampleLedger('credit_activate', [
      ['购物获得激活额度', 4000],
      ['激活订单消耗', -1500],
    ]),
  ],
})
