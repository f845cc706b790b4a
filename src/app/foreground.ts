import { storage } from '@/device/storage'
import { CheckLogin } from './member'
import { setLocale } from './messages'

/** Checks the login now, and each time the application returns to the foreground. */
export function watchForeground() {
  const refresh = () => {
    if (document.hidden) return
    void CheckLogin()
    void setLocale(storage.get<string>('VantrelLanguage') || 'zh-CN')
  }
  document.addEventListener('visibilitychange', refresh)
  // Another member has logged in in another window: the open screens still show the former one's data.
  addEventListener('storage', ({ key }) => key === 'UserMid' && location.reload())
  refresh()
}
