import { computed, reactive, shallowRef } from 'vue'
import { handover, type VerifyStore } from '@/app/handover'
import { Routers } from '@/app/helpers'
import { numberOf } from '@/app/values'
import { onShow } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import type { CheckoutPreview } from './order'

/** The store that hands an order out. Each order begins without one, and takes what the choice screen leaves for it. */
export function useVerifyStore(preview: () => CheckoutPreview | undefined) {
  const left = handover.OrderSelectVerifyStore
  left.value = '' // for an order that was given up
  const chosen = shallowRef<VerifyStore>()
  onShow(() => {
    if (left.value && numberOf(left.value.id)) chosen.value = left.value
    left.value = ''
  })
  const id = computed(() => chosen.value?.id ?? 0)

  /** Names the stores that hand out these goods. */
  const query = () => {
    const { storeids = '', goods } = preview()?.createInfo ?? {}
    return { ids: storeids, merchid: goods?.[0]?.merchid ?? '' }
  }
  const choose = () => Routers(buildUrl('verify/store/select', { ...query(), id: id.value || '' }))
  const showAll = () => Routers(buildUrl('verify/store/index', query()))

  return reactive({ chosen, id, choose, showAll })
}
