import { computed, shallowRef, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { onShowOrSubmit, usePage } from '@/app/page'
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
  const { load, fail } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Reply | undefined> = shallowRef()

  async function reload() {
    const result = (await load(route, fields, { latest, report: { refusal: 'panel' } })) as Reply | undefined
    if (result && orderOf(result)) reply.value = result
    else if (result) fail()
  }
  if (once) void reload()
  else onShowOrSubmit(reload)

  const order = computed(() => reply.value && orderOf(reply.value))
  return { reply, order, reload, act: useOrderActions(reload, reloadDelayMs) }
}
