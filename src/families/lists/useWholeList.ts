import { ref, shallowRef, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { listOf, type Sparse } from '@/app/values'

/** A server list that comes in one reply, under `key`. A failed load empties it silently. Show it with a `ListFoot`. */
export function useWholeList<Row>(route: string, fields: Fields = {}, key = 'list') {
  const list: ShallowRef<Sparse<Row>[]> = shallowRef([])
  const list_load = ref(false)
  /** No reply came to the last request. */
  const offline = ref(false)
  const { read, trackLoad } = usePage()
  const latest = useLatest()

  /** Resolves to whether the rows have come. */
  async function reload() {
    const isLatest = latest.begin()
    const onLoaded = trackLoad()
    let noReply = false
    list_load.value = true
    const result = await read<Record<string, unknown>>(route, fields, { onNetworkError: () => (noReply = true) })
    if (!isLatest()) return false
    list.value = listOf(result?.[key] as Sparse<Row>[] | undefined)
    list_load.value = false
    offline.value = noReply
    if (result) onLoaded()
    return !!result
  }

  return { list, list_load, offline, reload, loadNextPage: reload }
}
