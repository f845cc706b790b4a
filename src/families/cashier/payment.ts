import type { Amount, Flag } from '@/app/values'
import type { WalletLot } from '@/app/wallets'
import type { ServerOrder } from '@/device/payment'

/** What the server says of one way to pay for an order. */
export interface PayMethodState {
  /** Whether it is offered. */
  success?: Flag
  /** What the member holds of the asset. */
  current?: Amount
  /** What the member reads before the password. */
  hint_msg?: string
  /** What the payment would take. */
  wallets_list?: WalletLot[]
}

/** The chat app's in-app payment, with the parameters that start it. */
export type ChatAppOffer = { success?: Flag } & Partial<ServerOrder>

/** One thing that happens after a tap on a payment method. The next step runs only if this one gives a truthy value. */
export type PayStep = () => unknown

/** A way to pay: its row in the cashier, and what a tap on it does. */
export interface PayMethod {
  /** Tells the methods apart, and chooses the icon. */
  type: string
  title: string
  subtitle?: string
  /** What the order costs this way, if the row says so. */
  amount?: Amount
  /** The row is grey and ignores taps; `reason` says why. */
  disabled?: boolean
  reason?: string
  /** The row links to real-name verification or to bank signing while the member lacks one. */
  needsAccount?: boolean
  steps: PayStep[]
}
