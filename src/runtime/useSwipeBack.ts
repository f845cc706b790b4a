import { ref, shallowRef } from 'vue'
import { back, top, type Screen } from './stack'

/** The screen that the member drags aside. While it is on top, the one beneath shows. */
export const swiped = shallowRef<Screen>()

/**
 * A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. One that has closed
 * by itself under the finger leaves those beneath alone.
 */
export function useSwipeBack(screen: Screen) {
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
      swiped.value = screen
    },
    pointermove(event: PointerEvent) {
      if (swiped.value === screen) dragOffset.value = Math.max(0, event.clientX - startX)
    },
    pointerup(event: PointerEvent) {
      const speed = dragOffset.value / (event.timeStamp - startTime)
      swiped.value = undefined
      const isFarEnough = dragOffset.value > innerWidth / 3 || (dragOffset.value > 30 && speed > 0.5)
      if (isFarEnough && top() === screen) back()
      else dragOffset.value = 0
    },
    pointercancel() {
      swiped.value = undefined
      dragOffset.value = 0
    },
  }
  return { dragOffset, swipe }
}
