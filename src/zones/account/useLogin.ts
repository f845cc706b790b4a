import { onScopeDispose } from 'vue'
import type { Fields } from '@/app/client'
import { checkNewcomer, hasMobile, leaveLogin, UserState } from '@/app/member'
import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/** Returns a function that logs in and then closes as many `screens`, back to the one that asked for the login. */
export function useLogin(screens: number) {
  const { submit } = usePage()
  const leave = useLeave()

  onScopeDispose(leaveLogin)

  return async function login(fields: Fields) {
    async function isDone(isRefused: boolean) {
      // Nobody gets into the account of whoever is logged in, or has tried before.
      if (isRefused && !(await hasMobile(`${fields.mobile}`))) return false
      if (!(await checkNewcomer())) return networkError
      // The server's cookie carries the login, and some browsers keep none.
      return !!UserState.value || '登录状态未保存，请检查浏览器是否允许Cookie'
    }
    if (!(await submit('account.login', fields, { isDone, idempotent: true }))) return
    toast('登录成功', 'success')
    leave(500, screens)
  }
}
