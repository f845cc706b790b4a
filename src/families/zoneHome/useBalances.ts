import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { onAccess, onShowLoggedIn } from '@/app/access'
import { useLatest } from '@/app/latest'
import { UserMid, UserState } from '@/app/member'
import { onPullDown, usePage, type Request } from '@/app/page'
import type { BalanceSummary } from '../assets/useAsset'

interface Options {
  /** The key of the amounts in the reply. */
  record: string
  /** `show`: a visitor sees only the login prompt. `tap`: the home is open to all, and its tiles ask for the login. */
  gate: 'show' | 'tap'
  /** No mask and no error panel: after a failure the amounts stay as they were. */
  silent?: boolean
  /** What else the home loads for a member who is logged in, on every show and refresh. */
  onReload?: () => void
}

export type Balances = ReturnType<typeof useBalances>

/** The amounts of a zone home. They reload on every show and pull-down refresh, and go with the member who logs out. */
export function useBalances(route: string, { record, gate, silent, onReload }: Options) {
  const page = usePage()
  const latest = useLatest()
  const amounts = shallowRef<BalanceSummary>()
  /** The last reload got no reply, so the amounts may be out of date. */
  const stale = ref(false)
  /** No reply has brought the member's amounts yet. A visitor has none, and reads 0.00. */
  const unknown = computed(() => UserState.value === 1 && !amounts.value)

  async function load(request: Request = silent ? page.read : page.load, isPull = false) {
    if (UserState.value !== 1) return
    onReload?.()
    const onLoaded = page.trackLoad()
    const reply = await request<Record<string, BalanceSummary | undefined>>(
      route,
      {},
      {
        latest,
        report: silent ? 'silent' : { refusal: 'panel' },
        onRefused: () => (stale.value = !!amounts.value),
        onNetworkError: () => (stale.value ||= !isPull || unknown.value),
      },
    )
    if (!reply) return
    onLoaded()
    stale.value = false
    amounts.value = reply[record] ?? {}
  }

  const reload = () => load()
  if (gate === 'show') onAccess('login', reload, { cancellable: true })
  else onShowLoggedIn(reload)
  onPullDown(() => load(undefined, true))
  page.keepUpToDate(load, () => UserState.value === 1 && stale.value)

  watch(
    () => UserState.value === 1 && String(UserMid.value),
    (_, former) => {
      if (former !== false) amounts.value = undefined
    },
  )

  return reactive({ amounts: computed(() => amounts.value ?? {}), unknown, reload })
}
