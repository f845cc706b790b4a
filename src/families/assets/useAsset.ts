import { ref, shallowRef } from 'vue'
import { useLatest } from '@/app/latest'
import { usePage, type Request } from '@/app/page'
import type { Amount } from '@/app/values'

/** Amounts by the codes of their assets, with `frozen_` in front for a frozen part and `_price` behind for a value. */
export type BalanceSummary = Record<string, Amount>

/**
 * The amounts of an asset home. `record` is their key in the reply, or `null` where they are the reply itself. A refusal
 * opens the error panel; with `keepOnRefusal`, amounts that have loaded once stay and are marked as stale.
 */
export function useAsset(route: string, record: string | null, { keepOnRefusal = false } = {}) {
  const { load, keepUpToDate } = usePage()
  const latest = useLatest()
  const asset = shallowRef<BalanceSummary>({})
  /** The last reload failed, so the amounts may be out of date. */
  const stale = ref(false)
  let refusal: 'panel' | 'silent' = 'panel'

  async function fetchAsset(request: Request) {
    const markStale = () => (stale.value = true)
    const reply = await request<Record<string, unknown>>(
      route,
      {},
      {
        latest,
        report: { refusal },
        onRefused: markStale,
        onNetworkError: markStale,
      },
    )
    if (!reply) return
    if (keepOnRefusal) refusal = 'silent'
    stale.value = false
    asset.value = ((record ? reply[record] : reply) ?? {}) as BalanceSummary
  }
  keepUpToDate(fetchAsset, () => stale.value)
  return { asset, reload: () => fetchAsset(load) }
}
