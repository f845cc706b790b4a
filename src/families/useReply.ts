import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage, type RequestOptions } from '@/app/page'
import type { Sparse } from '@/app/values'

interface Options<Reply> {
  /** A reply that fails it opens the error panel. */
  isComplete?: (reply: Sparse<Reply>) => unknown
  /** For screens whose figures may stay unknown. */
  report?: RequestOptions['report']
  /** A refused reload opens no error panel: what has loaded once stays, and is marked as stale. */
  keepOnRefusal?: boolean
  /** Loads what depends on the reply, after each one. Resolves to whether that has come. */
  next?: () => Promise<boolean>
}

/** The one reply that a screen shows; the screen says when it loads. A refusal opens the error panel. */
export function useReply<Reply extends object>(
  route: string,
  fields: MaybeRefOrGetter<Fields> = {},
  { isComplete = () => true, report = { refusal: 'panel' }, keepOnRefusal = false, next }: Options<Reply> = {},
) {
  const { load, read, send, fail, keepUpToDate } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Sparse<Reply> | undefined> = shallowRef()
  /** The last reload has failed, and nothing newer has come. */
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
      onRefused: () => (stale.value = !!reply.value),
      onNetworkError: () => (stale.value = true),
    })
    if (!result) return false
    stale.value = false
    if (isComplete(result)) [reply.value, loadedAt.value] = [result, Date.now()]
    else if (!keepsReply) fail()
    return reply.value === result && (!next || next())
  })
  const refresh = () => ask(read, !!reply.value)
  keepUpToDate(
    (request) => ask(request, !!reply.value),
    () => stale.value,
  )

  return {
    reply,
    stale,
    unknown,
    reload: () => ask(load, keepOnRefusal && !!reply.value),
    /** Reloads in the background. */
    refresh,
    loadedAt,
    /** Reloads for `useCosts`: the member hears why none have come. */
    update: () => ask(send),
  }
}
