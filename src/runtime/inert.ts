/** Browsers before 2022 don't know `inert`. What it bars must take neither taps nor the focus there either. */
export function supportInert() {
  if ('inert' in HTMLElement.prototype) return
  const leave = ({ activeElement }: Document) =>
    activeElement?.closest('[inert]') && (activeElement as HTMLElement).blur()
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, inert: unknown) {
      this.toggleAttribute('inert', !!inert)
      leave(document)
    },
  })
  const style = document.createElement('style')
  style.textContent = '[inert], [inert] * { pointer-events: none !important }'
  document.head.append(style)
  addEventListener('focusin', () => leave(document))
}
