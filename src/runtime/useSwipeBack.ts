import { ref, shallowRef } from 'vue'
import { back, backHandlers, top, type Screen } from './stack'

/** The screen that the member drags aside. While it is on top, the one beneath shows. */
export const swiped = shallowRef<Screen>()

/**
 * A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. One that has closed
 * by itself under the finger leaves those beneath alone. None begins over something that the back button would close.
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
      if (!backHandlers.size) swiped.value = screen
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
    /** As in a carousel, the click that ends a swipe by mouse then opens nothing. */
    touchmove: (event: Event) => event.preventDefault(),
    /** Browsers give a touch to what takes taps near the finger, so the strip does, and hands them on. */
    click(event: MouseEvent) {
      const { right } = (event.currentTarget as HTMLElement).getBoundingClientRect()
      document.elementFromPoint(right + 1, event.clientY)?.dispatchEvent(new MouseEvent('click', event))
    },
  }
  return { dragOffset, swipe }
}
