import { computed, reactive } from 'vue'
import { toast } from '@/app/toast'
import type { WalletLotGroup } from '@/app/wallets'
import { usePopupStep } from '@/families/usePopupStep'

/** What the points and the money of an order would take. A group without lots may say in `msg` why it can't pay. */
export type Consumption = Partial<Record<'credit_info' | 'money_info', WalletLotGroup & { msg?: string }>>

/** The step before a payment that shows what it takes. Bind `popup` and `groups` to a `uWalletMore`. */
export function useLotsStep(consumption: () => Consumption | undefined) {
  const popup = usePopupStep()
  const groups = computed(() => [consumption()?.credit_info, consumption()?.money_info].filter((group) => !!group))

  /** Resolves to whether the payment may go on. */
  async function run() {
    const obstacle = groups.value.find(({ wallets_list, msg }) => !wallets_list && msg)
    if (!obstacle) return groups.value.some(({ wallets_list }) => wallets_list) ? popup.open() : true
    toast(obstacle.msg, 'error')
    return false
  }

  return reactive({ popup, groups, run })
}
