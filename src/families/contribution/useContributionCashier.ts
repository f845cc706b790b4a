import type { Fields } from '@/app/client'
import { isOn, type Flag } from '@/app/values'
import { usePrefetch, useQuery } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import type { ChatAppOffer, PayMethod, PayStep } from '../cashier/payment'
import { useCashier } from '../cashier/useCashier'

interface OutsideOffers {
  wechat?: ChatAppOffer
  alipay?: { success?: Flag }
}

/**
 * The cashier of a contribution shop, for the order that the query names. `result` is the screen after the payment. For
 * `costs` see `useCashier`.
 */
export function useContributionCashier<Offer extends object>(
  route: string,
  result: string,
  costs: (type?: string) => unknown,
) {
  const id = useQuery().id || 0
  const cashier = useCashier<Offer & OutsideOffers>(route, { id }, { costs })
  const offers = () => (cashier.offer ?? {}) as OutsideOffers
  void cashier.loadOffer()
  usePrefetch(result)

  const payInChatApp = cashier.steps.chatApp(() => offers().wechat, buildUrl(result, { id, type: 'wechat' }))

  /** The rows of the payments outside the mall that the server offers. Only the chat app's can be made. */
  function outsideMethods(chatAppStep: PayStep): PayMethod[] {
    const methods = [
      { type: 'wechat' as const, title: '微信支付', subtitle: '微信安全支付', steps: [chatAppStep] },
      { type: 'alipay' as const, title: '支付宝支付', subtitle: '支付宝安全支付', steps: [cashier.steps.unsupported] },
    ]
    return methods.filter(({ type }) => isOn(offers()[type]?.success))
  }

  /** Pays with one of the member's assets. After a refusal the password dialog stays for another try. */
  async function payWithAsset(payRoute: string, fields: Fields) {
    if (!(await cashier.pay(payRoute, fields))) return
    cashier.pwd_show = false
    cashier.showResult(buildUrl(result, { id, type: 'credit' }))
  }

  return { id, cashier, outsideMethods, payInChatApp, payWithAsset }
}
