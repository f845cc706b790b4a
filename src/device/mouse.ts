const events = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend' } as const

/** The control kit hears fingers only. This makes the mouse one, also where there is a touch screen beside it. */
export function hearMouse() {
  let pressed: EventTarget | null = null
  for (const [heard, told] of Object.entries(events)) {
    const tell = ({ type, target, pointerType, clientX, clientY }: PointerEvent) => {
      if (pointerType !== 'mouse') return
      if (type === 'pointerdown') pressed = target
      const touches = type === 'pointerup' ? [] : [{ clientX, clientY }]
      pressed?.dispatchEvent(Object.assign(new Event(told, { bubbles: true, cancelable: true }), { touches }))
      if (type === 'pointerup') pressed = null
    }
    addEventListener(heard as keyof typeof events, tell, true)
  }
}
