import { computed, ref, shallowRef, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage, type RequestOptions } from '@/app/page'
import { listOf, numberOf, type Amount, type Sparse } from '@/app/values'
import { onReachBottom } from '@/runtime/screen'

interface Options<Row, Head> extends Pick<RequestOptions, 'report'> {
  /** Where the rows lie in a reply, if not under `list`. */
  rows?: (head: Partial<Sparse<Head>>) => Row[] | undefined
  onRefused?: (message?: string) => void
  /** The list scrolls by itself, not with the screen: call `loadMore` at its end. */
  ownScroller?: boolean
}

/**
 * A server list, page by page. The newest request wins: a late reply to an older filter is dropped, and a page that
 * failed is the one asked for next. All pages go out with the `fields` of the first. Show it with a `ListFoot`.
 */
export function usePagedList<Row, Head = object>(
  route: string | (() => string),
  fields: () => Fields,
  { rows: rowsOf, report, onRefused, ownScroller }: Options<Sparse<Row>, Head> = {},
) {
  const pages: ShallowRef<Sparse<Row>[][]> = shallowRef([])
  const list = computed(() => pages.value.flatMap((rows) => rows))
  const total = ref(0)
  const list_load = ref(false)
  /** No reply came to the last request. */
  const offline = ref(false)
  /** What the newest reply holds beside its rows. */
  const head: ShallowRef<Partial<Sparse<Head>>> = shallowRef({})
  /** Every request so far has failed, so the amounts of `head` are unknown. */
  const headFailed = ref(false)
  let hasLoaded = false
  const { read, trackLoad } = usePage()
  const latest = useLatest()
  let query = { route: '', fields: {} as Fields }

  /** Resolves to whether the rows have come. */
  async function load(page: number, keepsRows = false) {
    const onLoaded = trackLoad()
    const onFailed = () => {
      list_load.value = offline.value = false
      headFailed.value = !hasLoaded
      if (page === 1) clear()
    }
    list_load.value = true
    if (page === 1) query = { route: typeof route === 'string' ? route : route(), fields: fields() }
    const result = await read<{ total?: Amount; list?: Row[] }>(
      query.route,
      { page, ...query.fields },
      {
        latest,
        report,
        onRefused: (message) => (onFailed(), onRefused?.(message)),
        onNetworkError: () => {
          if (keepsRows) return void (list_load.value = false)
          onFailed()
          offline.value = true
        },
      },
    )
    if (!result) return false
    hasLoaded = true
    list_load.value = offline.value = headFailed.value = false
    head.value = result as Partial<Sparse<Head>>
    const rows = listOf(rowsOf ? rowsOf(head.value) : (result.list as Sparse<Row>[] | undefined))
    pages.value = page === 1 ? [rows] : [...pages.value, rows]
    total.value = numberOf(result.total)
    onLoaded()
    if (rows.length && !ownScroller && (await isAtBottom())) loadMore()
    return true
  }

  function clear() {
    pages.value = []
    total.value = 0
  }

  /** Empties the list and drops the reply that is on its way. */
  function reset() {
    latest.cancel()
    clear()
    list_load.value = offline.value = false
  }

  const loadNextPage = () => load(pages.value.length + 1)
  function loadMore() {
    if (list_load.value || !pages.value.length) return
    if (list.value.length < total.value) void loadNextPage()
  }
  const { isAtBottom } = onReachBottom(() => ownScroller || loadMore())

  return {
    pages,
    list,
    total,
    list_load,
    offline,
    head,
    headFailed,
    reload: () => load(1),
    /** Reloads a list that is in view: it stays as it is until the reply, and also where none comes. */
    refresh: () => load(1, hasLoaded && !list_load.value),
    loadNextPage,
    loadMore,
    clear,
    reset,
  }
}
