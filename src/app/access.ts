import { watch } from 'vue'
import { onShow, useShown } from '@/runtime/screen'
import { back } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { CheckReal, CheckSign, loginCheck, TradeState, UserMid, UserState } from './member'
import { showErrorPanel, usePageState, type Gate } from './page'
import { networkError } from './toast'

/** What an action asks of the member: a login with a bound mobile, a verified name as well, or also a signed account. */
export type Access = 'login' | 'real' | 'trade'

interface Options {
  /** The prompt has a cancel button too. */
  cancellable?: boolean
}

const gates = {
  login: { text: '您当前还未登录,去登录？', button: '去登录', link: 'user/login' },
  bind: { text: '您当前还未绑定手机号,去绑定？', button: '去绑定', link: 'user/bind' },
  real: { text: '您当前还未实名认证,去实名？', button: '去认证', link: 'bank/realname' },
  sign: { text: '您当前还未签约,去签约？', button: '去签约', link: 'bank/sign' },
}

/**
 * The gate on tap. The returned function resolves to whether the member may go on; if not, a prompt leads to what is
 * missing. `mid` is the member who shared the screen. It resolves to false if the screen was left meanwhile.
 */
export function useAccess({ cancellable }: Options = {}) {
  const page = usePageState()
  const shown = useShown()
  return async (access: Access, mid?: string) => {
    const missing = await findMissing(access)
    if (!shown.value) return false
    if (missing === 'nothing') return true
    page.gate = missing === 'unknown' ? undefined : { ...gates[missing], cancellable }
    if (missing === 'bind') page.gate!.link = buildUrl(gates.bind.link, { mid })
    return false
  }
}

/**
 * The gate on show: `run` is called each time the screen shows to a member who has access. Anyone else sees only the
 * prompt on a white screen, and cancelling it goes back, to the home tab if no screen lies beneath.
 */
export function onAccess(access: Access, run: () => void, options?: Options) {
  const page = usePageState()
  const checkAccess = useAccess(options)
  const shown = useShown()
  page.barred = true
  onShow(async () => {
    page.gate = undefined
    if (UserState.value !== 1) await loginCheck
    const allowed = await checkAccess(access)
    if (!shown.value) return
    page.barred = !allowed
    const gate = page.gate as Gate | undefined
    if (allowed) run()
    else if (gate) gate.onCancel = back
    else showErrorPanel(page, networkError)
  })
}

/**
 * For a screen that visitors may see too: `run` is called each time it shows to a member who is logged in, also where
 * the login check answers only after the screen has opened.
 */
export function onShowLoggedIn(run: () => void) {
  const shown = useShown()
  watch([() => shown.value && UserState.value === 1, UserMid], ([due]) => due && run(), { immediate: true })
}

/** Returns a function that opens a prompt of the screen's own, in the look of the access prompts and on top of them. */
export function useGate() {
  const page = usePageState()
  const shown = useShown()
  watch(shown, (isShown) => isShown || (page.ownGate = undefined))
  return (gate: Gate) => void (shown.value && (page.ownGate = gate))
}

/** The first gate that the member doesn't pass; "unknown" where a check gets no reply. */
async function findMissing(access: Access): Promise<keyof typeof gates | 'nothing' | 'unknown'> {
  const withoutReply = () => (UserState.value ? 'unknown' : 'login') // a logout drops pending replies too
  if (!UserState.value) return 'login'
  if (UserState.value === 2) return 'bind'
  if (access === 'login' || isSigned()) return 'nothing'
  if (access === 'trade' || !TradeState.value) {
    if (!(await CheckReal())) return withoutReply()
    if (!TradeState.value) return 'real'
  }
  if (access === 'real') return 'nothing'
  if (!(await CheckSign())) return withoutReply()
  return isSigned() ? 'nothing' : 'sign'
}
const isSigned = () => TradeState.value === 2
