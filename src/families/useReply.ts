import { ref, shallowRef, toValue, type MaybeRefOrGetter, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import type { Sparse } from '@/app/values'

/**
 * The one reply that a screen shows; the screen says when it loads. A refusal opens the error panel, and so does a reply
 * that fails `isComplete`.
 */
export function useReply<Reply extends object>(
  route: string,
  fields: MaybeRefOrGetter<Fields> = {},
  isComplete: (reply: Sparse<Reply>) => unknown = () => true,
) {
  const { load, fail } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Sparse<Reply> | undefined> = shallowRef()
  /** The last request got no answer, so what the screen shows may be out of date. */
  const stale = ref(false)

  async function reload() {
    const onNetworkError = () => (stale.value = true)
    const result = await load<Reply>(route, toValue(fields), { latest, report: { refusal: 'panel' }, onNetworkError })
    if (!result) return
    if (!isComplete(result)) return fail()
    reply.value = result
    stale.value = false
  }

  return { reply, stale, reload }
}
