import { onPhone } from './shell'

export const dial = onPhone('dial', (number) => {
  location.href = 'tel:' + number.replace(/[^\d+,]/g, '')
})
