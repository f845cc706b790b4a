import { computed, reactive, ref } from 'vue'
import type { Fields } from '@/app/client'
import { usePrefetch, useQuery } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import { needsOf } from './order'
import { useShopConfirmation } from './useShopConfirmation'

/** The confirmation of a zone that sells on the main mall's order routes. Its total stays the preview's, whatever the fare. */
export function useZoneCheckout(cashierScreen: string) {
  const { goodsid = '', optionid = '', total = 1 } = useQuery()
  const { confirmation, fare, echo, createOrder } = useShopConfirmation({ id: goodsid, optionid, total })
  const user_msg = ref('')
  usePrefetch(cashierScreen)

  const orderFields = (): Fields => ({
    addressid: confirmation.address?.id,
    real_price: confirmation.preview?.realprice,
    goods: echo('goods'),
    remark: user_msg.value,
    card_id: 0,
    gdid: 0,
    liveid: 0,
    dispatchtype: 0,
    contype: 2,
    submit: 'true',
    goods_dispatch: echo('goods_dispatch'),
  })

  return reactive({
    confirmation,
    user_msg,
    needs: computed(() => needsOf(confirmation.preview)),
    goods_fare: computed(() => (fare.value ? fare.value.price : confirmation.preview?.dispatch_price)),
    orderFields,
    createOrder: (fields: Fields) => createOrder(fields, (id) => buildUrl(cashierScreen, { id })),
  })
}
