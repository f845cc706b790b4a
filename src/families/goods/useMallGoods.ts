import { computed } from 'vue'
import type { Fields } from '@/app/client'
import { listOf } from '@/app/values'
import { onShow } from '@/runtime/screen'
import { useAskAgain } from '../useAskAgain'
import { useReply } from '../useReply'
import { headOf, phaseOf, type GoodsReply } from './mallGoods'
import type { SaleCountdown } from './types'

/** Goods of `goods.detail.getdetail`, loaded each time their page shows. `head` is for `GoodsHead`. */
export function useMallGoods(fields: () => Fields) {
  const detail = useReply<GoodsReply>('goods.detail.getdetail', fields, { isComplete: ({ goods }) => goods })
  const reply = computed(() => detail.reply.value as GoodsReply | undefined)
  onShow(detail.reload)

  const onSaleEnd = useAskAgain(detail.refresh, ({ tip }: SaleCountdown) => phaseOf(reply.value!, tip))

  return {
    reply,
    head: computed(() => reply.value && headOf(reply.value)),
    pictures: computed(() => reply.value && listOf(reply.value.thumbs)),
    reload: detail.reload,
    onSaleEnd,
  }
}
