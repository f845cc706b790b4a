/*
 * Builds the income routes and their sample history from one table of kinds, so both use the same
 * names.
 */
import { defineZone, incomeRoutes, sampleIncome, type IncomeKind } from '../core/index.ts'

const kinds: IncomeKind[] = [
  [1, 'total_credit_sum', ['参团收益', '团队收益', '红包收益']],
  [2, 'total_shop_credit_sum', ['参团赠送', '团队奖励']],
]

export default defineZone({
  routes: { ...incomeRoutes('gather', kinds) },
  history: [sampleIncome('gather.user_profit_list', kinds)],
})
