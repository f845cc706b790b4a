import { computed, ref, watch } from 'vue'
import { TradeState, UserInfo, UserMid, UserState, type MemberProfile } from '@/app/member'
import { usePage, usePageState } from '@/app/page'
import { isOn, isSame, type Amount } from '@/app/values'
import { useShown } from '@/runtime/screen'

interface Account {
  member: MemberProfile
  /** How many orders wait for each step. */
  statics?: Record<string, Amount>
  work_order_count?: Amount
  /** Whether the member checks vouchers for a store, and may become a supplier. */
  saler?: unknown
  show_supply?: unknown
}

const repair = { text: '您部分签约协议还未签名,去签名？', button: '去签名', link: 'bank/repair' }

/** What the user centre knows of the member. It asks anew each time the member comes to look. */
export function useAccount() {
  const isIn = computed(() => UserState.value === 1)
  const lastSeen = (): MemberProfile => (isIn.value && UserInfo.value) || {}
  const member = ref(lastSeen())
  const statics = ref<Account['statics']>()
  const msgtip = ref<Amount>()
  const offered = ref({ verify: false, supplier: false })
  const pwd_show = ref(false)

  // Nothing of a member stays after the logout, wherever that happened.
  watch([UserState, UserMid], () => {
    member.value = lastSeen()
    statics.value = msgtip.value = undefined
    pwd_show.value = false
  })

  const page = usePageState()
  const { send } = usePage()
  const ask = <Result>(route: string) => send<Result>(route, {}, { report: 'silent' })

  async function getUserInfo() {
    const reply = await ask<Account>('member.get_userinfo')
    if (!reply) return
    member.value = UserInfo.value = reply.member
    statics.value = reply.statics
    msgtip.value = reply.work_order_count
    offered.value = { verify: isOn(reply.saler), supplier: isOn(reply.show_supply) }
  }

  /** Whoever has a signed account is led to what is still missing there: a signature, or a trade password. */
  async function checkRepair(record: Promise<void>) {
    const state = await ask<{ info?: { status: Amount; is_sign: Amount } }>('member.sign.get_sign_state')
    await record
    if (!isSame(state?.info?.status, 1)) return
    if (isSame(state?.info?.is_sign, 0)) page.gate = repair
    if (isSame(state?.info?.is_sign, 1)) pwd_show.value = !isSame(member.value.is_pay_pwd, 1)
  }

  const shown = useShown()
  watch(
    [() => shown.value && isIn.value, UserMid],
    ([isHere]) => {
      if (!isHere) return
      const record = getUserInfo()
      if (TradeState.value === 2) void checkRepair(record)
    },
    { immediate: true },
  )

  return { isIn, member, statics, msgtip, offered, pwd_show, getUserInfo }
}
