import type { Ref } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { isSame, listOf, type Amount, type Id } from '@/app/values'
import { requireSeen } from '@/families/seen'

interface Row {
  id: Id
  price?: Amount
  start_price?: Amount
}

/** What it needs of `usePagedList`. */
interface List {
  pages: Ref<Row[][]>
  loadedAt: Ref<number>
  reloadInPlace(): unknown
}

/**
 * `requireSeen` for a move that takes the price of the tapped row, whatever it is by then. An old one is asked for again
 * with the row's own page, as a long list takes seconds.
 */
export function useRowPrice(list: List, route: string, fields: () => Fields, key: 'price' | 'start_price') {
  const { send } = usePage()
  return ({ id, [key]: price }: Row) => {
    const isTapped = (row: Row) => isSame(row.id, id)
    const page = 1 + list.pages.value.findIndex((rows) => rows.some(isTapped))
    async function load() {
      const reply = await send<{ list?: Row[] }>(route, { page, ...fields() })
      if (!reply) return
      const newest = listOf(reply.list).find(isTapped)
      if (!newest) {
        void toast('商品已有变动，请核对后重新选择', 'warning')
        return void list.reloadInPlace()
      }
      list.pages.value = list.pages.value.map((rows) => rows.map((row) => (isTapped(row) ? newest : row)))
      return { price: newest[key] }
    }
    return requireSeen(load, () => {}, { price }, list.loadedAt.value)
  }
}
