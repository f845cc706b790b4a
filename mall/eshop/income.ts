/*
 * Sets up the income routes and the sample income of E-purchase. Both are built from `kinds`, so a
 * number, its total's field and its categories need changing in one place only.
 */
import { channelRoute, defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [1, 'total_pack_credit', ['直推奖励', '团队奖励', '平级奖励']],
  [2, 'total_shop_credit', ['消费赠送', '团队奖励']],
  [3, 'total_sum', ['直推奖励', '间推奖励', '团队奖励', '平级奖励', '区域奖励', '感恩奖励']],
  [4, 'total_e_credit', ['增值奖励', '团队奖励']],
  [6, 'total_credit1', ['增值奖励', '团队奖励']],
  [7, 'total_a_credit', ['分享奖励', '团队奖励']],
  [8, 'total_fuel', []],
]

export default defineZone({
  routes: { ...incomeRoutes('e_shop', kinds, { level_name: '金牌合伙人' }), ...channelRoute('e_shop') },
  history: [sampleIncome('e_shop.user_profit_list', kinds)],
})
