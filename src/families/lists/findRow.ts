import { post, type Fields } from '@/app/client'
import { numberOf, type Amount, type Id } from '@/app/values'

const textOf = (value: unknown) => String(value ?? '').trim()

/**
 * Looks through a server list, page by page, for the row that a post has made: the one that holds what was `sent` under
 * these `names`. A refused list has none; where a page gets no reply, this rejects.
 */
export async function findRow(route: string, sent: Fields, names: string[], filters: Fields = {}) {
  for (let page = 1, seen = 0; ; page++) {
    const { result } = await post<{ total?: Amount; list?: (Record<string, unknown> & { id: Id })[] }>(route, {
      page,
      ...filters,
    })
    const rows = result.list ?? []
    const found = rows.find((row) => names.every((name) => textOf(row[name]) === textOf(sent[name])))
    if (found) return found
    seen += rows.length
    if (!rows.length || seen >= numberOf(result.total)) return
  }
}
