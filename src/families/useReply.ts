import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage, type RequestOptions } from '@/app/page'
import type { Sparse } from '@/app/values'

/**
 * The one reply that a screen shows; the screen says when it loads. A refusal opens the error panel, and so does a reply
 * that fails `isComplete`. `report` is for screens whose figures may stay unknown.
 */
export function useReply<Reply extends object>(
  route: string,
  fields: MaybeRefOrGetter<Fields> = {},
  isComplete: (reply: Sparse<Reply>) => unknown = () => true,
  report: RequestOptions['report'] = { refusal: 'panel' },
) {
  const { load, read, send, fail } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Sparse<Reply> | undefined> = shallowRef()
  /** The last request got no answer, so what the screen shows may be out of date. */
  const stale = ref(false)
  /** When the reply has come. */
  const loadedAt = ref(0)
  /** No request has brought a reply yet. */
  const unknown = computed(() => !reply.value)

  /** Resolves to whether the reply has come. `keepsReply`: without one, the screen silently stays as it is. */
  const ask = endAsNewest(async (request: typeof read, keepsReply = false) => {
    const result = await request<Reply>(route, toValue(fields), {
      latest,
      // A check before a post closes no screen: the mall may only be busy, or the session have ended.
      report: request === send ? 'toast' : keepsReply ? 'silent' : report,
      onRefused: () => (stale.value = false),
      onNetworkError: () => (stale.value = true),
    })
    if (!result) return false
    stale.value = false
    if (isComplete(result)) [reply.value, loadedAt.value] = [result, Date.now()]
    else if (!keepsReply) fail()
    return reply.value === result
  })

  return {
    reply,
    stale,
    unknown,
    reload: () => ask(load),
    /** Reloads in the background. */
    refresh: () => ask(read, !!reply.value),
    loadedAt,
    /** Reloads for `useCosts`: the member hears why none have come. */
    update: () => ask(send),
  }
}
