import { onPhone } from './shell'

export const download = onPhone('download', async (address) => {
  if (!/^https?:/.test(new URL(address, location.href).protocol)) throw new Error('not a download address')
  const link = document.createElement('a')
  link.href = address
  link.download = ''
  link.target = '_blank' // should the address show a page, the application stays open
  link.rel = 'noopener'
  link.click()
  return undefined
})
