import { isOn } from '@/app/values'

/** Sets `merchid` in a link's query, replacing one that is already there. */
export function merchantLink(link: string | undefined, merchid: string | number) {
  if (!link || !isOn(merchid)) return link
  const field = `merchid=${encodeURIComponent(merchid)}`
  const named = /([?&])merchid=[^&]*/i
  return named.test(link) ? link.replace(named, `$1${field}`) : link + (link.includes('?') ? '&' : '?') + field
}
