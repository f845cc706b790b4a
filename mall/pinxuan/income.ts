/*
 * Builds the income routes and a sample income history from one shared table of kinds, and adds
 * team rows in which more than 60 fans earn a member the second title.
 */
import { channelRoute, defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [3, 'total_sum', ['出售收益', '分享奖励', '团队奖励']],
  [2, 'total_shop_credit', ['抢购赠送', '分享奖励']],
]

export default defineZone({
  routes: {
    ...incomeRoutes('ryb', kinds, { ryb_level_name: '品宣达人' }),
    ...channelRoute('ryb', { row: ({ fans }) => ({ ryb_level_name: '品宣会员', tags: fans > 60 ? '品宣达人' : '' }) }),
  },
  history: [
    sampleIncome('ryb.user_profit_list', kinds, ({ day, category }) => ({ remark: day % 3 ? `${category}到账` : '' })),
  ],
  samples: { 'pinxuan/team/detail': { via: ['pinxuan/team/index', '苏晚晴'] } },
})
