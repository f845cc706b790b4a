import type { Amount, Flag } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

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

/** A way to pay as its card shows it. */
export interface PayCard<Type> {
  /** Also chooses the picture. */
  type: Type
  title: string
  /** What it costs this way, if the card tells. */
  sum?: Amount
  text: string
}
