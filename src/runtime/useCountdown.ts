import { onScopeDispose, readonly, ref, watch } from 'vue'
import { useShown } from './screen'

/** The deadline that lies so many seconds ahead. Call it once, when the reply with those seconds arrives. */
export const deadlineIn = (seconds: number) => Date.now() + seconds * 1000

/**
 * The whole seconds left until a deadline (milliseconds since 1970; 0 is none). They are read off the clock, so they are
 * right after the phone has slept. `onEnd` runs once per deadline, while the screen shows, and never for a deadline
 * that had already passed when it was set: a reload that brings such a one would loop.
 */
export function useCountdown(deadline: () => number, onEnd?: () => void) {
  const shown = useShown()
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined

  const secondsUntilDeadline = () => Math.max(0, Math.ceil((deadline() - Date.now()) / 1000))

  function tick() {
    clearTimeout(timer)
    if (!shown.value || !secondsLeft.value) return
    secondsLeft.value = secondsUntilDeadline()
    if (secondsLeft.value) timer = setTimeout(tick, (deadline() - Date.now()) % 1000 || 1000)
    else onEnd?.()
  }

  watch(
    deadline,
    () => {
      secondsLeft.value = secondsUntilDeadline()
      tick()
    },
    { immediate: true },
  )
  watch(shown, tick)
  onScopeDispose(() => clearTimeout(timer))

  return readonly(secondsLeft)
}
