import { computed, ref } from 'vue'
import type { Fields } from '@/app/client'
import { isSame, listOf, type Amount, type Id } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
import { useReply } from '@/families/useReply'
import { usePageScroll } from '@/runtime/screen'

/** A range of prices. */
export interface Grade {
  id: Id
  title?: string
  min_price?: Amount
  max_price?: Amount
}

export const gradeRange = ({ min_price, max_price }: Grade) => `${min_price ?? ''}-${max_price ?? ''}`

export interface GradedGoods {
  id: Id
  thumb: string
  title: string
  now_price?: Amount
  start_price?: Amount
}

/** Goods by price grade. One route serves both: without a grade it lists the grades, with one it lists its goods. */
export function useGradedGoods<Head extends object = object>(route: string, fields: Fields = {}) {
  const scrollTo = usePageScroll()
  const { reply, ...whole } = useReply<Head>(route, { page: 1, ...fields })
  const grades = computed(() => listOf((reply.value as { goods_grades?: Grade[] } | undefined)?.goods_grades))
  const chosenId = ref<Id>()
  /** The one that the member has chosen, as long as it is there; else the first. */
  const grade = computed(() => grades.value.find(({ id }) => isSame(id, chosenId.value)) ?? grades.value[0])
  const goods = usePagedList<GradedGoods, Head>(route, () => ({ ...fields, goods_grade_id: grade.value?.id }))

  /** Resolves to whether the goods have come. */
  async function choose(chosen?: Grade) {
    chosenId.value = chosen?.id
    goods.reset()
    if (!chosen) return true
    const hasCome = await goods.reload()
    if (hasCome) scrollTo(0)
    return hasCome
  }

  async function load(request: typeof whole.reload) {
    if (!(await request())) return false
    return grade.value ? goods.reloadInPlace() : choose()
  }
  void load(whole.reload)

  /** `refresh` brings what has changed since, in the background. */
  return { reply, grades, grade, goods, choose, refresh: () => load(whole.refresh) }
}
