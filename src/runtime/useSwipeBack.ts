import { ref, shallowRef } from 'vue'
import { back, backHandlers, top, type Screen } from './stack'

/** The screen that the member drags aside. While it is on top, the one beneath shows. */
export const swiped = shallowRef<Screen>()

/**
 * A swipe from the left edge takes the screen along; past a third of the width, or flung, it closes. A screen that has
 * closed by itself under the finger leaves those beneath alone, and one over which something is open stays.
 */
export function useSwipeBack(screen: Screen) {
  /** How far the screen has been dragged, in pixels. */
  const dragOffset = ref(0)
  const canClose = () => top() === screen && !backHandlers.size

  /** Gets every touch on the screen: browsers give one that begins on the edge to whatever takes taps beside it. */
  function onTouchStart({ target, touches, timeStamp: startTime }: TouchEvent) {
    const { clientX: startX, clientY: startY } = touches[0]!
    if (touches.length > 1 || !canClose() || !document.elementFromPoint(startX, startY)?.matches('.edge')) return
    swiped.value = screen

    function drag(event: Event) {
      const { clientX, clientY } = (event as TouchEvent).touches[0]!
      const [x, y] = [clientX - startX, Math.abs(clientY - startY)]
      // The first pixels tell whether the finger goes aside, or up or down.
      if (!dragOffset.value && Math.max(x, y) < 10) return
      if (!dragOffset.value && y > x) return release(event)
      // Nothing else follows it then: neither a carousel beneath it, nor a list that the browser would scroll.
      event.stopPropagation()
      if (event.cancelable) event.preventDefault()
      dragOffset.value = Math.max(0, x)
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

  return { dragOffset, onTouchStart }
}
