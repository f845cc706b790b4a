/** A wallet holds a member's asset in lots, each bought at a price of its own. */
export interface WalletLot {
  id: number | string
  walletsn?: string
  price?: number | string
  /** What the member has of it, or what a payment will take. */
  num?: number | string
}

/** The lots that one part of a payment takes. */
export interface WalletLotGroup {
  title: string
  wallets_list?: WalletLot[]
}
