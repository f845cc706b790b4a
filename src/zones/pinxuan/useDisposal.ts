import { reactive, ref } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import type { Id, Sparse } from '@/app/values'
import { isUnchanged, requireSeen } from '@/families/seen'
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
 * reload of a list can take it from under an open popup.
 */
export function useDisposal<Order extends { id: Id }>(orders: () => Order[], reload: () => unknown) {
  const { send, submit, keepMember } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const later = useTimeout()
  const latest = useLatest()
  const pwd_show = ref(false)
  let previewed: Fields = {}
  let requireCosts = async () => false
  let confirmed = { success: '', fields: {} as Fields }

  /** Has `show` tell what the disposal costs and yields, unless the member has been told why it can't be. */
  async function preview<Result>(chosen: Order[], dispose_type: number, show: (costs: Sparse<Result>) => void) {
    if (await reloadIfStale(() => chosen.every((order) => isUnchanged(order, orders())))) return
    previewed = { order_id: chosen.map(({ id }) => id).join(','), dispose_type }
    requireCosts = requireSeen(() => send<Result>(disposalRoutes.preview, previewed, { latest }), show)
    await requireCosts()
  }

  async function askPassword(success: string, fields: Fields = {}) {
    confirmed = { success, fields: { ...previewed, ...fields } }
    pwd_show.value = await requireCosts()
  }

  async function post(pay_pass: string) {
    if (!(await keepMember(requireCosts()))) return void (pwd_show.value = false)
    const isDone = await submit(disposalRoutes.submit, { ...confirmed.fields, pay_pass }, { onNetworkError: reload })
    pwd_show.value = false
    if (!isDone) return
    void toast(confirmed.success, 'success')
    later(600, reload)
  }

  return reactive({ pwd_show, preview, askPassword, post })
}
