import { computed, ref, watch } from 'vue'
import { GiftBlack, UserState } from '@/app/member'
import { onShow } from '@/runtime/screen'

/** Asks on every show whether the member is on the transfer blacklist. Gift entries stay hidden until the answer. */
export function useGiftGate() {
  const is_transfer_black = ref(1)
  async function check() {
    is_transfer_black.value = (await GiftBlack()) ?? is_transfer_black.value
  }
  onShow(check)
  watch(UserState, check)

  return {
    mayGive: computed(() => is_transfer_black.value === 0),
    /** A member record without the flag hides the gift button but not the records. */
    showsGiftRecords: computed(() => is_transfer_black.value !== 1),
  }
}
