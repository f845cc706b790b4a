import { figure, type Amount, type Id } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

export interface ActivationLevel {
  id: Id
  title?: string
  name?: string
  /** In percent. */
  appreciate_ratio?: Amount
}

/** An asset that an activation consumes beside the quota. */
export interface ActivationLossType {
  name?: string
  loss_num?: Amount
  value?: Amount
  wallets_list?: WalletLot[]
}

/** What the member has; for a chosen level also what it consumes and gives. */
export interface ActivationInfo extends Partial<
  Record<'e_credit' | 'credit1' | 'credit_activate' | 'credit_xfj' | 'fuel', Amount>
> {
  /** The server's spelling. */
  oder_sn?: string
  level?: ActivationLevel[]
  loss_credit_activate?: Amount
  loss_types?: ActivationLossType[]
  f_expense_credit_num?: Amount
  f_expense_credit_value?: Amount
  take_num?: Amount
}

export const levelCaption = ({ title, name, appreciate_ratio }: ActivationLevel) =>
  title || name || `增值：${figure(appreciate_ratio)}%`

export const lossText = ({ loss_num, value }: ActivationLossType) =>
  loss_num ? `${loss_num}个（价值￥${figure(value)}）` : `价值￥${figure(value)}`
