import { onScopeDispose, ref, type Ref } from 'vue'
import type { Screen } from './stack'

const rangeRpx = 200
const rpx = () => Math.min(innerWidth, 480) / 750

/** Pull-down refresh: a pull from the top over its whole range counts, and the reload starts 800 ms later. */
export function usePull({ pull }: Screen, scroller: Ref<HTMLElement | undefined>) {
  const pullCount = ref(0)
  /** How far the member has pulled, from 0 to 1. */
  const pullProgress = ref(0)
  const refreshing = ref(false)
  let startY: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  /** A drag on a popup, or in a list of its own that can still scroll back, is none of the page. */
  function movesPage(element: Element): boolean {
    if (element.scrollTop > 0 || getComputedStyle(element).position === 'fixed') return false
    return element === scroller.value || movesPage(element.parentElement!)
  }

  const touch = {
    touchstartPassive({ target, touches }: TouchEvent) {
      startY = !refreshing.value && movesPage(target as Element) ? touches[0]!.clientY : undefined
    },
    touchmovePassive({ touches }: TouchEvent) {
      if (startY === undefined) return
      if (scroller.value!.scrollTop > 0) startY = undefined
      pullProgress.value =
        startY === undefined ? 0 : Math.min(1, Math.max(0, (touches[0]!.clientY - startY) / rpx() / rangeRpx))
    },
    touchend() {
      refreshing.value = pullProgress.value === 1
      pullProgress.value = 0
      if (!refreshing.value) return
      startY = undefined
      timer = setTimeout(() => {
        refreshing.value = false
        pullCount.value++
      }, 800)
    },
  }
  return { pullCount, pullProgress, refreshing, touch: pull ? { ...touch, touchcancel: touch.touchend } : {} }
}
