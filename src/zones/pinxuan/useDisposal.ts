import { reactive, ref } from 'vue'
import type { Fields } from '@/app/client'
import { useCosts } from '@/app/costs'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import type { Id, Sparse } from '@/app/values'
import { isUnchanged } from '@/families/seen'
import { useFreshScreen } from '@/families/useFreshScreen'
import { useTimeout } from '@/runtime/screen'

/** What becomes of an order. The same codes name the tabs of the settlement store. */
export const DisposeType = {
  open: 0,
  exchange: 1,
  activate: 2,
  gift: 3,
  expired: 4,
  deliver: 5,
  pickUpSale: 6,
} as const

export const disposalRoutes = { preview: 'ryb.order.end_order_dispose_detail', submit: 'ryb.order.end_order_dispose' }

/**
 * A disposal in three steps: its preview, the trade password, the post. The previewed order is kept here, so that no
 * reload of a list can take it from under an open popup. `open` opens the prompt, in which the member reads what is
 * `shown`.
 */
export function useDisposal<Order extends { id: Id }>(
  orders: () => Order[],
  reload: () => unknown,
  shown: () => unknown,
  open: () => void,
) {
  const { send, submit, agree } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const later = useTimeout()
  const latest = useLatest()
  const pwd_show = ref(false)
  let previewed: Fields = {}
  let take: (costs: object) => void
  let confirmed = { success: '', fields: {} as Fields }

  async function update() {
    const result = await send(disposalRoutes.preview, previewed, { latest })
    if (result) take(result)
    return result
  }
  const costs = useCosts({ update }, shown, { password: pwd_show, onChange: open })

  /** Opens the prompt with what the disposal costs and yields, which `fill` puts there each time it has come. */
  async function preview<Result>(chosen: Order[], dispose_type: number, fill: (costs: Sparse<Result>) => void) {
    if (await reloadIfStale(() => chosen.every((order) => isUnchanged(order, orders())))) return
    previewed = { order_id: chosen.map(({ id }) => id).join(','), dispose_type }
    take = fill as typeof take
    if (await costs.update()) open()
  }

  async function askPassword(success: string, fields: Fields = {}) {
    confirmed = { success, fields: { ...previewed, ...fields } }
    pwd_show.value = await agree({ costs })
  }

  async function post(pay_pass: string) {
    const fields = { ...confirmed.fields, pay_pass }
    const result = await submit(disposalRoutes.submit, fields, { costs, onNetworkError: reload })
    pwd_show.value = false
    if (!result) return
    toast(confirmed.success, 'success')
    later(600, reload)
  }

  return reactive({ pwd_show, preview, askPassword, post })
}
