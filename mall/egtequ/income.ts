/*
 * Sets up the income routes of the E special zone and the sample income behind them. Both read the
 * same `kinds`, so a changed row affects the replies and the samples alike.
 */
import { channelRoute, defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [3, 'total_sum', ['直推佣金', '团队佣金', '平级佣金']],
  [4, 'total_credit_xfj', ['消费赠送', '分享奖励']],
  [5, 'total_expense_credit', ['增值奖励', '团队奖励']],
  [2, 'total_shop_credit', ['消费赠送', '团队奖励']],
  [1, 'total_pack_credit', ['分享奖励', '团队奖励']],
  [6, 'total_a_credit', []],
]

export default defineZone({
  routes: { ...incomeRoutes('e_special', kinds, { level_name: '特区合伙人' }), ...channelRoute('e_special') },
  history: [
    sampleIncome('e_special.user_profit_list', kinds, ({ day, category }) => ({
      remark: day % 3 ? `${category}到账` : '',
    })),
  ],
})
