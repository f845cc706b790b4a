import { computed, ref } from 'vue'
import type { Fields } from '@/app/client'
import { isSame, listOf, numberOf, type Amount, type Id } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
import { useReply } from '@/families/useReply'
import { SessionStatus, type ListingSession } from './sessions'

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
  const { reply, reload, refresh } = useReply<Head>(route, { page: 1, ...fields }, { next: loadGoods })
  /** `session` is the one that the goods can be pre-ordered for. */
  const head = computed(() => (reply.value ?? {}) as { goods_grades?: Grade[]; session?: ListingSession })
  const grades = computed(() => listOf(head.value.goods_grades))
  const chosenId = ref<Id>()
  /** The one that the member has chosen, as long as it is there; else the first. */
  const grade = computed(() => grades.value.find(({ id }) => isSame(id, chosenId.value)) ?? grades.value[0])
  const goods = usePagedList<GradedGoods, Head>(route, () => ({ ...fields, goods_grade_id: grade.value?.id }), {
    manual: true,
  })

  /** Resolves to whether the goods have come. */
  async function choose(chosen?: Grade) {
    chosenId.value = chosen?.id
    goods.clear()
    if (!chosen) return true
    return goods.startOver()
  }

  async function loadGoods(): Promise<boolean> {
    if (!grade.value) return choose()
    if (await goods.reload()) return true
    // After the pre-order a refusal is an answer. Before, it may be the rush.
    const isOver = numberOf(head.value.session?.status_type) > SessionStatus.preordering
    if (!isOver || goods.offline.value) return false
    goods.pages.value = []
    return true
  }
  void reload()

  return { reply, grades, grade, goods, choose, refresh }
}
