import { computed, reactive, ref, shallowRef } from 'vue'
import { onAccess, onShowLoggedIn, useGate } from '@/app/access'
import { Routers } from '@/app/helpers'
import { useLatest } from '@/app/latest'
import { TradeState, UserState } from '@/app/member'
import { onPullDown, usePage, type Request } from '@/app/page'
import { toast } from '@/app/toast'
import { isSame, numberOf, type Amount, type Code, type Id } from '@/app/values'
import type { BalanceSummary } from '@/families/assets/useAsset'
import { useAskAgain } from '@/families/useAskAgain'
import { useShown } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import { bid_goods_link, user_id } from './handover'
import { deliverySession, phaseOf, type ListingSession, type SessionKind } from './sessions'

interface SessionList {
  logo?: string
  list?: ListingSession[]
  coin_session_list?: ListingSession[]
  /** 1: the ordinary sessions take pre-orders. */
  is_sub?: Code
  /** The balances, `id`, and the flags `is_designated_buyer` and `delivery`. */
  member?: BalanceSummary
}

/**
 * The hub of the listing trade. A member passes these in turn:
 *
 * 1. Login, bound mobile, real name, signed account: until then no session is asked for.
 * 2. A delivery address: without one a prompt lies over the hub, and over the prompts of step 1.
 * 3. The delivery rule: who owes a delivery is told so at each load, and enters no session but the delivery session.
 * 4. The state of the session: see `sessions.ts`.
 * 5. The server's entry check, which names the route of the session's goods.
 */
export function useHub(merchid: string) {
  const { read, submit, keepUpToDate } = usePage()
  const shown = useShown()
  const openGate = useGate()
  const latest = useLatest()

  const sessions = shallowRef<SessionList>()
  const member = shallowRef<BalanceSummary>({})
  const list_load = ref(false)
  const stale = ref(false)
  const show_delivery = ref(false)

  const kind = computed<SessionKind>(() => (isSame(sessions.value?.is_sub, 1) ? 'preorder' : 'open'))
  const owedDelivery = computed(() =>
    isSame(member.value.delivery, 1) ? deliverySession(sessions.value?.list ?? [], kind.value) : undefined,
  )

  async function load({ request = read as Request, isAgain = false, isPull = false } = {}) {
    list_load.value = true
    const onFailed = () => ((list_load.value = false), (stale.value ||= !isPull))
    const result = await request<SessionList>(
      'auction.get_session_list',
      { merchid },
      {
        latest,
        report: {
          refusal: !sessions.value ? 'panel' : isPull ? 'toast' : 'silent',
          network: sessions.value ? 'silent' : 'panel',
        },
        onRefused: onFailed,
        onNetworkError: onFailed,
      },
    )
    if (!result) return false
    list_load.value = stale.value = false
    sessions.value = result
    member.value = result.member ?? {}
    user_id.value = member.value.id ?? ''
    // Asked again, the hub doesn't repeat what the member has closed.
    show_delivery.value = !!owedDelivery.value && (!isAgain || show_delivery.value)
    return true
  }

  // Who is refused at the door of a session asks for nothing more: everybody stands there at once.
  keepUpToDate(
    (request) => load({ request }),
    () => stale.value,
    { manual: true },
  )
  const onSaleEnd = useAskAgain(
    (isAgain) => load({ isAgain }),
    ({ id }: ListingSession) => {
      const { list = [], coin_session_list = [] } = sessions.value!
      return phaseOf([...list, ...coin_session_list].find((session) => isSame(session.id, id)))
    },
  )

  async function checkAddress() {
    const result = await read<{ list?: unknown[] }>('member.address.get_list', { page: 1 })
    if (!result || result.list) return
    const text = '检测到您当前暂无默认收货地址！将影响您后续摘挂体验,请先添加收货地址哦'
    openGate({ text, button: '去添加', link: 'address/edit' })
  }

  async function refreshAmount(route: string, field: string) {
    const amount = (await read<{ message?: string }>(route))?.message
    if (amount) member.value = { ...member.value, [field]: amount }
  }

  async function enter(sessionid: Id) {
    const owed = owedDelivery.value
    if (owed && !isSame(sessionid, owed.id)) return void (show_delivery.value = true)
    if (owed?.refusal) return toast(owed.refusal, 'error')
    const entry = await submit<{ goods_url?: string; new_price?: Amount; show_acquiring?: Amount }>(
      'auction.check_auction',
      { merchid, sessionid },
      { repeatable: true, idempotent: true },
    )
    if (!entry || !shown.value) return
    bid_goods_link.value = entry.goods_url ?? ''
    const show_acquiring = numberOf(entry.show_acquiring) || -1
    Routers(buildUrl('bid/list', { id: sessionid, price: entry.new_price ?? '', show_acquiring }))
  }
  const enterDelivery = () => owedDelivery.value && enter(owedDelivery.value.id)

  onAccess('trade', load)
  onShowLoggedIn(checkAddress)
  onPullDown(() => {
    if (UserState.value !== 1 || TradeState.value !== 2) return
    void load({ isPull: true })
    void refreshAmount('member.info.get_member_credit', 'credit2')
    void refreshAmount('member.get_wallet_log', 'credit1')
  })

  const unknown = computed(() => UserState.value === 1 && !sessions.value)
  const balances = reactive({ amounts: member, unknown })
  return { sessions, member, balances, kind, list_load, show_delivery, onSaleEnd, enter, enterDelivery }
}
