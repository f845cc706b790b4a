import { useQuery } from '@/runtime/screen'
import { useOrderDetail } from '../orders/useOrderDetail'
import type { LoadedDetail, OrderDetail } from './detail'

/** Loads the order that the screen's query names, from the main mall's route. */
export function useShopOrder() {
  const { order, reload, refresh, act } = useOrderDetail(
    'order.getdetail',
    { id: useQuery().id || 0 },
    { order: (reply: OrderDetail) => reply.order && (reply as LoadedDetail) },
  )
  return { detail: order, reload, refresh, act }
}
