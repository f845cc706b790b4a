import type { Amount } from '@/app/values'

/** What a price-level wallet holds, by the codes of the assets; what waits for its release has `frozen_` in front. */
export type PriceLotWallet = Record<string, Amount>

export const walletAssets = {
  E仓单: 'e_credit',
  锁仓库: 'l_e_credit',
  冻结库: 'f_e_credit',
  消费积分: 'expense_credit',
  T仓单: 'credit1',
  T积分: 'f_expense_credit',
}

/** The assets that a wallet has records of. The query `cur` names one by its position. */
export const recordTabs = [
  'e_credit',
  'l_e_credit',
  'f_e_credit',
  'expense_credit',
  'green_credit',
  'credit1',
  'f_expense_credit',
]
