import { ref, shallowRef } from 'vue'
import { rawOf, type Fields } from '@/app/client'
import { usePage } from '@/app/page'
import type { Id } from '@/app/values'
import { needsOf, type CheckoutPreview, type FareReply } from './order'
import { useConfirmation } from './useConfirmation'

interface ShopOptions {
  /** The total, as the member reads it. */
  shown: () => unknown
  /** What the fare depends on besides goods and address, and what replaces the usual fields. */
  fareFields?: () => Fields
  /** Loads what depends on the fare, and resolves to whether a reply came. Once `isLatest` says no, drop it. */
  afterFare?: (isLatest: () => boolean) => Promise<boolean>
}

/** A confirmation on the main mall's order routes: the preview, then the fare for the address that is shown. */
export function useShopConfirmation(fields: Fields, { shown, fareFields, afterFare }: ShopOptions) {
  const { send, fail } = usePage()
  const fare = shallowRef<FareReply>()
  const fareFailed = ref(false)
  const confirmation = useConfirmation<CheckoutPreview>('order.create.uni', fields, { shown, loadCosts })

  /** A part of the preview's `createInfo` as JSON text: it goes back as the server wrote it, or empty. */
  function echo(part: 'goods' | 'goods_dispatch' | 'merchs' | 'coupon_goods') {
    const { createInfo } = rawOf<{ createInfo?: Record<string, unknown> }>(confirmation.preview!)
    return JSON.stringify(createInfo?.[part] || (part === 'goods_dispatch' ? '' : []))
  }

  async function loadCosts(preview: CheckoutPreview, isLatest: () => boolean): Promise<boolean> {
    const { goodsprice, createInfo } = preview
    if (!createInfo) {
      fail()
      return false
    }
    const order = {
      totalprice: goodsprice ?? 0,
      addressid: confirmation.address?.id,
      dflag: 0,
      goods: echo('goods'),
      goods_dispatch: echo('goods_dispatch'),
      ...fareFields?.(),
    }
    // A refusal matters only where the goods are sent: it may say that they aren't sent to this address.
    let mayOrder = !needsOf(preview).address || !confirmation.address
    const reply = await send<FareReply>('order.create.caculate', order, { onNetworkError: () => (mayOrder = false) })
    if (!isLatest()) return false
    fare.value = reply
    fareFailed.value = !reply && !mayOrder
    return !fareFailed.value && (!afterFare || afterFare(isLatest))
  }

  const createOrder = (order: Fields, cashierUrl: (id: Id) => string) =>
    confirmation.createOrder<{ orderid: Id }>('order.create.submit', order, ({ orderid }) => cashierUrl(orderid))

  return { confirmation, fare, fareFailed, echo, createOrder }
}
