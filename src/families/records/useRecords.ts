import { ref } from 'vue'
import type { Fields } from '@/app/client'
import { onShow, onVisit, usePageScroll } from '@/runtime/screen'
import { usePagedList } from '../lists/usePagedList'

/**
 * `once`, `clear` and `keep` leave the member at the same place in the list when the screen shows again; all but `once`
 * bring its rows up to date then. `top` begins at the top after another screen. A new tab or range always does, and
 * empties the list at once (`once`, `clear`), or when its reply comes.
 */
export type Reload = 'once' | 'clear' | 'keep' | 'top'

/** The field of a range's last day, by the field of its first day. */
const endFields = { start_time: 'end_time', starttime: 'endtime', startdate: 'enddate', dateStart: 'dateEnd' }
export type DateField = keyof typeof endFields

interface Options {
  /** What is sent beside the page. It gets the two date fields, to put them in their place. */
  fields?: (dates: Fields) => Fields
  /** The field of the first day; `false` for a list without a date filter. */
  dates?: DateField | false
  reload?: Reload
  /** The screen starts every load itself, because the list depends on another reply. */
  manual?: boolean
}

export type Records<Row, Head> = ReturnType<typeof useRecords<Row, Head>>

/** The records that a `RecordsPage` shows: a paged list, which the member can narrow to a range of days. */
export function useRecords<Row, Head = object>(
  route: string | (() => string),
  { fields = (dates) => dates, dates = 'start_time', reload: mode = 'once', manual }: Options = {},
) {
  /** The first and the last day, as YYYY-MM-DD. */
  const range = ref(['', ''])
  const paged = usePagedList<Row, Head>(
    route,
    () => {
      const [start, end] = range.value
      return fields(dates ? { [dates]: start, [endFields[dates]]: end } : {})
    },
    { manual },
  )
  const scrollTo = usePageScroll('auto')

  function startOver() {
    if (mode === 'once' || mode === 'clear') paged.clear()
    return paged.startOver()
  }
  if (mode === 'top')
    onVisit(() => {
      scrollTo(0)
      // `onShow` below reloads as many pages as are open.
      paged.pages.value = paged.pages.value.slice(0, 1)
    })
  if (!manual && mode === 'once') void paged.reload()
  else if (!manual) onShow(paged.reload)

  return { ...paged, startOver, range, hasDateFilter: !!dates, hasBackToTop: mode === 'top' }
}
