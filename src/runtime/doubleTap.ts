/** Two taps this close in time and place are one double tap. */
const windowMs = 400
const radiusPx = 40

/** Vant draws all its dialogs, sheets and pickers as popups. */
const layers = '.van-popup, .van-overlay, .submitting, .screen'

/**
 * Keeps the second tap of a double tap off whatever the first one opened or uncovered. As soon as another layer lies
 * under the finger, or the tapped button is gone, an invisible shield covers that spot for the rest of the window. Quick
 * taps within one layer (keys, steppers) never meet it, and browser tests wait for it as for any covering element.
 */
export function guardDoubleTaps() {
  let stopWatching: (() => void) | undefined
  addEventListener(
    'pointerup',
    (tap) => {
      if (!(tap.target instanceof Element) || tap.target.matches('.tap-shield')) return
      stopWatching?.()
      stopWatching = watchSpot(tap.target, tap.clientX, tap.clientY)
    },
    true,
  )
}

function watchSpot(target: Element, x: number, y: number) {
  const layer = target.closest(layers)
  const button = target.closest('button')
  const shield = createShield(x, y)

  function check() {
    const sameLayer = document.elementFromPoint(x, y)?.closest(layers) === layer
    if (sameLayer && button?.isConnected !== false) return
    stopChecking()
    document.body.append(shield)
  }

  // The observer reports before the next tap can arrive; sliding layers change no DOM, so every frame is checked too.
  const observer = new MutationObserver(check)
  observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ['class', 'style', 'inert'] })
  let frame = requestAnimationFrame(function onFrame() {
    frame = requestAnimationFrame(onFrame)
    check()
  })

  function stopChecking() {
    observer.disconnect()
    cancelAnimationFrame(frame)
  }
  function stop() {
    stopChecking()
    shield.remove()
  }

  // An animation ends with a frame, after the taps that queued up while a slow phone was busy; a timer may end before.
  shield.animate(null, windowMs).onfinish = stop
  return stop
}

function createShield(x: number, y: number) {
  const shield = document.createElement('div')
  shield.className = 'tap-shield'
  shield.style.cssText = `position: fixed; z-index: 99999; left: ${x - radiusPx}px; top: ${y - radiusPx}px; padding: ${radiusPx}px`
  for (const type of ['touchstart', 'mousedown', 'click'])
    shield.addEventListener(type, (event) => {
      event.preventDefault() // no click follows, even if the shield goes while the finger is down
      event.stopPropagation()
    })
  return shield
}
