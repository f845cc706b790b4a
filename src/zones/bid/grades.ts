import { shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { listOf, type Amount, type Id } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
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
  const { load } = usePage()
  const scrollTo = usePageScroll()
  const grades = shallowRef<Grade[]>([])
  const grade = shallowRef<Grade>()
  const goods = usePagedList<GradedGoods, Head>(route, () => ({ ...fields, goods_grade_id: grade.value?.id }))

  async function choose(chosen?: Grade) {
    grade.value = chosen
    goods.reset()
    if (chosen && (await goods.reload())) scrollTo(0)
  }

  /** Loads the grades and chooses the first. Resolves to the reply. */
  async function loadGrades() {
    const result = await load(route, { page: 1, ...fields }, { report: { refusal: 'panel' } })
    if (!result) return
    const reply = result as Partial<Head> & { goods_grades?: Grade[] }
    grades.value = listOf(reply.goods_grades)
    void choose(grades.value[0])
    return reply
  }

  return { grades, grade, goods, choose, loadGrades }
}
