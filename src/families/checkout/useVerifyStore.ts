import { computed, onScopeDispose } from 'vue'
import { handover } from '@/app/handover'
import { Routers } from '@/app/helpers'
import { buildUrl } from '@/runtime/url'
import type { CheckoutPreview } from './order'

/** The store in which an order is handed out, as the choice screen leaves it. Each order begins and ends without one. */
export function useVerifyStore(detail: () => CheckoutPreview) {
  const verify = handover.OrderSelectVerifyStore
  const verifyId = computed(() => (verify.value ? verify.value.id : 0))
  const forget = () => (verify.value = '')
  forget()
  onScopeDispose(forget)

  /** The stores that hand out these goods. */
  const stores = () => {
    const { storeids = '', goods } = detail().createInfo
    return { ids: storeids, merchid: goods[0]?.merchid ?? '' }
  }
  const chooseStore = () => Routers(buildUrl('verify/store/select', { ...stores(), id: verifyId.value || '' }))
  const showStores = () => Routers(buildUrl('verify/store/index', stores()))

  return { verify, verifyId, chooseStore, showStores }
}
