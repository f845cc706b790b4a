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
  const { load, read, fail } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Sparse<Reply> | undefined> = shallowRef()
  /** The last request got no answer, so what the screen shows may be out of date. */
  const stale = ref(false)

  /** Resolves to whether the server has refused it. */
  async function ask(request: typeof read) {
    let refused = false
    const result = await request<Reply>(route, toValue(fields), {
      latest,
      report: { refusal: 'panel' },
      onRefused: () => (refused = true),
      onNetworkError: () => (stale.value = true),
    })
    if (!result) return refused
    if (!isComplete(result)) return (fail(), true)
    reply.value = result
    stale.value = false
    return false
  }

  return {
    reply,
    stale,
    reload: async () => void (await ask(load)),
    /** Reloads in the background, and resolves to whether the server has refused. */
    refresh: () => ask(read),
  }
}
