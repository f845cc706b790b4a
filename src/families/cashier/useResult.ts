import { onScopeDispose, ref, watch } from 'vue'
import { ReRouters } from '@/app/helpers'
import { toast } from '@/app/toast'
import { useShown } from '@/runtime/screen'

/**
 * Returns a function that shows the result of a payment in place of the cashier. Word of it may come twice, or when the
 * member is elsewhere: it counts once, and only while the cashier is the screen that the member sees. Whoever has gone
 * back hears of it in passing.
 */
export function useResult() {
  const result = ref('')
  const shown = useShown()
  watch([shown, result], () => {
    if (shown.value && result.value) ReRouters(result.value)
  })
  let left = false
  onScopeDispose(() => (left = true))
  return (link: string) => {
    if (left) toast('支付成功', 'success')
    result.value ||= link
  }
}
