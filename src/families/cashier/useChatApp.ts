import { onScopeDispose, ref, watch } from 'vue'
import { useLatest } from '@/app/latest'
import { toast } from '@/app/toast'
import { payInChatApp, type ServerOrder } from '@/device/payment'
import { inForeground } from '@/runtime/stack'

/** How long the member is back before the chat app's silence counts as one. */
const patienceMs = 3000

/**
 * Payments in the chat app, one at a time. A member who comes back by the app switcher may leave one without an answer:
 * then `onSilence` runs and the next payment may start, but a late "paid" still counts. `note` runs as a payment begins,
 * and returns what is called if that very payment is answered with a no.
 */
export function useChatApp(onSilence: () => void, note?: () => () => void) {
  const pending = ref(false)
  const attempts = useLatest()

  let timer: ReturnType<typeof setTimeout> | undefined
  watch(inForeground, (isBack) => {
    clearTimeout(timer)
    if (pending.value && isBack) timer = setTimeout(giveUp, patienceMs)
  })
  onScopeDispose(() => clearTimeout(timer))

  function giveUp() {
    if (!pending.value) return
    pending.value = false
    onSilence()
  }

  /** Whether a payment still waits for its answer, in which case the member hears of it. */
  function isBusy() {
    if (pending.value) toast('正在等待微信支付的结果，请稍候')
    return pending.value
  }

  async function pay(order: Partial<ServerOrder> | undefined, onPaid: () => void) {
    if (isBusy()) return
    if (!order?.prepayid) return toast('暂时无法使用微信支付', 'error')
    pending.value = true
    const isLatest = attempts.begin()
    const noteFailure = note?.()
    const outcome = await payInChatApp(order as ServerOrder)
    if (isLatest()) pending.value = outcome === 'paid' // what is paid is not paid again
    if (outcome === 'paid') onPaid()
    else noteFailure?.()
  }

  return { pending, isBusy, pay }
}
