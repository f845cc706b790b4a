import { onPhone } from './shell'

export const copy = onPhone('copy', async (text) => {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copySelected(text)
  }
})

/** The fallback where the Clipboard API is refused: select the text, then copy it. */
function copySelected(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true // keeps the keyboard down
  field.style.cssText = 'position: fixed; opacity: 0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}
