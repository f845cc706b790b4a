import { watch } from 'vue'
import { backHandlers, top, untilSeen } from '@/runtime/stack'

/** The texts for a missing reply: where trying again is safe, and where the server may have acted all the same. */
export const networkError = '网络不给力，请稍后再试'
export const outcomeUnknown = '网络不给力，请先核对是否已经成功'

const icons = { success: 'success', error: 'fail', warning: 'warning-o' }

/** Loaded lazily: no screen needs a toast in order to open. */
export const prepareToast = () => import('./vantToast')

/** The cells of the trade password stand in the middle. */
const isPaying = () => !!document.querySelector('.screen:not([inert]) .trade-password.open')

/** What the member is still reading. */
const shownText = () => document.querySelector('.van-toast:not([style*="display: none"])')?.textContent

let giveWay: (() => void) | undefined

type Options = [type?: keyof typeof icons, position?: 'middle' | 'top', follows?: boolean]

/**
 * Shows a toast once the member can see it, unless the message is empty. Use "top" while a sheet covers the middle. One
 * that `follows` leaves the last one to be read, and stands below it.
 */
export function toast(message?: string, ...options: Options): undefined {
  if (message) void show(message, ...options)
}

async function show(message: string, ...[type, position, follows]: Options) {
  giveWay = () => (position = 'top') // a question may open before it shows
  const { showToast } = await prepareToast()
  await untilSeen()
  if (follows) message = [shownText(), message].filter(Boolean).join('\n')
  const longer = message.length > 16 ? Math.min((message.length - 16) * 100, 8000) : 0
  const duration = 2000 + longer + Math.random() // the control starts its clock anew only where something differs
  const options = { message, icon: type && icons[type], duration, wordBreak: 'break-word', role: 'alert' } as const
  const shown = showToast({ ...options, position: position ?? (isPaying() ? 'top' : 'middle') })
  const shownAt = Date.now()
  giveWay = () => (Date.now() - shownAt < 1000 ? showToast({ ...options, position: 'top' }) : shown.close())
}

/**
 * A toast would seem to answer the question that opens beneath it. One that the member can hardly have read moves up for
 * the rest of its time; an older one goes.
 */
export const clearToast = () => giveWay?.()

// Questions and sheets take the back button as they open. So does a submission, but that covers nothing.
watch(
  () => backHandlers.size,
  (size, before) => size > before && !top()?.submitting && clearToast(),
  { flush: 'post' },
)
