import { channelRoute, defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [1, 'total_pack_credit', ['未拼中奖励', '分享奖励', '每日奖励']],
  [2, 'total_shop_credit', ['拼中赠送', '分享奖励']],
  [3, 'total_sum', ['分享奖励', '团队奖励', '每日奖励']],
  [4, 'total_e_credit', ['分享奖励', '团队奖励']],
  [5, 'total_t_credit', ['分享奖励', '团队奖励']],
  [6, 'total_expense_credit', ['分享奖励', '团队奖励']],
  [7, 'total_a_credit', []],
]

export default defineZone({
  routes: { ...incomeRoutes('groupbuy', kinds, { level_name: '二星团长' }), ...channelRoute('groupbuy') },
  history: [
    sampleIncome('groupbuy.user_profit_list', kinds, ({ date, category }) =>
      category === '每日奖励' ? { type: 6, date: date.slice(0, 10), sendtime: date } : { type: 1 },
    ),
  ],
})
