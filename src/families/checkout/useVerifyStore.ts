import { computed, onScopeDispose, reactive } from 'vue'
import { handover } from '@/app/handover'
import { Routers } from '@/app/helpers'
import { numberOf } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import type { CheckoutPreview } from './order'

/** The store that hands an order out, as the choice screen leaves it. Each order begins and ends without one. */
export function useVerifyStore(preview: () => CheckoutPreview | undefined) {
  const stored = handover.OrderSelectVerifyStore
  const chosen = computed(() => (stored.value && numberOf(stored.value.id) ? stored.value : undefined))
  const id = computed(() => chosen.value?.id ?? 0)
  const clear = () => (stored.value = '')
  clear()
  onScopeDispose(clear)

  /** Names the stores that hand out these goods. */
  const query = () => {
    const { storeids = '', goods } = preview()?.createInfo ?? {}
    return { ids: storeids, merchid: goods?.[0]?.merchid ?? '' }
  }
  const choose = () => Routers(buildUrl('verify/store/select', { ...query(), id: id.value || '' }))
  const showAll = () => Routers(buildUrl('verify/store/index', query()))

  return reactive({ chosen, id, choose, showAll })
}
