import { onPhone, type Phone } from './shell'

function parse(url: string) {
  try {
    return url ? new URL(url, location.href) : undefined
  } catch {
    return undefined
  }
}

const startDownload = onPhone('download', async (url) => {
  const link = document.createElement('a')
  link.href = url
  link.download = ''
  link.target = '_blank' // should the URL show a page, the application stays open
  link.rel = 'noopener'
  link.click()
  return undefined
})

/** A package comes only over http or https, in a phone shell too. */
export const download: Phone['download'] = async (link, progress) => {
  const url = parse(link)
  if (!url || !/^https?:$/.test(url.protocol)) throw new Error('not a download URL')
  return startDownload(url.href, progress)
}

/** Opens an iPhone's installation URL, whose scheme may be the system's own. Refuses one that would run in this page. */
export function openInstallUrl(link = '') {
  const url = parse(link)
  if (!url || /^(javascript|vbscript|data|blob):$/.test(url.protocol)) return false
  window.open(url.href, '_blank', 'noopener')
  return true
}
