import { computed, shallowReactive, type Ref } from 'vue'
import type { Id } from '@/app/values'

/** Ticks on the rows of a list. They belong to the loaded rows themselves, so every row arrives unticked. */
export function useSelection<Row extends { id: Id }>(list: Readonly<Ref<Row[]>>) {
  const ticked = shallowReactive(new WeakSet<Row>())
  const isTicked = (row: Row) => ticked.has(row)
  const set = (row: Row, tick: boolean) => void (tick ? ticked.add(row) : ticked.delete(row))
  const all = computed(() => list.value.every(isTicked))

  function toggleAll() {
    const tick = !all.value
    for (const row of list.value) set(row, tick)
  }

  return {
    isTicked,
    toggle: (row: Row) => set(row, !isTicked(row)),
    all,
    toggleAll,
    /** The ids of the ticked rows, in the list's order and joined by commas. */
    ids: computed(() =>
      list.value
        .filter(isTicked)
        .map(({ id }) => id)
        .join(','),
    ),
  }
}
