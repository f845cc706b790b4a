import { storage } from '@/device/storage'
import { CheckLogin } from './member'
import { setLocale } from './messages'

/** Runs now and each time the application comes to the foreground: the server tells anew who the member is. */
export function watchForeground() {
  const refresh = () => {
    if (document.hidden) return
    void CheckLogin()
    void setLocale(storage.get<string>('VantrelLanguage') || 'zh-CN')
  }
  document.addEventListener('visibilitychange', refresh)
  // Another member has logged in in another window: what stands open here is the former one's.
  addEventListener('storage', ({ key }) => key === 'UserMid' && location.reload())
  refresh()
}
