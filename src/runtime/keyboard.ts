/*
 * At a keyboard, Vant's controls lack what the browser does for its own: its buttons, checkboxes and tabs take no key, and
 * its dialogs no Escape once the focus is inside. Nor do our cards and links without an address take any.
 */

const clickable = '[tabindex="0"]:not(button, [role="dialog"], [role="tabpanel"])'
const tab = '[role="tab"]'

/** What a key stands for a click on. */
function buttonFor(key: string, target: HTMLElement) {
  if (key === 'Escape') return target.closest('.van-dialog')?.querySelector<HTMLElement>('.van-dialog__cancel')
  if ((key === 'Enter' || key === ' ') && target.matches(clickable)) return target
  const next = key === 'ArrowLeft' ? target.previousElementSibling : key === 'ArrowRight' && target.nextElementSibling
  if (next && target.matches(tab)) return next.closest<HTMLElement>(tab)
}

function onKeyDown(event: KeyboardEvent) {
  const target = event.target as HTMLElement
  if (event.key === 'Tab') document.body.classList.remove('touched')
  if (target.matches('input, textarea')) return
  const button = buttonFor(event.key, target)
  // A key that is held down counts once: what it has closed would open again.
  if (!button && !(event.key === 'Enter' && event.repeat)) return
  event.preventDefault()
  event.stopPropagation()
  if (event.repeat) return
  if (button?.matches(tab)) button.focus()
  button?.click()
}
addEventListener('keydown', onKeyDown, true)

/** Safari would show the focus after a finger as well, where a popup gives it back. */
addEventListener('pointerdown', () => document.body.classList.add('touched'), true)
