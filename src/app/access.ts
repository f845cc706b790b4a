import { watch } from 'vue'
import { onShow, useShown } from '@/runtime/screen'
import { back } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { CheckLogin, CheckReal, CheckSign, loginCheck, TradeState, UserMid, UserState } from './member'
import { loginGate, showErrorPanel, usePage, usePageState, type Gate } from './page'
import { networkError, toast } from './toast'

/** What an action asks of the member: a login with a bound mobile, a verified name as well, or also a signed account. */
export type Access = 'login' | 'real' | 'trade'

interface Options {
  /** The prompt has a cancel button too. */
  cancellable?: boolean
}

const gates = {
  login: loginGate,
  bind: { text: '您当前还未绑定手机号,去绑定？', button: '去绑定', link: 'user/bind' },
  real: { text: '您当前还未实名认证,去实名？', button: '去认证', link: 'bank/realname' },
  sign: { text: '您当前还未签约,去签约？', button: '去签约', link: 'bank/sign' },
}

/**
 * The gate on tap. The returned function resolves to whether the member may go on; if not, a prompt leads to what is
 * missing. `mid` is the member who shared the screen. It resolves to false if the screen was left meanwhile.
 */
export function useAccess(options: Options = {}) {
  const { withSpinner } = usePage()
  const shown = useShown()
  const openGate = useAccessPrompt(options)
  return async (access: Access, mid?: string) => {
    const missing = await withSpinner(findMissing(access))
    if (!shown.value) return false
    if (missing === 'unknown') toast(networkError, 'error')
    else if (missing) openGate(missing, mid)
    return !missing
  }
}

function useAccessPrompt({ cancellable }: Options) {
  const page = usePageState()
  return (missing: keyof typeof gates, mid?: string, onCancel?: () => void) => {
    const gate = gates[missing]
    const link = missing === 'bind' ? buildUrl(gate.link, { mid }) : gate.link
    page.gate = { ...gate, link, cancellable, onCancel }
  }
}

/**
 * The gate on show: `run` is called each time the screen shows to a member who has access. Anyone else sees only the
 * prompt on a white screen, and cancelling it goes back, to the home tab if no screen lies beneath.
 */
export function onAccess(access: Access, run: () => void, options: Options = {}) {
  const page = usePageState()
  const openGate = useAccessPrompt(options)
  const shown = useShown()
  page.barred = true
  onShow(async () => {
    page.gate = undefined
    page.barred ||= UserState.value !== 1 // whoever comes now may not be the member who left something here
    const missing = await findMissing(access)
    if (!shown.value) return
    page.barred = !!missing
    if (!missing) run()
    else if (missing === 'unknown') showErrorPanel(page, networkError)
    else openGate(missing, undefined, back)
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

/** The first gate that the member doesn't pass, if any; "unknown" where a check gets no reply. */
async function findMissing(access: Access): Promise<keyof typeof gates | 'unknown' | undefined> {
  const withoutReply = () => (UserState.value ? 'unknown' : 'login') // a logout drops pending replies too
  if (UserState.value !== 1 && !(await loginCheck) && !(await CheckLogin({ renewTop: true }))) return 'unknown'
  if (!UserState.value) return 'login'
  if (UserState.value === 2) return 'bind'
  if (access === 'login' || isSigned()) return
  if (access === 'trade' || !TradeState.value) {
    if (!(await CheckReal())) return withoutReply()
    if (!TradeState.value) return 'real'
  }
  if (access === 'real') return
  if (!(await CheckSign())) return withoutReply()
  return isSigned() ? undefined : 'sign'
}
const isSigned = () => TradeState.value === 2
