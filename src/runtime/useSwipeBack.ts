import { ref } from 'vue'
import { back } from './stack'

/** While the member draws a screen aside, the one beneath shows. */
export const swiping = ref(false)

/** A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. */
export function useSwipeBack() {
  /** How far the screen has been drawn aside, in pixels. */
  const drawn = ref(0)
  let from = 0
  let begun = 0

  const swipe = {
    pointerdown(event: PointerEvent) {
      const edge = event.currentTarget as HTMLElement
      edge.setPointerCapture(event.pointerId)
      from = event.clientX
      begun = event.timeStamp
      swiping.value = true
    },
    pointermove(event: PointerEvent) {
      if (swiping.value) drawn.value = Math.max(0, event.clientX - from)
    },
    pointerup(event: PointerEvent) {
      const speed = drawn.value / (event.timeStamp - begun)
      swiping.value = false
      if (drawn.value > innerWidth / 3 || (drawn.value > 30 && speed > 0.5)) back()
      else drawn.value = 0
    },
    pointercancel() {
      swiping.value = false
      drawn.value = 0
    },
  }
  return { drawn, swipe }
}
