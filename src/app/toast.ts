import { showToast } from 'vant'
import 'vant/es/toast/style'

const icons = { success: 'success', error: 'fail', warning: 'warning-o' }

/** Tells the member something in passing, at the top where a sheet covers the middle. An empty text is nothing to tell. */
export function toast(message: string | undefined, type?: keyof typeof icons, position: 'middle' | 'top' = 'middle') {
  if (message) showToast({ message, icon: type && icons[type], position, wordBreak: 'break-word' })
}
