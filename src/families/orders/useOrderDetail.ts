import { computed } from 'vue'
import type { Fields } from '@/app/client'
import { onShow } from '@/runtime/screen'
import { useReply } from '../useReply'
import { useOrderActions } from './useOrderActions'

interface Options<Reply, Order> {
  /** Where the order lies in the reply. A reply without one opens the error panel. */
  order: (reply: Reply) => Order | undefined
  /** Loads when the screen opens, and not each time it shows. */
  once?: boolean
  /** How long after a change the order reloads. */
  reloadDelayMs?: number
}

/** Loads one order for its own screen. `act` does what one of its buttons says. */
export function useOrderDetail<Reply extends object, Order>(
  route: string,
  fields: Fields,
  { order: orderOf, once, reloadDelayMs }: Options<Reply, Order>,
) {
  const { reply, reload, refresh } = useReply<Reply>(route, fields, {
    isComplete: (result) => orderOf(result as Reply),
  })
  if (once) void reload()
  else onShow(reload)

  const order = computed(() => reply.value && orderOf(reply.value as Reply))
  return { reply, order, reload, refresh, act: useOrderActions(reload, reloadDelayMs) }
}
