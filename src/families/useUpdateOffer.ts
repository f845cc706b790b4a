import { watch, type Ref } from 'vue'
import { usePageState } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * Where a reload got lost, the screen offers to load again until something newer than `shown` has come: a refusal brings
 * nothing newer.
 */
export function useUpdateOffer(isLost: () => boolean, shown: Ref<unknown>, reload: () => Promise<unknown>) {
  const page = usePageState()
  async function update() {
    await reload()
    if (isLost()) void toast(networkError, 'error')
  }
  watch([isLost, shown], ([lost, now], [, before]) => {
    if (lost) page.update = update
    else if (now !== before) page.update = undefined
  })
}
