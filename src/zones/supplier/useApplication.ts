import { shallowRef } from 'vue'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import type { Flag } from '@/app/values'
import { useLeave } from '@/runtime/screen'
import type { SupplierProfile } from './forms'

/** The states of an application. The two that have no name here, 1 and 3, both mean "under review". */
export const SupplierReviewStatus = { none: 0, rejected: 2, approved: 4 }

interface SupplierApplication extends SupplierProfile {
  /** Both sides of the identity card, the portrait first. */
  sfz?: string[]
  business_license?: string[]
  quotation?: string[]
}

interface Review {
  status: number
  message?: string
  statusname?: string
  show_supply?: Flag
  prompt?: string
  list?: SupplierApplication
}

/** The member's application to become a supplier. Once it is approved, the back office takes the screen's place. */
export function useApplication() {
  const { load, fail } = usePage()
  const leave = useLeave()
  const latest = useLatest()
  const review = shallowRef<Review>()

  async function reload({ silent = false } = {}) {
    const result = await load<Review>(
      'settled',
      {},
      {
        statusIsData: true,
        latest,
        report: silent ? 'silent' : { refusal: 'silent' },
        onRefused: (message, { result }) => silent || fail(message || result.statusname, !!review.value),
      },
    )
    if (result?.status === SupplierReviewStatus.approved) leave(0, 'supplier/index')
    else if (result) return (review.value = result as Review)
  }

  return { review, reload }
}
