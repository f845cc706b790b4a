import { ref, shallowRef } from 'vue'
import { back, backHandlers, top, type Screen } from './stack'

/** The screen that the member drags aside. While it is on top, the one beneath shows. */
export const swiped = shallowRef<Screen>()

/**
 * A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. One that has closed
 * by itself under the finger leaves those beneath alone. Where the back button would close something else, none begins.
 */
export function useSwipeBack(screen: Screen) {
  /** How far the screen has been dragged, in pixels. */
  const dragOffset = ref(0)
  const canClose = () => top() === screen && !backHandlers.size

  /** Gets every touch on the screen, for browsers give one on the edge to whatever takes taps beside it. */
  function startSwipe({ target, touches, timeStamp: startTime }: TouchEvent) {
    const { clientX: startX, clientY } = touches[0]!
    if (touches.length > 1 || !canClose() || !document.elementFromPoint(startX, clientY)?.matches('.edge')) return
    swiped.value = screen

    /** Nothing else follows the finger: neither a carousel beneath it, nor a list that the browser would scroll. */
    function drag(event: Event) {
      event.stopPropagation()
      if (event.cancelable) event.preventDefault()
      dragOffset.value = Math.max(0, (event as TouchEvent).touches[0]!.clientX - startX)
    }
    function release({ type, timeStamp }: Event) {
      for (const [name, listener] of listeners) target!.removeEventListener(name, listener)
      swiped.value = undefined
      const speed = dragOffset.value / (timeStamp - startTime)
      const isFarEnough = dragOffset.value > innerWidth / 3 || (dragOffset.value > 30 && speed > 0.5)
      if (type === 'touchend' && isFarEnough && canClose()) back()
      else dragOffset.value = 0
    }
    // Only the target hears of the finger to the end, also where a reload removes it.
    const listeners = Object.entries({ touchmove: drag, touchend: release, touchcancel: release })
    for (const [name, listener] of listeners) target!.addEventListener(name, listener)
  }
  return { dragOffset, startSwipe }
}
