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

/**
 * Returns what the end of a countdown calls. It runs `ask`, which loads what has changed, and again after 1, 2 and 4
 * seconds as long as that resolves to true: the phone's clock may run ahead of the server's, or a reply get lost.
 */
export function useAskAgain<Ended>(ask: (ended: Ended, isAgain: boolean) => Promise<boolean>) {
  const waits = [1, 2, 4]
  const askAt = ref(0)
  let asked = 0
  let newest: Ended

  async function askNow() {
    const ended = newest
    const isUnchanged = await ask(ended, asked > 0)
    if (isUnchanged && ended === newest && asked < waits.length) askAt.value = deadlineIn(waits[asked++]!)
  }
  useCountdown(() => askAt.value, askNow)

  return (ended: Ended) => {
    newest = ended
    asked = 0
    void askNow()
  }
}
