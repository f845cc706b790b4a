import { loggedOut } from '@/app/member'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'

/** Returns a function that logs the member out and leaves the screen open. */
export function useLogout() {
  const { send } = usePage()
  return async () => {
    if (!(await send('account.logout'))) return
    loggedOut()
    toast('您已经成功退出啦', 'success')
  }
}
