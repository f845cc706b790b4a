import { computed } from 'vue'
import { stored } from '@/device/storage'
import { endSession, SessionEnded, post } from './client'
import { handover } from './handover'
import { noAddress, store } from './store'
import { toast } from './toast'
import { isSame, type Amount, type Code, type Flag } from './values'

/** 0: not logged in; 1: logged in; 2: logged in, but the mobile must still be bound. */
export const UserState = stored<0 | 1 | 2>('UserState')
/** 0: not verified; 1: real name verified; 2: clearing account signed. */
export const TradeState = stored<0 | 1 | 2>('TradeState')
export const UserMid = stored<string | number>('UserMid')
export const UserCarts = stored<number>('UserCarts')

/** The signed clearing account, which top-ups are paid into. */
export interface DepositAccount {
  cardno: string
  receive_bank: string
  receive_account: string
  bank_logo: string
}
export const TradeAccount = stored<DepositAccount>('TradeAccount')

/** The member's record, as the server keeps it. Any part may be missing. */
export interface MemberProfile {
  avatar?: string
  nickname?: string
  mobile?: string
  /** The member's own invitation code. */
  yqm?: string
  realname?: string

  is_share?: Flag
  is_pay_pwd?: Flag
  is_transfer_black?: Flag
  is_send_out?: Flag

  /** The balance: to spend, frozen, and to withdraw. */
  credit2?: Amount
  frozen_credit2?: Amount
  balance?: Amount
  /** T receipts. */
  credit1?: Amount
  frozen_credit1?: Amount
  pled_credit1?: Amount
  wallet_address?: string
  /** E receipts in the lock warehouse, and in the freeze warehouse. */
  l_e_credit?: Amount
  frozen_l_e_credit?: Amount
  f_e_credit?: Amount
  frozen_f_e_credit?: Amount

  /** The signed bank card. */
  bank_name?: string
  bankaddr?: string
  cardbankid?: string
  bank_card?: string
  bank_mobile?: string
  cardtype?: Code
}

const record = stored<MemberProfile>('UserInfo')

/** What the phone keeps of the member's record: all but the number of the bank card. */
export const UserInfo = computed({
  get: () => record.value,
  set: (member) => (record.value = member && { ...member, bank_card: undefined }),
})

/** The reply to a check, or nothing where none came. A check that a logout has overtaken has no more to say: it never ends. */
const check = <Result>(route: string) =>
  post<Result>(route).catch((fault) => (fault instanceof SessionEnded ? new Promise<never>(() => {}) : undefined))

/** The newest `CheckLogin`: what the phone remembers may be older than its answer. */
export let loginCheck: Promise<boolean> | undefined

/**
 * Asks the server who is logged in. Resolves when the answer has been stored, to whether there was one; the checks
 * of name and account then go on by themselves.
 */
export const CheckLogin = () => (loginCheck = askLogin())

async function askLogin() {
  const reply = await check<{ mid: string; cart: number }>('account.get_userinfo')
  if (reply?.status === 0) {
    const { mid, cart } = reply.result
    if (!isSame(mid, UserMid.value)) forgetMember()
    UserMid.value = mid || ''
    UserCarts.value = cart || 0
    UserState.value = 1
    void CheckReal()
  } else if (reply?.status === 1) {
    UserState.value = 2
  } else {
    UserCarts.value = 0
    UserState.value = 0
  }
  return !!reply
}

/** Asks whether the member's real name is verified, and then for the signed account. */
export async function CheckReal() {
  const reply = await check<{ is_realname: string }>('member.info.get_realname')
  if (reply?.status === 1 && isSame(reply.result.is_realname, 2)) {
    TradeState.value = 1
    void CheckSign()
  } else {
    TradeState.value = 0
    if (reply) TradeAccount.value = ''
  }
  return !!reply
}

/** Asks for the member's signed account. */
export async function CheckSign() {
  const reply = await check<DepositAccount>('member.info.get_member_account')
  if (reply) noteAccount(reply.status === 1 ? reply.result : undefined)
  else TradeState.value = 1
  return !!reply
}

/** Puts down for the gates what the server has said of the member's name. A signed account stays signed. */
export function noteRealname(is_realname: Amount) {
  if (!isSame(is_realname, 2)) TradeState.value = 0
  else if (TradeState.value !== 2) TradeState.value = 1
}

/** Puts down what the server has said of the member's account, and tells whether it is signed. */
export function noteAccount(account?: Partial<DepositAccount>) {
  const signed = !!account?.cardno
  TradeState.value = signed ? 2 : 1
  TradeAccount.value = signed ? (account as DepositAccount) : ''
  return signed
}

/** 1 while gifts and transfers are closed to the member, 0 while they aren't; nothing where no answer came. */
export async function GiftBlack() {
  if (UserState.value !== 1) return 1
  const reply = await check<{ member: MemberProfile }>('member.get_userinfo')
  if (reply?.status !== 1 || !reply.result.member) return
  UserInfo.value = reply.result.member
  return reply.result.member.is_transfer_black ?? ''
}

/** Asks how many goods lie in the cart. */
export async function InitCarts() {
  const reply = await check<{ cart: number }>('account.get_userinfo')
  return (UserCarts.value = Number(reply?.result.cart) || 0)
}

/** Logs out; resolves to whether the server agreed. */
export async function Exit() {
  const reply = await post('account.logout').catch(() => undefined)
  if (reply?.status === 1) loggedOut()
  else if (reply) toast(reply.result.message, 'error')
  return reply?.status === 1
}

/** The phone no longer acts for a member. */
export function loggedOut() {
  endSession()
  UserCarts.value = ''
  UserState.value = 0
  TradeState.value = 0
}

/** Another member has logged in: nothing of the former one stays. */
function forgetMember() {
  UserInfo.value = ''
  TradeAccount.value = ''
  store.changeAddress(noAddress)
  for (const key of Object.values(handover)) key.value = ''
}
