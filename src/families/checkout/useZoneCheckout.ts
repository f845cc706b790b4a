import { computed, reactive, ref } from 'vue'
import type { Fields } from '@/app/client'
import { cents, yuan } from '@/app/values'
import { usePrefetch, useQuery } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import { needsOf } from './order'
import { useShopConfirmation } from './useShopConfirmation'

/** The confirmation of a zone that sells on the main mall's order routes. */
export function useZoneCheckout(cashierScreen: string) {
  const { goodsid = '', optionid = '', total = 1 } = useQuery()
  const { confirmation, fare, fareFailed, echo, createOrder } = useShopConfirmation(
    { id: goodsid, optionid, total },
    { shown: (): unknown => costs.value.total },
  )
  const user_msg = ref('')
  usePrefetch(cashierScreen)

  /** The preview's total is for the address that the server proposed, so the fare for the chosen one takes its place. */
  const costs = computed(() => {
    if (fareFailed.value) return { fare: '--', total: '￥--' }
    const { realprice, dispatch_price } = confirmation.preview ?? {}
    const goods_fare = fare.value ? fare.value.price : dispatch_price
    const total = cents(realprice) - cents(dispatch_price) + cents(goods_fare)
    return { fare: goods_fare, total: `￥${yuan(total)}` }
  })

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
    costs,
    orderFields,
    createOrder: (fields: Fields) => createOrder(fields, (id) => buildUrl(cashierScreen, { id })),
  })
}
