import { ref, shallowRef, toValue, type MaybeRefOrGetter, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { listOf, type Sparse } from '@/app/values'

/**
 * A server list that comes in one reply: `rows` is its key there, or makes it from the reply. A failed load empties it
 * silently. Show it with a `ListFoot`.
 */
export function useWholeList<Row, Head = object>(
  route: string,
  fields: MaybeRefOrGetter<Fields> = {},
  rows: string | ((reply: never) => Row[]) = 'list',
) {
  const list: ShallowRef<Sparse<Row>[]> = shallowRef([])
  const list_load = ref(false)
  /** No reply came to the last request. */
  const offline = ref(false)
  /** What the last successful reply holds beside its rows. */
  const head: ShallowRef<Partial<Sparse<Head>>> = shallowRef({})
  /** Every request so far has failed, so the amounts of `head` are unknown. */
  const headFailed = ref(false)
  let hasLoaded = false
  const { read, trackLoad } = usePage()
  const latest = useLatest()

  /** Resolves to whether the rows have come. */
  async function load(keepsRows = false) {
    const isLatest = latest.begin()
    const onLoaded = trackLoad()
    let noReply = false
    list_load.value = true
    const result = await read<Record<string, unknown>>(route, toValue(fields), {
      onNetworkError: () => (noReply = true),
    })
    if (!isLatest()) return false
    list_load.value = false
    if (noReply && keepsRows) return false
    const found = result && (typeof rows === 'string' ? result[rows] : rows(result as never))
    list.value = listOf(found as Sparse<Row>[] | undefined)
    offline.value = noReply
    hasLoaded ||= !!result
    headFailed.value = !hasLoaded
    if (!result) return false
    head.value = result as Partial<Sparse<Head>>
    onLoaded()
    return true
  }

  const reload = () => load()
  /** Reloads a list that is in view: it stays as it is until the reply, and also where none comes. */
  const refresh = () => load(hasLoaded && !list_load.value)

  return { list, list_load, offline, head, headFailed, reload, refresh, loadNextPage: reload }
}
