import { computed } from 'vue'
import type { Fields } from '@/app/client'
import { onShow } from '@/runtime/screen'
import { isSame, numberOf } from '@/app/values'
import { useAskAgain } from '@/runtime/useCountdown'
import { useReply } from '../useReply'
import { countdownsOf, headOf, type GoodsReply } from './mallGoods'
import type { SaleCountdown } from './types'

/** Goods of `goods.detail.getdetail`, loaded each time their page shows. `head` is for `GoodsHead`. */
export function useMallGoods(fields: () => Fields) {
  const detail = useReply<GoodsReply>('goods.detail.getdetail', fields, ({ goods }) => goods)
  const reply = computed(() => detail.reply.value as GoodsReply | undefined)
  onShow(detail.reload)

  const onSaleEnd = useAskAgain(async ({ until }: SaleCountdown) => {
    await detail.refresh()
    const isNamed = () => countdownsOf(reply.value!, numberOf(until)).some((sale) => isSame(sale.until, until))
    return detail.stale.value || (!!until && isNamed())
  })

  return {
    reply,
    head: computed(() => reply.value && headOf(reply.value)),
    pictures: computed(() => reply.value && (reply.value.thumbs ?? [])),
    reload: detail.reload,
    onSaleEnd,
  }
}
