import { cents, numberOf, yuan, type Amount } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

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

/** The order that a cashier takes money for. */
export type PayInfo = { ordersn?: string; money?: Amount } & Partial<
  Record<Deduction['amount'], Amount> & Record<`${string}_deduct_wallets`, WalletLot[]>
>

export const offeredDeductions = (order: PayInfo) => deductions.filter(({ amount }) => numberOf(order[amount]) > 0)

/** What is left to pay from the balance. */
export const restOf = (order: PayInfo, deduction?: Deduction) =>
  yuan(Math.max(0, cents(order.money) - (deduction ? cents(order[deduction.amount]) : 0)))
