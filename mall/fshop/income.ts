/*
 * Sets up the income and channel routes of the F-mall from one table of income kinds, which also
 * feeds the sample history.
 */
import { channelRoute, defineZone, incomeRoutes, sampleIncome, sumOf, type IncomeKind } from '../core/index.ts'

/**
 * Each row pairs a number with the name of a total and its labels; routes and samples share it, so
 * they can't drift apart.
 */
const kinds: IncomeKind[] = [
  [1, 'total_sum', ['分享佣金', '团队佣金', '平级佣金']],
  [2, 'total_a_credit', ['分享奖励', '团队奖励']],
  [3, 'total_f_point', ['消费赠送', '分享奖励']],
  [4, 'total_expense_credit', ['分享奖励', '团队奖励']],
  [5, 'total_f_expense_credit', ['分享奖励', '团队奖励']],
  [6, 'total_fuel', ['分享奖励', '团队奖励']],
  [7, 'total_exchange_credit', ['分享奖励', '团队奖励']],
]

export default defineZone({
  routes: {
    ...incomeRoutes('f_shop', kinds, { level_name: '高级店主' }),
    ...channelRoute('f_shop', {
      head: (all) => {
        // At most the first eight rows count as direct; with none, the number and the orders are
        // 0.
        const direct = all.slice(0, 8)
        return {
          direct_num: direct.length,
          direct_order: direct.reduce((sum, { order_num }) => sum + order_num, 0),
          direct_flowing: sumOf(direct, 'order_flowing'),
        }
      },
    }),
  },
  history: [sampleIncome('f_shop.user_profit_list', kinds)],
})
