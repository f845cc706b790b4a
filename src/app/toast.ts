/** The texts for a missing reply: where trying again is safe, and where the server may have acted all the same. */
export const networkError = '网络不给力，请稍后再试'
export const outcomeUnknown = '网络不给力，请先核对是否已经成功'

const icons = { success: 'success', error: 'fail', warning: 'warning-o' }

/** Loaded lazily: no screen needs a toast in order to open. */
export const prepareToast = () => import('./vantToast')

/** The cells of the trade password stand in the middle. */
const isPaying = () => !!document.querySelector('.screen:not([inert]) .trade-password.open')

/** Shows a toast, unless the message is empty. Use "top" while a sheet covers the middle. */
export async function toast(
  message: string | undefined,
  type?: keyof typeof icons,
  position: 'middle' | 'top' = isPaying() ? 'top' : 'middle',
) {
  if (!message) return
  const { showToast } = await prepareToast()
  showToast({ message, icon: type && icons[type], position, wordBreak: 'break-word' })
}
