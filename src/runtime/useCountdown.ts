import { onScopeDispose, readonly, ref, watch } from 'vue'
import { useShown } from './screen'

/** The deadline that lies so many seconds ahead. Call it once, when the reply with those seconds arrives. */
export const deadlineIn = (seconds: number) => Date.now() + seconds * 1000

/** A deadline may pass while the reply that names it is on its way, or on a phone whose clock is fast. */
const lateMs = 60_000

/**
 * The whole seconds left until a deadline (milliseconds since 1970; 0 is none). They are read off the clock, so they are
 * right after the phone has slept. `onEnd` runs once per deadline, while the screen shows. A deadline that has only just
 * passed when it is set ends too, but not a second one in a row: a reload that brings such ones would loop.
 */
export function useCountdown(deadline: () => number, onEnd?: () => void) {
  const shown = useShown()
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The end is still to come. */
  let isDue = false
  let mayBeLate = true

  const secondsUntilDeadline = () => Math.max(0, Math.ceil((deadline() - Date.now()) / 1000))

  function tick() {
    clearTimeout(timer)
    if (!shown.value || !isDue) return
    secondsLeft.value = secondsUntilDeadline()
    isDue = secondsLeft.value > 0
    if (isDue) timer = setTimeout(tick, (deadline() - Date.now()) % 1000 || 1000)
    else onEnd?.()
  }

  watch(
    deadline,
    (moment) => {
      secondsLeft.value = secondsUntilDeadline()
      isDue = moment > Date.now() - (mayBeLate ? lateMs : 0)
      if (moment) mayBeLate = secondsLeft.value > 0
      tick()
    },
    // Else a short time could pass unseen while the screen is drawn.
    { immediate: true, flush: 'sync' },
  )
  watch(shown, tick)
  onScopeDispose(() => clearTimeout(timer))

  return readonly(secondsLeft)
}
