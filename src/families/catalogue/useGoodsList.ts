import { onScopeDispose, ref, watch } from 'vue'
import type { Fields } from '@/app/client'
import { usePageScroll } from '@/runtime/screen'
import { usePagedList } from '@/families/lists/usePagedList'
import { tapColumn, unsorted, type SortColumn } from './sort'

/** Goods by keyword and sort, beside what else a screen asks for. A change of any of them begins the list anew. */
export function useGoodsList<Row>(route: string, columns: () => SortColumn[], fields: () => Fields, keepRows = false) {
  const keywords = ref('')
  const sort = ref(unsorted)
  const goods = usePagedList<Row>(route, () => {
    const { order, by } = sort.value
    return { keywords: keywords.value, order, by, ...fields() }
  })

  const scrollTo = usePageScroll()
  async function load() {
    clearTimeout(typing)
    if (!keepRows) goods.clear()
    if (await goods.reload()) scrollTo(0)
  }

  function tap(column: number) {
    sort.value = tapColumn(sort.value, columns(), column)
    return load()
  }

  // One request for a word, not one for each letter.
  let typing: ReturnType<typeof setTimeout>
  watch(keywords, () => {
    clearTimeout(typing)
    typing = setTimeout(load, 250)
  })
  onScopeDispose(() => clearTimeout(typing))

  return { ...goods, keywords, sort, load, tap }
}
