import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { isSame, type Amount, type Code, type Id } from '@/app/values'
import type { WalletLot } from '@/app/wallets'
import { usePrefetch } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import type { ChatAppOffer, PayMethodState } from './payment'
import { useCashier } from './useCashier'

/** What pays inside the mall, by the type that is sent; `notice` ends the names of the server's notice fields. */
export const shopAssets = {
  credit: { name: '余额', title: '余额支付', notice: '' },
  credit1: { name: 'T仓单', title: 'T仓单兑换', notice: '_credit1' },
  e_credit: { name: 'E仓单', title: 'E仓单兑换', notice: '_e' },
  expense_credit: { name: '消费积分', title: '消费积分兑换', notice: '_expense' },
  credit_xfj: { name: '消费券', title: '消费券兑换', notice: '_xfj' },
  fuel: { name: '燃料', title: '燃料兑换', notice: '_fuel' },
}
export type ShopAsset = keyof typeof shopAssets

/** The order that is to be paid, with what each deduction would cover and which lots it would take. */
export interface PayInfo {
  ordersn?: string
  money?: Amount
  randommoney?: Amount
  [amount: `${string}_deducts`]: Amount
  [lots: `${string}_deduct_wallets`]: WalletLot[] | undefined
}

/** The reply of `order.pay.get_pay`. */
export interface ShopOffer extends Partial<Record<ShopAsset | 'alipay' | 'shopz_pay', PayMethodState>> {
  payinfo?: PayInfo
  /** The zones' cashiers read this where `payinfo` is missing. */
  order?: PayInfo
  wechat?: ChatAppOffer
}

/** A cashier on the main mall's order routes, with the steps that those routes add. For `costs` see `useCashier`. */
export function useShopCashier(id: Id, resultScreen: string, costs: (type?: string) => unknown) {
  const { send } = usePage()
  const cashier = useCashier<ShopOffer>('order.pay.get_pay', { id }, { costs })
  const resultUrl = (type: string) => buildUrl(resultScreen, { id, type })

  usePrefetch(resultScreen)

  const check = cashier.steps.check('order.pay.check', { id })
  const chatApp = cashier.steps.chatApp(() => cashier.offer?.wechat, resultUrl('wechat'))

  /** Shows the server's notice for a payment with this asset, if there is one. */
  const notice = (asset: ShopAsset) => async () => {
    const tapped = cashier.method
    const reply = await send<{ info?: Record<string, Code> }>('order.pay.pay_windows')
    if (!reply || tapped !== cashier.method) return false
    const suffix = shopAssets[asset].notice
    const { [`pay_windows_status${suffix}`]: status, [`pay_windows_text${suffix}`]: text } = reply.info ?? {}
    return !isSame(status, 1) || cashier.steps.hint(text ? `${text}` : '')()
  }

  /** Pays with the tapped method. The password popup closes on any reply. */
  async function complete(ordersn: string | undefined, fields: Fields) {
    const { type } = cashier.method!
    if (await cashier.pay('order.pay.complete', { id, ordersn, type, ...fields })) cashier.showResult(resultUrl(type))
    cashier.pwd_show = false
  }

  void cashier.loadOffer()
  return { cashier, check, chatApp, notice, complete, resultUrl }
}
