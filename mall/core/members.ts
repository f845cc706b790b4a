import type { Address } from './addresses.ts'
import type { BankCard, Identity, Signature } from './bank.ts'
import { avatar } from './pictures/pictures.ts'

export interface Member {
  mid: number
  mobile: string
  nickname: string
  avatar: string
  /** The code by which this member invites others. */
  yqm: string
  /** The passwords of the sample members are listed in the README. */
  password: string
  paypassword: string
  /** 0: not submitted; 1: under review; 2: passed; 8: failed. */
  is_realname: 0 | 1 | 2 | 8
  realname: string
  identity?: Identity
  /** How the newest check of the member's face has ended. */
  face?: 'passed' | 'failed'
  card?: BankCard
  /** The bank has refused the card. */
  unsignable?: boolean
  /** By the number of the agreement. */
  signatures: Record<number, Signature>
  /** The signed clearing account. */
  account?: { cardno: string; receive_bank: string; receive_account: string; bank_logo: string }
  is_transfer_black: 0 | 1
  /** Has signed the notice about the blacklist. */
  noticed?: boolean
  addresses: Address[]
  /** Starts with long ledgers, records and orders; the others see the empty screens. */
  hasHistory?: boolean
}

/** Someone who has just joined. */
export const newMember = (mid: number, more: Partial<Member>): Member => ({
  mid,
  mobile: '',
  nickname: '',
  avatar: avatar(mid),
  yqm: (mid * 7919 + 900_000).toString(36).toUpperCase(),
  password: '',
  paypassword: '',
  is_realname: 0,
  realname: '',
  signatures: {},
  is_transfer_black: 0,
  addresses: [],
  ...more,
})
