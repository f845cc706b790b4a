import { buildUrl } from '@/runtime/url'
import { onShow, useShown } from '@/runtime/screen'
import { CheckReal, CheckSign, loginCheck, TradeState, UserState } from './member'
import { usePage, usePageState } from './page'

/** What an action asks of the member: a login with a bound mobile, a verified name as well, or also a signed account. */
export type Access = 'login' | 'real' | 'trade'

const gates = {
  login: { text: '您当前还未登录,去登录？', button: '去登录', link: 'user/login' },
  bind: { text: '您当前还未绑定手机号,去绑定？', button: '去绑定', link: 'user/bind' },
  real: { text: '您当前还未实名认证,去实名？', button: '去认证', link: 'bank/realname' },
  sign: { text: '您当前还未签约,去签约？', button: '去签约', link: 'bank/sign' },
}

/**
 * Returns the question to put before a protected action: whether the member may go on. If not, a prompt on this screen
 * leads to what is missing. `mid` is the member who shared the screen. Whoever has left it meanwhile is not called back.
 */
export function useAccess() {
  const page = usePageState()
  const shown = useShown()
  return async (access: Access, mid?: string) => {
    const name = await missing(access)
    if (!shown.value) return false
    if (name === 'none') return true
    page.gate = name && gates[name]
    if (name === 'bind') page.gate = { ...gates.bind, link: buildUrl(gates.bind.link, { mid }) }
    return false
  }
}

/**
 * Runs each time the member comes to see the screen and has access to it. Whoever has none sees only the prompt on a
 * white screen; where the server doesn't say, the panel that leaves it.
 */
export function onAccess(access: Access, run: () => void) {
  const page = usePageState()
  const { fail } = usePage()
  const enter = useAccess()
  const shown = useShown()
  page.barred = true
  onShow(async () => {
    page.gate = undefined
    if (UserState.value !== 1) await loginCheck
    const open = await enter(access)
    if (!shown.value) return
    page.barred = !open
    if (open) run()
    else if (!page.gate) fail()
  })
}

/** The gate that still stands before the member, or nothing where the server doesn't say. */
async function missing(access: Access): Promise<keyof typeof gates | 'none' | undefined> {
  if (!UserState.value) return 'login'
  if (UserState.value === 2) return 'bind'
  if (access === 'login' || isSigned()) return 'none'
  if (access === 'trade' || !TradeState.value) {
    if (!(await CheckReal())) return
    if (!TradeState.value) return 'real'
  }
  if (access === 'real') return 'none'
  if (!(await CheckSign())) return
  return isSigned() ? 'none' : 'sign'
}
const isSigned = () => TradeState.value === 2
