import { computed, ref, watch, type Ref } from 'vue'
import type { Id } from '@/app/values'

/** Ticks on the rows of a list. They outlast a reload: a tick goes when the member takes it away, or with its row. */
export function useSelection<Row extends { id: Id }>(list: Readonly<Ref<Row[]>>) {
  const tickedIds = ref(new Set<string>())
  const isTicked = ({ id }: Row) => tickedIds.value.has(String(id))
  const setTicked = (rows: Row[]) => void (tickedIds.value = new Set(rows.map(({ id }) => String(id))))
  const ticked = computed(() => list.value.filter(isTicked))
  const all = computed(() => list.value.length > 0 && list.value.every(isTicked))
  watch(list, () => setTicked(ticked.value))

  return {
    isTicked,
    /** In the list's order. */
    ticked,
    toggle: ({ id }: Row) => void (tickedIds.value.delete(String(id)) || tickedIds.value.add(String(id))),
    all,
    toggleAll: () => setTicked(all.value ? [] : list.value),
    untickAll: () => setTicked([]),
    /** The ids of the ticked rows, joined by commas. */
    ids: computed(() => ticked.value.map(({ id }) => id).join(',')),
  }
}
