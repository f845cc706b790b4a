import { ref, watch } from 'vue'
import { ReRouters } from '@/app/helpers'
import { useShown } from '@/runtime/screen'

/**
 * Returns a function that shows the result of a payment in place of the cashier. Word of it may come twice, or when the
 * member is elsewhere: it counts once, and only while the cashier is the screen that the member sees.
 */
export function useResult() {
  const result = ref('')
  const shown = useShown()
  watch([shown, result], () => {
    if (shown.value && result.value) ReRouters(result.value)
  })
  return (link: string) => {
    result.value ||= link
  }
}
