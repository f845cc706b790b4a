const touchEvents = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend' } as const

/** A touch event with the places of all fingers that are down. Returns whether nobody has prevented its default. */
export function sendTouch(target: EventTarget, type: string, touches: { clientX: number; clientY: number }[] = []) {
  const touch = new Event(type, { bubbles: true, cancelable: true })
  return target.dispatchEvent(Object.assign(touch, { touches }))
}

/** Vant listens to touch events only, so the mouse sends them too, also where there is a touch screen beside it. */
export function emulateTouchWithMouse() {
  let pressed: EventTarget | null = null
  let pressedAt = 0
  let hasSwiped = false
  for (const [pointerEvent, touchEvent] of Object.entries(touchEvents)) {
    const forward = ({ type, target, pointerType, clientX, clientY }: PointerEvent) => {
      if (type !== 'pointerup') hasSwiped = false
      if (pointerType !== 'mouse') return
      if (type === 'pointerdown') [pressed, pressedAt] = [target, clientX]
      const touches = type === 'pointerup' ? [] : [{ clientX, clientY }]
      const isTaken = !!pressed && !sendTouch(pressed, touchEvent, touches)
      hasSwiped ||= isTaken && Math.abs(clientX - pressedAt) > 9
      if (type === 'pointerup') pressed = null
    }
    addEventListener(pointerEvent as keyof typeof touchEvents, forward, true)
  }
  // No click follows a finger that has moved a carousel, but one follows the mouse. The click of a key has no `detail`.
  const dropClick = (event: MouseEvent) =>
    hasSwiped && event.detail && (event.preventDefault(), event.stopPropagation())
  addEventListener('click', dropClick, true)
  addEventListener('dragstart', (event) => event.preventDefault()) // else the browser drags a picture, not the carousel
}
