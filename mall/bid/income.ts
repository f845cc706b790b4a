/*
 * Answers with a member's titles and income summary, and lists single profits by type and date.
 * The summary, the list and the sample history share one log name, `listRoute`, so they stay in
 * step.
 */
import {
  defineZone,
  done,
  forMembers,
  incomeSummary,
  logOf,
  page,
  requires,
  sampleIncome,
  search,
  type IncomeKind,
} from '../core/index.ts'

/**
 * `sales.ts` and `sessions.ts` spell this name out to book and sum profits, so it must change
 * there as well.
 */
const listRoute = 'auction.user_profit_list'
/** The listing trade pays in one kind only, so no request names it. */
const kind: IncomeKind = [1, 'total_sum', ['转售收益', '分享奖励', '团队奖励', '管理奖励']]

export default defineZone({
  routes: forMembers({
    'auction.user_status': (_, member) =>
      done({
        status: member.hasHistory ? ['交易商', '区域代理'] : [],
        ...incomeSummary(member, listRoute, [kind], kind),
      }),

    [listRoute]: requires(['page', 'profitType'], (fields, member) => {
      const filter = {
        profit_type: fields.profitType,
        start_time: fields.dateStart ?? '',
        end_time: fields.dateEnd ?? '',
      }
      return done(page(search(logOf(member, listRoute), filter), fields))
    }),
  }),
  history: [
    sampleIncome(listRoute, [kind], ({ day }) => ({ send_mod_text: `${day % 2 ? '上午场' : '下午场'}摘挂成交` })),
  ],
})
