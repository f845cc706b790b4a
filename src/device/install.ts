import { onPhone } from './shell'

export const download = onPhone('download', async (url) => {
  if (!/^https?:/.test(new URL(url, location.href).protocol)) throw new Error('not a download URL')
  const link = document.createElement('a')
  link.href = url
  link.download = ''
  link.target = '_blank' // if the URL shows a page, the application stays open
  link.rel = 'noopener'
  link.click()
  return undefined
})
