import { ref } from 'vue'
import type { Fields } from '@/app/client'
import { onShowOrSubmit } from '@/app/page'
import { usePageScroll } from '@/runtime/screen'
import { usePagedList } from '@/families/lists/usePagedList'

/**
 * How a list loads afresh each time the screen shows: emptied first (`clear`), with its old rows until the new ones are
 * there (`keep`), or so and then from its top (`top`). Without any it loads once, and the member finds it as it was left.
 */
export type Reload = 'clear' | 'keep' | 'top'

/** The field that takes the first day of a range. The last day's is named alike, with `end`. */
export type Dates = 'start_time' | 'starttime' | 'startdate'

interface Options {
  /** What goes out beside the page. It gets the fields of the chosen days, to put them in their place. */
  fields?: (days: Fields) => Fields
  /** `false` where the member can't choose days. */
  dates?: Dates | false
  reload?: Reload
}

export type Records<Row, Head> = ReturnType<typeof useRecords<Row, Head>>

/** The records that a `RecordsPage` shows: a paged list, which the member can narrow to a range of days. */
export function useRecords<Row, Head = object>(
  route: string,
  { fields = (days) => days, dates = 'start_time', reload: afresh }: Options = {},
) {
  /** The first and the last day, as YYYY-MM-DD. */
  const days = ref(['', ''])
  const paged = usePagedList<Row, Head>(route, () => {
    const [start, end] = days.value
    return fields(dates ? { [dates]: start, [dates.replace('start', 'end')]: end } : {})
  })
  const scrollTo = usePageScroll()

  async function reload() {
    if (!afresh || afresh === 'clear') paged.clear()
    if ((await paged.reload()) && afresh === 'top') scrollTo(0)
  }
  if (afresh) onShowOrSubmit(reload)
  else void reload()

  return { ...paged, reload, days, dated: !!dates, backtop: afresh === 'top' }
}
