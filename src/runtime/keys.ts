/** At a keyboard, Vant's controls lack what the browser does for its own buttons and dialogs. */
addEventListener(
  'keydown',
  (event) => {
    const target = event.target as HTMLElement
    if (target.matches('input, textarea')) return
    const isPress = event.key === 'Enter' || event.key === ' '
    const button =
      event.key === 'Escape'
        ? target.closest('.van-dialog')?.querySelector<HTMLElement>('.van-dialog__cancel')
        : isPress && target.matches('[role="button"]:not(button)') && target
    // A key that is held down counts once: what it has closed would open again.
    if (!button && !(isPress && event.repeat)) return
    event.preventDefault()
    event.stopPropagation()
    if (button && !event.repeat) button.click()
  },
  true,
)
