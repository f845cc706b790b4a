import { computed, onScopeDispose } from 'vue'
import { handover } from '@/app/handover'
import { Routers } from '@/app/helpers'
import { writeAddress } from '@/runtime/address'

/** The store in which an order is handed out, as the choice screen leaves it. Each order begins and ends without one. */
export function useVerifyStore() {
  const verify = handover.OrderSelectVerifyStore
  const verifyId = computed(() => (verify.value ? verify.value.id : 0))
  const forget = () => (verify.value = '')
  forget()
  onScopeDispose(forget)

  /** `ids` are the stores that the server allows, in its own words. */
  const chooseStore = (from: { ids: string; merchid: string | number }) =>
    Routers(writeAddress('verify/store/select', { ...from, id: verifyId.value || '' }))

  return { verify, verifyId, chooseStore }
}
