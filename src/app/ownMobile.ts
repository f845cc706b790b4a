import { useScreen } from '@/runtime/screen'
import { top } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { UserInfo } from './member'

/** The member's own mobile number. Whoever logs in next would find it in the URL, so it doesn't stay there. */
export function useOwnMobile() {
  const screen = useScreen()
  const { tel, ...query } = screen.query
  if (tel && top() === screen) {
    Object.assign(screen, { query })
    history.replaceState(history.state, '', '#' + buildUrl(screen.path, query))
  }
  return `${(UserInfo.value && UserInfo.value.mobile) || tel || ''}` // the server may send a number
}
