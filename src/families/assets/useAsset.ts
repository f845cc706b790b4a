import { computed } from 'vue'
import type { Amount } from '@/app/values'
import { useReply } from '../useReply'

/** Amounts by the codes of their assets, with `frozen_` in front for a frozen part and `_price` behind for a value. */
export type BalanceSummary = Record<string, Amount>

/** The amounts of an asset home. `record` is their key in the reply, or `null` where they are the reply itself. */
export function useAsset(route: string, record: string | null, options?: { keepOnRefusal: boolean }) {
  const { reply, reload } = useReply<Record<string, unknown>>(route, {}, options)
  const asset = computed(() => ((record ? reply.value?.[record] : reply.value) ?? {}) as BalanceSummary)
  return { asset, reload }
}
