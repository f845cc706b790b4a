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
  refresh()
}
