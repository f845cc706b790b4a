import { cents, numberOf, yuan } from '@/app/values'
import type { PayInfo } from '@/families/cashier/useShopCashier'

/** What assets may take off a payment from the balance, at most one of them at a time. */
export const deductions = [
  { name: '红包', amount: 'pack_deducts', flag: 'user_pack_credit', lots: undefined },
  { name: 'T仓单', amount: 'credit1_deducts', flag: 'user_credit1', lots: 'credit1_deduct_wallets' },
  { name: 'E仓单', amount: 'e_credit_deducts', flag: 'user_e_credit', lots: 'e_credit_deduct_wallets' },
  {
    name: '消费积分',
    amount: 'expense_credit_deducts',
    flag: 'user_expense_credit',
    lots: 'expense_credit_deduct_wallets',
  },
  { name: '燃料', amount: 'fuel_deducts', flag: 'user_fuel', lots: undefined },
] as const
export type Deduction = (typeof deductions)[number]

export const offeredDeductions = (order: PayInfo) => deductions.filter(({ amount }) => numberOf(order[amount]) > 0)

/** What is left to pay from the balance. */
export const amountAfter = (order: PayInfo, deduction?: Deduction) =>
  yuan(Math.max(0, cents(order.money) - (deduction ? cents(order[deduction.amount]) : 0)))

/** The request's five flags, of which only the chosen deduction's is 1. */
export const deductionFlags = (chosen?: Deduction) =>
  Object.fromEntries(deductions.map((one) => [one.flag, one === chosen ? 1 : 0]))
