import { ref, watch } from 'vue'
import type { Fields } from '@/app/client'
import { usePagedList } from '../lists/usePagedList'
import { tapColumn, unsorted, type SortColumn } from './sort'

/** A tab above a goods list, such as a region of a zone, with the fields that it adds to the request. */
export interface GoodsTab {
  text: string
  fields: Fields
}

interface Options {
  columns: SortColumn[]
  fields: () => Fields
  keepRows?: boolean
  keywordField?: string
}

/** A paged list of goods with a keyword and a sort. A change of either loads the first page again. */
export function useGoodsList<Row>(route: string, { columns, fields, keepRows, keywordField = 'keywords' }: Options) {
  const keywords = ref('')
  const sort = ref(unsorted)
  const goods = usePagedList<Row>(route, () => {
    const { order, by } = sort.value
    return { [keywordField]: keywords.value, order, by, ...fields() }
  })

  function load() {
    if (!keepRows) goods.clear()
    void goods.startOver()
  }
  watch([keywords, sort], load)

  function sortBy(column: number) {
    sort.value = tapColumn(sort.value, columns, column)
  }

  return { ...goods, keywords, sort, load, sortBy }
}
