import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { isSame, type Amount } from '@/app/values'
import { payInChatApp, type ServerOrder } from '@/device/payment'
import { buildUrl } from '@/runtime/url'
import { useShown } from '@/runtime/screen'
import { useResult } from './useResult'

/** The steps of a payment on the routes of the mall's orders. Each cashier puts them in its own order. */
export function useOrderPayment(id: string | number, screen: string) {
  const { send, submit, confirm } = usePage()
  const shown = useShown()
  const showResult = useResult()
  const paid = (type: string) => showResult(buildUrl(screen, { id, type }))

  /** Whether the order may be paid now. Whoever has left the cashier meanwhile doesn't want to. */
  const check = async () => !!(await send('order.pay.check', { id })) && shown.value

  /** Shows what the server has to say before a payment of this kind, if anything; whether the member goes on. */
  async function notice(kind = '') {
    const reply = await send<{ info?: Record<string, Amount> }>('order.pay.pay_windows')
    if (!reply) return false
    const { [`pay_windows_status${kind}`]: status, [`pay_windows_text${kind}`]: text } = reply.info ?? {}
    return isSame(status, 1) && text ? confirm(`${text}`) : true
  }

  async function payInApp(order: ServerOrder) {
    if ((await payInChatApp(order)) === 'paid') paid('wechat')
  }

  /** Pays with the trade password. `lost`: nobody knows whether it has gone through. */
  async function complete(type: string, fields: Fields, lost: () => void) {
    if (
      await submit(
        'order.pay.complete',
        { id, type, ...fields },
        { report: { network: 'silent' }, onNetworkError: lost },
      )
    )
      paid(type)
  }

  return { check, notice, payInApp, complete, paid }
}
