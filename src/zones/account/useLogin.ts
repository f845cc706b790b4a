import { onScopeDispose } from 'vue'
import type { Fields } from '@/app/client'
import { checkNewcomer, leaveLogin, UserState } from '@/app/member'
import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/** Returns a function that logs in and then closes as many `screens`, back to the one that asked for the login. */
export function useLogin(screens: number) {
  const { submit } = usePage()
  const leave = useLeave()

  onScopeDispose(leaveLogin)

  /** The server's cookie carries the login, and some browsers keep none. */
  async function isDone() {
    if (!(await checkNewcomer())) return networkError
    return !!UserState.value || '登录状态未保存，请检查浏览器是否允许Cookie'
  }

  return async function login(fields: Fields) {
    // Nobody gets into the account of another number that was tried before.
    if (!(await submit('account.login', fields, { isDone, about: `${fields.mobile}`, idempotent: true }))) return
    toast('登录成功', 'success')
    leave(500, screens)
  }
}
