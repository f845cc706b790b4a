import { shallowRef, watch, type Ref } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { isSame, listOf, type Id } from '@/app/values'

/** What it needs of `usePagedList`. */
interface List<Row> {
  pages: Ref<Row[][]>
  loadedAt: Ref<number>
  reload(): unknown
}

/**
 * The row that the member has tapped, for `useCosts`: a move takes its price, whatever that is by then. An old one loads
 * again with the row's own page, as a long list takes seconds.
 */
export function useRow<Row extends { id: Id }>(list: List<Row>, route: string, fields: () => Fields) {
  const { send } = usePage()
  const row = shallowRef<Row>()
  let loadedAt = 0
  /** Its page stays known after the list has dropped the later ones, as some do when the screen shows again. */
  let page = 1
  const isTapped = ({ id }: Row) => isSame(id, row.value?.id)
  const findPage = () => 1 + list.pages.value.findIndex((rows) => rows.some(isTapped))
  /** A reload of the list brings its newest price here too. */
  watch(list.loadedAt, (listLoadedAt) => {
    const newest = list.pages.value.flat().find(isTapped)
    if (newest) [row.value, page, loadedAt] = [newest, findPage(), listLoadedAt]
  })

  async function update() {
    // Newer rows may have pushed it to the next page.
    for (const nextPage of [page, page + 1]) {
      const reply = await send<{ list?: Row[] }>(route, { page: nextPage, ...fields() })
      if (!reply) return
      const newest = listOf(reply.list as Row[] | undefined).find(isTapped)
      if (!newest) continue
      list.pages.value = list.pages.value.map((rows) => rows.map((one) => (isTapped(one) ? newest : one)))
      row.value = newest
      return (loadedAt = Date.now())
    }
    toast('商品已有变动，请核对后重新选择', 'warning')
    void list.reload()
  }

  function tap(tapped: Row) {
    row.value = tapped
    page = findPage()
    loadedAt = list.loadedAt.value
  }

  return { row, tap, loadedAt: () => loadedAt, update }
}
