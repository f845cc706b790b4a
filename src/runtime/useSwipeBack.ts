import { ref } from 'vue'
import { back } from './stack'

/** While the member drags a screen aside, the one beneath shows. */
export const swiping = ref(false)

/** A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. */
export function useSwipeBack() {
  /** How far the screen has been dragged, in pixels. */
  const dragOffset = ref(0)
  let startX = 0
  let startTime = 0

  const swipe = {
    pointerdown(event: PointerEvent) {
      const edge = event.currentTarget as HTMLElement
      edge.setPointerCapture(event.pointerId)
      startX = event.clientX
      startTime = event.timeStamp
      swiping.value = true
    },
    pointermove(event: PointerEvent) {
      if (swiping.value) dragOffset.value = Math.max(0, event.clientX - startX)
    },
    pointerup(event: PointerEvent) {
      const speed = dragOffset.value / (event.timeStamp - startTime)
      swiping.value = false
      if (dragOffset.value > innerWidth / 3 || (dragOffset.value > 30 && speed > 0.5)) back()
      else dragOffset.value = 0
    },
    pointercancel() {
      swiping.value = false
      dragOffset.value = 0
    },
  }
  return { dragOffset, swipe }
}
