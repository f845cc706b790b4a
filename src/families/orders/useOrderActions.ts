import { Routers } from '@/app/helpers'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import type { Change, OrderAction } from './actions'
import type { ShopOrder } from '../shop/shopOrder'

interface Host {
  /** The member has changed the order. */
  changed: (change: Change) => void
  /** Whether the order has changed, only the server knows. */
  unsettled: () => void
  unlock?: (order: ShopOrder['id']) => void
}

/** Returns a function that does what a button of an order says. */
export function useOrderActions({ changed, unsettled, unlock }: Host) {
  const { confirm, submit, submit_flag } = usePage()

  return async (action: OrderAction) => {
    if ('link' in action) Routers(action.link)
    else if ('unlock' in action) unlock?.(action.unlock)
    else if ('route' in action && (await confirm(action.question))) {
      // The order has been changed, but couldn't be loaded since: the member sees that first.
      if (submit_flag.value) return unsettled()
      const result = await submit<{ message?: string }>(action.route, action.fields, { onNetworkError: unsettled })
      if (!result) return
      toast(result.message || action.done, 'success')
      changed(action)
    }
  }
}
