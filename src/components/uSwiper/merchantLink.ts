import { isOn } from '@/app/values'

/** A link with the merchant written into it, in place of another one that it may name. */
export function merchantLink(link: string | undefined, merchid: string | number) {
  if (!link || !isOn(merchid)) return link
  const field = `merchid=${encodeURIComponent(merchid)}`
  const named = /([?&])merchid=[^&]*/i
  return named.test(link) ? link.replace(named, `$1${field}`) : link + (link.includes('?') ? '&' : '?') + field
}
