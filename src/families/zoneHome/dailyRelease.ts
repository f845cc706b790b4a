import { numberOf } from '@/app/values'
import type { BalanceSummary } from '../assets/useAsset'

const released = {
  e_credit_get_num: 'E仓单：',
  expense_credit_get_num: '消费积分：',
  f_expense_credit_get_num: 'T积分：',
}

/** A line for each asset of which something was released today. Only the first says when. */
export const releaseLines = (amounts: BalanceSummary) =>
  Object.entries(released)
    .filter(([field]) => numberOf(amounts[field]) > 0)
    .map(([field, label], i) => ({ label: i ? label : `当日释放${label}`, amount: amounts[field] }))
