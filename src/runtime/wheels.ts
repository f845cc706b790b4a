import type { Directive, DirectiveBinding } from 'vue'

const chosen = '.van-picker-column__item--selected'
let ids = 0

/** Lets keys turn the wheels of a Vant picker, and a screen reader tell what is chosen. It takes a name for each wheel. */
export const vWheels: Directive<HTMLElement, string[]> = { mounted: describe, updated: describe }

function describe(picker: HTMLElement, { value: names }: DirectiveBinding<string[]>) {
  picker.querySelectorAll<HTMLElement>('.van-picker-column').forEach((wheel, i) => {
    // Scrolled, it would show another option in the frame than is chosen. Older browsers keep Vant's `hidden`.
    Object.assign(wheel.style, { overflow: 'clip', minWidth: 0 })
    Object.assign(wheel, { tabIndex: 0, onkeydown: turn })
    wheel.setAttribute('role', 'listbox')
    wheel.setAttribute('aria-label', names[i]!)
    wheel.firstElementChild!.setAttribute('role', 'none')
    for (const option of wheel.querySelectorAll('li')) {
      const isChosen = option.matches(chosen)
      option.removeAttribute('tabindex')
      option.setAttribute('role', 'option')
      option.setAttribute('aria-selected', `${isChosen}`)
      if (isChosen) wheel.setAttribute('aria-activedescendant', (option.id ||= `option-${++ids}`))
    }
  })
}

function turn(this: HTMLElement, event: KeyboardEvent) {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
  if (!step) return
  event.preventDefault()
  const options = [...this.querySelectorAll<HTMLElement>('li:not(.van-picker-column__item--disabled)')]
  options[options.findIndex((option) => option.matches(chosen)) + step]?.click()
}
