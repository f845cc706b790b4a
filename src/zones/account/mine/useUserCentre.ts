import { computed, ref, watch } from 'vue'
import { onShowLoggedIn, useGate } from '@/app/access'
import { useLatest } from '@/app/latest'
import { TradeState, UserInfo, UserMid, UserState, type MemberProfile } from '@/app/member'
import { usePage, usePageState, type Request, type RequestOptions } from '@/app/page'
import { isOn, isSame, type Amount, type Code, type Flag } from '@/app/values'

interface UserInfoReply {
  member?: MemberProfile
  /** How many orders wait for each step. */
  statics?: Record<string, Amount>
  work_order_count?: Amount
  /** Whether the member checks vouchers for a store, and may become a supplier. */
  saler?: Flag
  show_supply?: Flag
}

/** What the user centre shows of the member. It reloads each time the tab shows. */
export function useUserCentre() {
  const loggedIn = computed(() => UserState.value === 1)
  const storedMember = (): MemberProfile => (loggedIn.value && UserInfo.value) || {}
  const member = ref(storedMember())
  /** No record of the member has come yet, so neither have the amounts. */
  const unknown = computed(() => loggedIn.value && !UserInfo.value)
  const statics = ref<UserInfoReply['statics']>()
  const msgtip = ref<Amount>()
  const offered = ref({ verify: false, supplier: false })
  const pwd_show = ref(false)
  /** Only a record from the server sets it: the stored one may be older than the password. */
  let need_pwd = false
  /** The last request for the member's record got lost. After a pull-down the member has heard of that. */
  const isLost = ref(false)

  // Nothing of a member stays after the logout, wherever that happened.
  watch([UserState, UserMid], () => {
    member.value = storedMember()
    statics.value = msgtip.value = undefined
    pwd_show.value = need_pwd = isLost.value = false
  })

  // The first record may come by the request of another screen.
  watch(UserInfo, (record, former) => record && !former && (member.value = record))

  const { send, keepUpToDate } = usePage()
  const openGate = useGate()
  const sendSilently = <Result>(route: string, options?: RequestOptions<Result>) =>
    send<Result>(route, {}, { report: 'silent', ...options })

  const page = usePageState()
  const latest = useLatest()

  async function getUserInfo(request: Request = send) {
    const { pull } = page
    const reply = await request<UserInfoReply>(
      'member.get_userinfo',
      {},
      { latest, report: 'silent', onNetworkError: () => (isLost.value ||= !pull && loggedIn.value) },
    )
    if (!reply?.member) return
    isLost.value = false
    member.value = UserInfo.value = reply.member
    statics.value = reply.statics
    msgtip.value = reply.work_order_count
    offered.value = { verify: isOn(reply.saler), supplier: isOn(reply.show_supply) }
    need_pwd = !isSame(reply.member.is_pay_pwd, 1)
  }

  keepUpToDate(getUserInfo, () => isLost.value)

  /** A member with a signed account is led to what it still lacks: a signature, or a trade password. */
  async function checkRepair(userInfo: Promise<void>) {
    const reply = await sendSilently<{ info?: { status?: Code; is_sign?: Flag } }>('member.sign.get_sign_state')
    await userInfo
    const { status, is_sign } = reply?.info ?? {}
    if (!isSame(status, 1)) return
    if (isOn(is_sign)) pwd_show.value = need_pwd
    else openGate({ text: '您部分签约协议还未签名,去签名？', button: '去签名', link: 'bank/repair' })
  }

  onShowLoggedIn(() => {
    const userInfo = getUserInfo()
    if (TradeState.value === 2) void checkRepair(userInfo)
  })

  return { loggedIn, member, unknown, statics, msgtip, offered, pwd_show, getUserInfo }
}
