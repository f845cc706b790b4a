import { nextTick, watch } from 'vue'
import { backHandlers } from './stack'

/*
 * Whoever can't see what opens over a screen hears it: a sheet, a question or a password popup takes the focus, and gives
 * it back to what opened it.
 */

/** Safari doesn't focus a button that is tapped, so the tap tells. The first one may come before this module. */
let tapped = document.activeElement
const noteTap = ({ target }: Event) => (tapped = (target as Element).closest('button, a, [tabindex]'))
addEventListener('click', noteTap, true)

/** What is open, the lowest first. */
let open: HTMLElement[] = []
const openers = new WeakMap<Element, Element | null | undefined>()

const isOpen = (popup: HTMLElement) =>
  popup.isConnected && popup.style.display !== 'none' && !popup.className.includes('leave-active')

/** Call it for what takes no back press: all else is noticed by itself. */
export async function followFocus() {
  await nextTick() // by then Vant's dialogs have focused themselves
  const before = open
  const stay = open.filter(isOpen)
  const popups = document.querySelectorAll<HTMLElement>('.van-popup[role="dialog"]')
  const opened = [...popups].filter((popup) => isOpen(popup) && !stay.includes(popup))
  open = [...stay, ...opened]

  // Where a question leads to the next one, both belong to the button that opened the first.
  const asked = tapped?.closest<HTMLElement>('.van-popup')
  const opener = asked && !stay.includes(asked) ? openers.get(asked) : tapped
  for (const popup of opened) openers.set(popup, opener)
  if (opened[0]) enter(opened[0])
  for (const popup of before.reverse()) if (!stay.includes(popup)) leave(popup)
}
watch(() => [...backHandlers], followFocus, { flush: 'post', immediate: true })

/** The focus goes to the first text: on the dialog itself Vant takes an Enter for "yes", and a field calls the keyboard. */
function enter(popup: HTMLElement) {
  popup.querySelector('.van-popup__close-icon')?.setAttribute('aria-label', '关闭')
  const { activeElement } = document
  if (popup !== activeElement && popup.contains(activeElement)) return
  const hasText = ({ childNodes }: Element) => [...childNodes].some((node) => node instanceof Text && node.data.trim())
  const first = [...popup.querySelectorAll<HTMLElement>('*')].find((one) => one.offsetParent && hasText(one))
  if (!first) return focus(popup)
  if (first.tabIndex < 0) first.tabIndex = -1
  first.style.outline = 'none'
  first.onkeydown = ({ key }) => key === 'Escape' && popup.dispatchEvent(new KeyboardEvent('keydown', { key }))
  focus(first)
}

/** A submit button is still dead as its question closes, so the focus comes back a frame later. */
const leave = (popup: HTMLElement) =>
  requestAnimationFrame(() => {
    const { activeElement } = document
    if (activeElement === document.body || popup.contains(activeElement)) focus(openers.get(popup))
  })

/** Older browsers would scroll the screen to what has the focus, and leave it there. */
const focus = (element?: Element | null) =>
  CSS.supports('contain', 'strict') && (element as HTMLElement | null)?.focus({ preventScroll: true })
