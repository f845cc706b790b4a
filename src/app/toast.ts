/** What a member hears when the server wasn't heard, and when it may have done all the same what was asked. */
export const unheard = '网络不给力，请稍后再试'
export const unsure = '网络不给力，请先核对是否已经成功'

const icons = { success: 'success', error: 'fail', warning: 'warning-o' }

/** No screen needs it to open, so it is fetched once the first stands. */
export const prepareToast = () => import('./kitToast')

/** Tells the member something in passing, at the top where a sheet covers the middle. An empty text is nothing to tell. */
export async function toast(
  message: string | undefined,
  type?: keyof typeof icons,
  position: 'middle' | 'top' = 'middle',
) {
  if (!message) return
  const { showToast } = await prepareToast()
  showToast({ message, icon: type && icons[type], position, wordBreak: 'break-word' })
}
