import { computed } from 'vue'
import { stored } from '@/device/storage'
import { closeCoveredScreens, forgetClosedScreens, remountScreens } from '@/runtime/stack'
import { endSession, post, type Reply } from './client'
import { clearHandover, handover } from './handover'
import { usePage } from './page'
import { noAddress, store } from './store'
import { toast } from './toast'
import { isSame, numberOf, type Amount, type Code, type Flag, type Id } from './values'

/** 0: not logged in; 1: logged in; 2: logged in, but the mobile must still be bound. */
export const UserState = stored<0 | 1 | 2>('UserState')
/** 0: not verified; 1: real name verified; 2: clearing account signed. */
export const TradeState = stored<0 | 1 | 2>('TradeState')
export const UserMid = stored<Id>('UserMid')
export const UserCarts = stored<number>('UserCarts')

/** The signed clearing account, which top-ups are paid into. */
export interface DepositAccount {
  cardno: string
  receive_bank?: string
  receive_account?: string
  bank_logo?: string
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
  is_pay_pwd?: Code
  is_transfer_black?: Code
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

/** Whose forms and keys the phone holds: a member's id, or "unbound" for one without a mobile, who has no `UserMid`. */
const lastMember = stored<Id>('LastMember')

/** Whose screens this window holds. A phone that has not used this version before knows only its `UserMid`. */
let shownMember = (lastMember.value ||= UserMid.value)

/** When somebody last logged out on this phone, and when as far as this window knows. */
const lastLogout = stored<number>('LastLogout')
let knownLogout = lastLogout.value

/**
 * Starts anew where another window has logged the member out, or let in another one: the open screens still hold the
 * former one's data.
 */
export function followOtherWindows() {
  const isSameVisit = isSame(shownMember, lastMember.value) && knownLogout === lastLogout.value
  if (shownMember && !isSameVisit) location.reload()
  shownMember = lastMember.value
  knownLogout = lastLogout.value
}

const newestChecks = new Map<string, Promise<boolean>>()

/**
 * Posts a check and calls `save` with the reply. Without one, or after a logout, what the server said last still holds.
 * Resolves to whether a reply came; a check that a newer one has overtaken resolves as that one does. Where a reply tells
 * as little as none, `save` returns false.
 */
function check<Result>(route: string, save: (reply: Reply<Result>) => void | false) {
  const newest: Promise<boolean> = post<Result>(route)
    .catch(() => undefined)
    .then((reply) => {
      if (newestChecks.get(route) !== newest) return newestChecks.get(route)!
      return !!reply && save(reply) !== false
    })
  newestChecks.set(route, newest)
  return newest
}

/** A busy mall refuses every route by status 0, which `account.get_userinfo` else says of a member who is logged in. */
const isBusy = ({ status, result }: Reply<{ mid?: Id }>) => status === 0 && !result.mid && !!result.message

/** The newest `CheckLogin`: await it before trusting the stored login state. */
export let loginCheck: Promise<boolean> | undefined

const invitationKeys = ['DadMid', 'e_team_user_id', 'team_index']

/** Somebody may have logged in, and no check has told who: the open screens may be another member's. */
let isUnknown = false

/**
 * Asks who is logged in. The checks of name and account follow by themselves, after this one has resolved. Where
 * another member has come, `renewTop` says that the screen on top is the former one's as well.
 */
export const CheckLogin = ({ renewTop = false } = {}) =>
  (loginCheck = check<{ mid?: Id; cart?: Amount }>('account.get_userinfo', ({ status, result }) => {
    if (isBusy({ status, result })) return false
    isUnknown = false
    if (status === 0) {
      // Whoever was without a mobile until now is the same member, and has bound one.
      if (UserState.value !== 2 && !isSame(result.mid, lastMember.value)) forgetMember({ renewTop })
      shownMember = lastMember.value = UserMid.value = result.mid || ''
      UserCarts.value = numberOf(result.cart)
      UserState.value = 1
      void CheckReal()
    } else if (status === 1) {
      // Somebody has come in through the chat app. The binding of their mobile needs the invitation.
      if (UserState.value !== 2) forgetMember({ renewTop, keptKeys: invitationKeys })
      shownMember = lastMember.value = 'unbound'
      UserState.value = 2
    } else {
      if (UserState.value) forgetWebLink() // a visitor's web page is about to read it
      UserInfo.value = ''
      TradeAccount.value = ''
      UserCarts.value = 0
      UserState.value = 0
    }
  }))

let lastSessionCheck = 0

/**
 * A refusal may mean that the session has ended. `CheckLogin` follows only if it has: a busy mall would refuse the check
 * of the name behind it, and so take the verified name away.
 */
export async function checkSession() {
  if (!UserState.value || Date.now() - lastSessionCheck < 60_000) return
  lastSessionCheck = Date.now()
  const reply = await post('account.get_userinfo').catch(() => undefined)
  if (reply && reply.status !== 0 && reply.status !== 1) void CheckLogin({ renewTop: true })
}

/** Asks who has come by a login. */
export function checkNewcomer() {
  isUnknown = true
  return CheckLogin()
}

/** Whoever leaves the login before it is known who has come finds nothing of the former member. */
export const leaveLogin = () => void (isUnknown && forgetMember({ renewTop: true }))

/** Asks whether the member's real name is verified, and then for the signed account. */
export const CheckReal = () =>
  check<{ is_realname?: Code }>('member.info.get_realname', ({ status, result }) => {
    storeRealname(status === 1 ? result.is_realname : 0)
    if (TradeState.value) void CheckSign()
    else TradeAccount.value = ''
  })

/** Asks for the member's signed account. */
export const CheckSign = () =>
  check<DepositAccount>(
    'member.info.get_member_account',
    ({ status, result }) => void storeAccount(status === 1 ? result : undefined),
  )

/** Stores what the server has said of the member's name. A signed account stays signed. */
export function storeRealname(is_realname?: Code) {
  if (!isSame(is_realname, 2)) TradeState.value = 0
  else if (TradeState.value !== 2) TradeState.value = 1
}

/** Stores what the server has said of the member's account, and returns whether it is signed. */
export function storeAccount(account?: Partial<DepositAccount>) {
  const signed = !!account?.cardno
  if (signed) TradeState.value = 2
  // Without a signed account the name may be verified or not.
  else if (TradeState.value === 2) TradeState.value = 1
  TradeAccount.value = signed ? (account as DepositAccount) : ''
  return signed
}

/** 1 while gifts and transfers are closed to the member, 0 while they aren't; nothing where the server doesn't say. */
export async function GiftBlack() {
  if (UserState.value !== 1) return 1
  const reply = await post<{ member?: MemberProfile }>('member.get_userinfo').catch(() => undefined)
  if (reply?.status !== 1 || !reply.result.member) return
  UserInfo.value = reply.result.member
  return Number(reply.result.member.is_transfer_black) // NaN for a missing flag, which must not open gifts
}

/** Whether the server knows the member by this mobile number: so a post that got no reply may have arrived. */
export async function hasMobile(mobile: string) {
  const reply = await post<{ member?: MemberProfile }>('member.get_userinfo').catch(() => undefined)
  return isSame(reply?.result.member?.mobile, mobile)
}

/** Asks how many goods lie in the cart. */
export async function InitCarts() {
  const reply = await post<{ cart?: Amount }>('account.get_userinfo').catch(() => undefined)
  if (reply && !isBusy(reply)) UserCarts.value = numberOf(reply.result.cart)
  return numberOf(UserCarts.value)
}

/** Returns `Exit`, which logs out, tells the member unless it is `silent`, and resolves to whether the server agreed. */
export function useExit() {
  const { send } = usePage()
  return async function Exit({ silent = false } = {}) {
    if (!(await send('account.logout', {}, { report: silent ? 'silent' : 'toast' }))) return false
    clearSession()
    if (!silent) toast('您已经成功退出啦', 'success')
    return true
  }
}

/** It may hold the key to the member's outside account. */
const forgetWebLink = () => (handover.web_link.value = '')

/** The phone no longer acts for a member. */
export function clearSession() {
  endSession()
  knownLogout = lastLogout.value = Date.now()
  UserCarts.value = 0
  UserState.value = 0
  TradeState.value = 0
  UserInfo.value = ''
  TradeAccount.value = ''
  clearHandover([...invitationKeys, 'UnansweredPosts']) // the same member may log in again and ask what became of them
  closeCoveredScreens()
  void forgetClosedScreens() // their URLs may hold the member's mobile number
}

/** The member has gone, or another one has come: nothing of the former stays, but for the named handover keys. */
export function forgetMember({ renewTop = false, keptKeys = [] as string[] } = {}) {
  UserInfo.value = ''
  TradeState.value = 0
  TradeAccount.value = ''
  UserMid.value = ''
  store.changeAddress(noAddress)
  // Until a phone's first login, keys and screens hold only what this very member has left there.
  if (!lastMember.value) return
  endSession()
  clearHandover(keptKeys)
  remountScreens({ top: renewTop })
  shownMember = lastMember.value = ''
}
