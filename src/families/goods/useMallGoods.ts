import { computed, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { onShow } from '@/runtime/screen'
import { headOf, type GoodsReply } from './mallGoods'

/** Goods of `goods.detail.getdetail`, loaded each time their page shows. `head` is for `GoodsHead`. */
export function useMallGoods(fields: () => Fields) {
  const { load, fail } = usePage()
  const latest = useLatest()
  const reply = shallowRef<GoodsReply>()

  async function reload() {
    const result = await load<GoodsReply>('goods.detail.getdetail', fields(), { latest, report: { refusal: 'panel' } })
    if (result?.goods) reply.value = { ...result, goods: result.goods }
    else if (result) fail()
  }
  onShow(reload)

  return {
    reply,
    head: computed(() => reply.value && headOf(reply.value)),
    pictures: computed(() => reply.value && (reply.value.thumbs ?? [])),
    reload,
  }
}
