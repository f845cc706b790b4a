import { storage } from '@/device/storage'
import { onOnline } from './client'
import { CheckLogin, followOtherWindows, loginCheck } from './member'
import { setLocale } from './messages'

/** Checks the login now, each time the application returns to the foreground, and after a lost check with the network. */
export function watchForeground() {
  const refresh = () => {
    if (document.hidden) return
    followOtherWindows() // a page that the browser kept in its history has missed the event below
    void CheckLogin({ renewTop: true })
    void setLocale(storage.get<string>('VantrelLanguage') || 'zh-CN')
  }
  document.addEventListener('visibilitychange', refresh)
  onOnline(async () => (await loginCheck) || refresh())
  addEventListener('storage', followOtherWindows)
  refresh()
}
