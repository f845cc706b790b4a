import { nextTick, watch } from 'vue'
import { backHandlers, stack, top, type Screen } from './stack'

/*
 * Whoever can't see what opens hears it: a screen, a sheet, a question or a password popup takes the focus, and gives it
 * back to what opened it.
 */

/** Safari doesn't focus a button that is tapped, so the tap tells. The first one may come before this module. */
let tapped: Element | null | undefined = document.activeElement
const openers = new WeakMap<Element, Element | null | undefined>()

/** What is open, the lowest first. */
let open: Element[] = []
const isOpen = (popup: Element) =>
  popup.isConnected && (popup as HTMLElement).style.display !== 'none' && !popup.className.includes('leave-active')

/** Where the focus belongs, once what had it is gone. */
let due: Element | null | undefined

/** Most of what opens is noticed by itself. Call it for a prompt that takes neither the back button nor the focus. */
export async function followFocus() {
  await nextTick() // by then Vant's dialogs have focused themselves
  const closed = open.filter((popup) => !isOpen(popup))
  const stay = open.filter(isOpen)
  const popups = [...document.querySelectorAll('.screen:not([inert]) .van-popup[role="dialog"]')]
  const opened = popups.filter((popup) => isOpen(popup) && !stay.includes(popup))
  open = [...stay, ...opened]

  if (closed[0]) due = openers.get(closed[0])
  // Where a question leads to the next one, both belong to the button that opened the first.
  const question = tapped?.closest('.van-popup')
  const opener = question && !stay.includes(question) ? openers.get(question) : tapped
  for (const popup of opened) openers.set(popup, opener)
  if (opened[0]) enter(opened[0])
  requestAnimationFrame(giveBack) // a submit button is still dead as its question closes
}
watch(() => [...backHandlers], followFocus, { flush: 'post', immediate: true })
addEventListener('focusin', ({ target }) => (target as Element).matches('.van-dialog') && followFocus())

addEventListener(
  'click',
  ({ target }) => {
    tapped = (target as Element).closest('button, a, [tabindex]')
    due = undefined
  },
  true,
)

/** What was tapped last on each screen that has been left. */
const left = new WeakMap<Screen, Element | null | undefined>()
watch(
  () => [...stack],
  (_, before) => {
    const [screen, last] = [top()!, before[before.length - 1]!]
    if (screen === last) return
    left.set(last, tapped)
    const scroller = document.querySelector<HTMLElement>('.screen:not([inert]) > .scroller')!
    scroller.style.outline = 'none'
    // The first of these that takes it: on the way back what was tapped there, or what opened the question that it
    // stood in, and else the screen. A field that has the focus already keeps it.
    const button = before.includes(screen) ? left.get(screen) : undefined
    const question = button?.closest('.van-popup')
    for (const element of [button, question && openers.get(question), scroller])
      if (!scroller.contains(document.activeElement)) focus((tapped = element))
    void followFocus()
  },
  { flush: 'post' },
)

/** The focus goes to the first text: on a dialog itself Vant takes an Enter for "yes", and a field calls the keyboard. */
function enter(popup: Element) {
  for (const button of document.querySelectorAll('.van-popup__close-icon, .van-overlay[role]'))
    button.setAttribute('aria-label', '关闭')
  const { activeElement } = document
  if (popup !== activeElement && popup.contains(activeElement)) return
  const isText = (one: HTMLElement) =>
    one.offsetParent &&
    !popup.contains(one.closest('button, a, textarea, [role="button"], [role="option"]')) &&
    [...one.childNodes].some((node) => node instanceof Text && node.data.trim())
  const first = [...popup.querySelectorAll<HTMLElement>('*')].find(isText) ?? popup.querySelector('div')
  if (!first) return
  first.tabIndex = -1
  first.style.outline = 'none'
  focus(first)
}

function giveBack() {
  const { activeElement } = document
  const popup = activeElement?.closest('.van-popup')
  const isLost = popup ? !open.includes(popup) : activeElement?.matches('body, .scroller, .van-overlay')
  // Browsers before 2022 would move the focus to a screen that is covered by now, and lose it there.
  if (isLost && !due?.closest('[inert]')) focus(due)
}

/** Older browsers would scroll the screen to what has the focus, and leave it there. */
const focus = (element?: Element | null) =>
  CSS.supports('contain', 'strict') && (element as HTMLElement | null)?.focus({ preventScroll: true })
