const touchEvents = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend' } as const

/** Vant listens to touch events only, so the mouse sends them too, also where there is a touch screen beside it. */
export function emulateTouchWithMouse() {
  let pressed: EventTarget | null = null
  for (const [pointerEvent, touchEvent] of Object.entries(touchEvents)) {
    const forward = ({ type, target, pointerType, clientX, clientY }: PointerEvent) => {
      if (pointerType !== 'mouse') return
      if (type === 'pointerdown') pressed = target
      const touches = type === 'pointerup' ? [] : [{ clientX, clientY }]
      pressed?.dispatchEvent(Object.assign(new Event(touchEvent, { bubbles: true, cancelable: true }), { touches }))
      if (type === 'pointerup') pressed = null
    }
    addEventListener(pointerEvent as keyof typeof touchEvents, forward, true)
  }
  addEventListener('dragstart', (event) => event.preventDefault()) // else the browser drags a picture, not the carousel
}
