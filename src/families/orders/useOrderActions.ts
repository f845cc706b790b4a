import { Routers } from '@/app/helpers'
import { usePage, type QuestionLines } from '@/app/page'
import { toast } from '@/app/toast'
import { useTimeout, useLeave } from '@/runtime/screen'
import { useFreshScreen } from '../useFreshScreen'
import type { OrderAction, OrderChange } from './actions'

/**
 * Returns a function that does what a button of an order says. `reload` follows each change, after the delay; where the
 * reply got lost, it follows at once and hears of the `lost` change.
 */
export function useOrderActions(reload: (lost?: OrderChange) => unknown, reloadDelayMs = 0, onRefused?: () => void) {
  const { confirm, submit } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const leave = useLeave()
  const later = useTimeout()
  let isLeaving = false

  async function change(wanted: OrderChange, lines?: QuestionLines) {
    const { question, route, fields, success, ignoreMessage, leaveAfterMs } = wanted
    if (!(await confirm(question, lines))) return
    const result = await submit<{ message?: string }>(route, fields, {
      onRefused,
      onNetworkError: () => reload(wanted),
    })
    if (!result) return
    toast((!ignoreMessage && result.message) || success, 'success')
    isLeaving = leaveAfterMs !== undefined
    if (isLeaving) leave(leaveAfterMs!)
    else later(reloadDelayMs, reload)
  }

  /**
   * `stillHolds` tells after a reload whether the order offers the button as it did when it was tapped. On a list, `lines`
   * name the order in the question: it may have moved under the finger.
   */
  return async (action: OrderAction, stillHolds: () => boolean, lines?: QuestionLines) => {
    if (isLeaving) return
    if ('link' in action) return Routers(action.link)
    if (await reloadIfStale(stillHolds)) return
    if ('run' in action) action.run()
    else await change(action, lines)
  }
}
