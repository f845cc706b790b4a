import { onScopeDispose, ref, watch } from 'vue'
import { useShown } from '@/runtime/screen'
import { ReRouters } from './helpers'

/**
 * Returns a function that replaces this screen with another, at once or after a delay. Only the first call counts. A
 * screen that is covered by then is replaced when it shows again; if it has closed, nothing happens.
 */
export function useRedirect() {
  const target = ref('')
  const shown = useShown()
  const timers: ReturnType<typeof setTimeout>[] = []
  watch([shown, target], () => shown.value && target.value && ReRouters(target.value))
  onScopeDispose(() => timers.forEach(clearTimeout))
  return (url: string, delayMs = 0) => {
    if (delayMs) timers.push(setTimeout(() => (target.value ||= url), delayMs))
    else target.value ||= url
  }
}
