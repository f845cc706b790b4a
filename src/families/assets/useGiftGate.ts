import { computed, ref, watch } from 'vue'
import { useLatest } from '@/app/latest'
import { GiftBlack, UserState } from '@/app/member'
import { onShow, useShown } from '@/runtime/screen'
import { untilTouched } from '@/runtime/untilLoaded'

/**
 * Asks on every show whether the member is on the transfer blacklist, and after a lost answer as the member next lifts a
 * finger. Gift entries stay hidden until the answer.
 */
export function useGiftGate() {
  const is_transfer_black = ref(1)
  const shown = useShown()
  const latest = useLatest()
  async function check() {
    const isLatest = latest.begin()
    const answer = await GiftBlack()
    if (answer !== undefined) return void (is_transfer_black.value = answer)
    await untilTouched()
    if (isLatest() && shown.value) void check()
  }
  onShow(check)
  watch(UserState, check)

  return {
    mayGive: computed(() => is_transfer_black.value === 0),
    /** A member record without the flag hides the gift button but not the records. */
    showsGiftRecords: computed(() => is_transfer_black.value !== 1),
  }
}
