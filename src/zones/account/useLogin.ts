import { onScopeDispose } from 'vue'
import type { Fields } from '@/app/client'
import { checkNewcomer, leaveLogin, UserState } from '@/app/member'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/** Returns a function that logs in and then closes as many `screens`, back to the one that asked for the login. */
export function useLogin(screens: number) {
  const { submit } = usePage()
  const leave = useLeave()

  onScopeDispose(leaveLogin)

  /** The server's cookie carries the login, and some browsers keep none. */
  async function finish() {
    if (!(await checkNewcomer())) return false
    return !!UserState.value || '登录状态未保存，请检查浏览器是否允许Cookie'
  }
  const before = () => !!UserState.value
  const hasArrived = async (_: Fields, wasLoggedIn: boolean) =>
    (await checkNewcomer()) ? !!UserState.value && !wasLoggedIn : undefined

  return async function login(fields: Fields) {
    if (!(await submit('account.login', fields, { finish, before, hasArrived, idempotent: true }))) return
    toast('登录成功', 'success')
    leave(500, screens)
  }
}
