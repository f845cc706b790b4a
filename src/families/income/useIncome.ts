import { computed, ref, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage, type Request } from '@/app/page'
import { isSame, listOf, type Code } from '@/app/values'
import { onShow } from '@/runtime/screen'
import { useRecords, type DateField, type Reload } from '../records/useRecords'
import type { IncomeKind, IncomeLine, IncomeSummary } from './income'

export interface IncomeOptions {
  summaryRoute: string
  listRoute: string
  kinds?: IncomeKind[]
  /** What the list is asked beside the page, where that is not `profit_type`, the dates and `type`. */
  fields?: (filter: { kind?: number; category: Code; dates: Fields }) => Fields
  dates?: DateField
  /** What a kind without categories lists: all its lines, those of the category chosen last, or none. */
  withoutCategories?: 'all' | 'lastCategory' | 'none'
  /** With any but `once`, the summary and the lines load again on every show. */
  reload?: Reload
  /** No mask and no error panel: a refused summary only empties what belongs to the kind. */
  silent?: boolean
}

/** A zone's income in two steps: the summary of a kind names its categories, and the first of them is listed. */
export function useIncome({
  summaryRoute,
  listRoute,
  kinds,
  fields = ({ kind, category, dates }) => ({ profit_type: category, ...dates, type: kind }),
  dates,
  withoutCategories = 'all',
  reload = 'once',
  silent,
}: IncomeOptions) {
  const { load, read, keepUpToDate } = usePage()
  const latest = useLatest()
  const kind = ref(kinds?.[0]?.[1])
  const category = ref<Code>('')
  const summary = shallowRef<IncomeSummary>()
  const state = ref<'loading' | 'offline' | 'done'>('loading')
  /** The chosen kind has no summary yet: the one that stands there belongs to the kind before. */
  let isNewKind = true
  const isStale = ref(false)

  const counts = computed(() => listOf(summary.value?.profit_count))
  const categories = computed(() =>
    listOf(summary.value?.profit_type).map(({ name = '', value = '' }): [string, Code] => [name, value]),
  )
  const lines = useRecords<IncomeLine>(listRoute, {
    fields: (range) => fields({ kind: kind.value, category: category.value, dates: range }),
    dates,
    reload,
    manual: true,
  })

  async function loadSummary(request: Request = silent ? read : load) {
    state.value = 'loading'
    const reply = await request<IncomeSummary>(summaryRoute, kinds && { type: kind.value }, {
      latest,
      report: silent || !isNewKind ? 'silent' : { refusal: 'panel' },
      onRefused: (reason) => fail('done', reason),
      onNetworkError: () => fail('offline'),
    })
    if (!reply) return
    state.value = 'done'
    summary.value = reply as IncomeSummary
    const [first] = categories.value
    const staysChosen = !isNewKind && categories.value.some(([, value]) => isSame(value, category.value))
    if (!staysChosen && (first || withoutCategories !== 'lastCategory')) category.value = first?.[1] ?? ''
    isNewKind = isStale.value = false
    if (first || withoutCategories !== 'none') void lines.reload()
    else lines.clear()
  }

  function fail(outcome: 'offline' | 'done', reason = '') {
    state.value = outcome
    isStale.value = !isNewKind
    if (!isNewKind) return
    // The totals hold for all kinds. The rest would stand under the wrong tab.
    summary.value &&= { ...summary.value, profit_count: undefined, profit_type: undefined }
    category.value = ''
    lines.clear()
    lines.refusal.value = reason
  }

  function chooseKind(type: number) {
    kind.value = type
    isNewKind = true
    lines.clear()
    void loadSummary()
  }

  if (reload === 'once') void loadSummary()
  else onShow(loadSummary)
  /** The notice says that the totals are old. Where there are no lines, the foot says that they got lost. */
  const isOutdated = computed(() => isStale.value && (state.value === 'done' || lines.list.value.length > 0))
  keepUpToDate(loadSummary, () => isOutdated.value)

  /** The foot of the list speaks for both steps. */
  const records = {
    ...lines,
    list_load: computed(() => state.value === 'loading' || lines.list_load.value),
    offline: computed(() => state.value === 'offline' || lines.offline.value),
    isOutdated: computed(() => (state.value === 'offline' ? isOutdated : lines.isOutdated).value),
    unknown: computed(() => !summary.value),
    loadNextPage: () => (state.value === 'offline' ? void loadSummary() : lines.loadNextPage()),
  }
  return { summary, counts, categories, kind, category, records, chooseKind }
}
