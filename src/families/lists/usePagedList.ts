import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage, usePageState, type Request, type RequestOptions } from '@/app/page'
import { listOf, numberOf, type Amount, type Sparse } from '@/app/values'
import { onReachBottom, usePageScroll } from '@/runtime/screen'

interface Options<Row, Head> extends Pick<RequestOptions, 'method' | 'report'> {
  /** Where the rows lie in a reply, if not under `list`. */
  rows?: (head: Partial<Sparse<Head>>) => Row[] | undefined
  onRefused?: (message?: string) => void
  /** The list scrolls by itself, not with the screen: call `loadNextPage` at its end. */
  ownScroller?: boolean
  /** The route knows no pages: its one reply holds all rows. */
  whole?: boolean
  /** After a refused `submit` another load reloads it, or none does. */
  manual?: boolean
}

/**
 * A server list, page by page. The newest request wins: a late reply to an older filter is dropped, and a page that
 * failed is the one asked for next. All pages go out with the `fields` of the first. Show it with a `ListFoot`.
 */
export function usePagedList<Row, Head = object>(
  route: MaybeRefOrGetter<string>,
  fields: MaybeRefOrGetter<Fields> = {},
  { rows: rowsOf, method, report, onRefused, ownScroller, whole, manual }: Options<Sparse<Row>, Head> = {},
) {
  const pages: ShallowRef<Sparse<Row>[][]> = shallowRef([])
  const list = computed(() => pages.value.flatMap((rows) => rows))
  const total = ref(0)
  const list_load = ref(false)
  /** No reply came to the last request. */
  const offline = ref(false)
  /** Where the server has answered with an error, such as "（503）": it follows the text. */
  const lostStatus = ref('')
  /** What the server said as it refused the last request. */
  const refusal = ref('')
  /** When the first page has come; later ones are newer. */
  const loadedAt = ref(0)
  /** What the newest reply holds beside its rows. */
  const head: ShallowRef<Partial<Sparse<Head>>> = shallowRef({})
  /** No reply has brought the amounts of `head` yet. */
  const unknown = ref(true)
  const { read, trackLoad, keepUpToDate } = usePage()
  const page = usePageState()
  const latest = useLatest()
  const scrollTo = usePageScroll('auto')

  const currentQuery = () => ({ route: toValue(route), fields: toValue(fields) })
  /** What the rows in view answer. */
  let query = { route: '', fields: {} as Fields }
  const isInView = () => pages.value.length > 0 && JSON.stringify(query) === JSON.stringify(currentQuery())
  /** The last reload has failed: it goes out again before the next page. */
  const isStale = ref(false)

  /**
   * Loads pages, which show once all of them have come. Resolves to whether they have. After a failure that `isQuiet` the
   * foot says what it said before.
   */
  async function loadPages(
    first: number,
    last: number,
    { keepsRows = first > 1, isQuiet = false, request = read as Request } = {},
  ) {
    const onLoaded = trackLoad()
    const { pull } = page
    const asked = first === 1 ? currentQuery() : query
    const loaded: Sparse<Row>[][] = []
    let reply: Partial<Sparse<Head>> = {}
    let rows: Sparse<Row>[] = []
    let found = 0

    function fail(isLost: boolean, reason = '') {
      list_load.value = false
      if (isQuiet && keepsRows) return void (isStale.value ||= !pull)
      if (!keepsRows) clear()
      offline.value = isLost
      ;(isLost ? lostStatus : refusal).value = reason
      isStale.value = first === 1 && (isLost || keepsRows)
    }

    list_load.value = true
    for (let number = first; number <= last; number++) {
      const result = await request<{ total?: Amount; list?: Row[] }>(
        asked.route,
        whole ? asked.fields : { page: number, ...asked.fields },
        {
          method,
          latest,
          report,
          onRefused(message) {
            fail(false, message)
            onRefused?.(message)
          },
          onNetworkError: (status) => fail(true, status),
        },
      )
      if (!result) return false
      reply = result as Partial<Sparse<Head>>
      rows = listOf(rowsOf ? rowsOf(reply) : (result.list as Sparse<Row>[] | undefined))
      loaded.push(rows)
      found = whole ? rows.length : numberOf(result.total)
      if (!rows.length || loaded.flat().length >= found) break
    }
    isStale.value = list_load.value = offline.value = unknown.value = false
    refusal.value = ''
    query = asked
    head.value = reply
    total.value = found
    if (first === 1) loadedAt.value = Date.now()
    pages.value = [...pages.value.slice(0, first - 1), ...loaded]
    onLoaded()
    if (rows.length && !ownScroller && (await isAtBottom())) loadNextPage()
    return true
  }

  const load = endAsNewest(loadPages)

  /**
   * For each show, and after a change: loads as many pages as are open. The rows and the member's place among them stay,
   * also after a failure. Where `fields` have changed, no former row is worth keeping.
   */
  const reload = () => reloadBy(read)
  function reloadBy(request: Request) {
    const keepsRows = isInView()
    return load(1, keepsRows ? pages.value.length : 1, { keepsRows, request })
  }
  /** The notice says that the rows are old, so the foot doesn't. An empty list tells a lost reply by its foot. */
  const isOutdated = computed(() => isStale.value && !page.asksAgain && (offline.value ? list : pages).value.length > 0)
  keepUpToDate(reloadBy, () => isOutdated.value, { manual })

  /** For another tab, filter or word: begins at the top. The former rows go when the new ones come, or fail to. */
  function startOver() {
    scrollTo(0)
    return load(1, 1)
  }

  /** For a pull-down, or a list of one page in the background: the first page anew. A failure changes nothing in the list. */
  const refresh = () => load(1, 1, { keepsRows: isInView(), isQuiet: true })

  /** Does nothing while a load runs. What got lost goes out again first. */
  function loadNextPage() {
    if (list_load.value) return
    const next = pages.value.length + 1
    if (isStale.value) void reload()
    else if (list.value.length < total.value) void load(next, next)
  }
  // After a lost page only the button in the foot asks again: as the foot grows, the browser reaches the end by itself.
  const { isAtBottom } = onReachBottom(() => ownScroller || offline.value || loadNextPage())

  /** Empties the list, and drops the reply that is on its way. */
  function clear() {
    latest.cancel()
    pages.value = []
    total.value = 0
    refusal.value = ''
    isStale.value = list_load.value = offline.value = false
  }

  return {
    pages,
    list,
    total,
    list_load,
    offline,
    lostStatus,
    refusal,
    isOutdated,
    loadedAt,
    head,
    unknown,
    reload,
    startOver,
    refresh,
    loadNextPage,
    clear,
  }
}
