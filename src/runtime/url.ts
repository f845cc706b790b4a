/** What a screen is told in its URL. */
export type Query = Readonly<Record<string, string>>

/** Builds a URL: values are encoded here and come out of `parseUrl` as they went in. */
export function buildUrl(path: string, query: Record<string, string | number | undefined> = {}) {
  const fields = Object.entries(query).filter(([, value]) => value !== undefined)
  const text = fields.map(([name, value]) => `${name}=${encodeURIComponent(value!)}`).join('&')
  return text ? `${path}?${text}` : path
}

/** Links that the server sends may hold plain text; what can't be decoded is taken as it stands. */
export function parseUrl(url: string): { path: string; query: Query } {
  const [, path = '', text = ''] = /^([^?]*)\??(.*)$/s.exec(url)!
  const fields = text.split('&').filter(Boolean)
  const query = Object.fromEntries(
    fields.map((field) => {
      const [, name = '', value = ''] = /^([^=]*)=?(.*)$/s.exec(field)!
      return [decode(name), decode(value)]
    }),
  )
  return { path, query }
}

export function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
