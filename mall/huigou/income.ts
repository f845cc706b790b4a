/*
 * Provides the income and channel routes of `hui_shop`. The routes and the sample entries share
 * one table of kinds, so their categories agree.
 */
import { channelRoute, defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [1, 'total_f_expense_credit', ['分享奖励', '团队奖励', '平级奖励']],
  [2, 'total_sum', ['消费赠送', '分享奖励']],
]

export default defineZone({
  routes: { ...incomeRoutes('hui_shop', kinds, { level_name: '生活家' }), ...channelRoute('hui_shop') },
  history: [
    sampleIncome('hui_shop.user_profit_list', kinds, ({ day, category }) => ({
      remark: day % 3 ? `${category}到账` : '',
    })),
  ],
})
