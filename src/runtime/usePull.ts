import { onScopeDispose, ref, type Ref } from 'vue'
import type { Screen } from './stack'

const range = 200
const rpx = () => Math.min(innerWidth, 480) / 750

/** Pull-down refresh: a pull from the top over its whole range counts, and the reload starts 800 ms later. */
export function usePull({ pull }: Screen, scroller: Ref<HTMLElement | undefined>) {
  const pulls = ref(0)
  /** How far the member has pulled, from 0 to 1. */
  const pulled = ref(0)
  const refreshing = ref(false)
  let from: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  const touch = {
    touchstart({ touches }: TouchEvent) {
      from = scroller.value!.scrollTop <= 0 && !refreshing.value ? touches[0]!.clientY : undefined
    },
    touchmove({ touches }: TouchEvent) {
      if (from === undefined) return
      if (scroller.value!.scrollTop > 0) from = undefined
      pulled.value = from === undefined ? 0 : Math.min(1, Math.max(0, (touches[0]!.clientY - from) / rpx() / range))
    },
    touchend() {
      refreshing.value = pulled.value === 1
      pulled.value = 0
      if (!refreshing.value) return
      from = undefined
      timer = setTimeout(() => {
        refreshing.value = false
        pulls.value++
      }, 800)
    },
  }
  return { pulls, pulled, refreshing, touch: pull ? { ...touch, touchcancel: touch.touchend } : {} }
}
