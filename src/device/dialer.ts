/*
 * Outside a shell, a call starts through a `tel:` URL.
 */
import { onPhone } from './shell'

export const dial = onPhone('dial', (number) => {
  // "+86 (10) 12-34" becomes "+86101234".
  location.href = 'tel:' + String(number).replace(/[^\d+,]/g, '')
})
