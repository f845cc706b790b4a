import { storage } from '@/device/storage'
import { CheckLogin, loginCheck } from './member'
import { setLocale } from './messages'

/** Checks the login now, each time the application returns to the foreground, and after a lost check with the network. */
export function watchForeground() {
  const refresh = () => {
    if (document.hidden) return
    void CheckLogin({ renewTop: true })
    void setLocale(storage.get<string>('VantrelLanguage') || 'zh-CN')
  }
  document.addEventListener('visibilitychange', refresh)
  // Another member has logged in in another window: the open screens still show the former one's data.
  addEventListener('online', async () => (await loginCheck) || CheckLogin())
  addEventListener('storage', ({ key }) => key === 'UserMid' && location.reload())
  refresh()
}
