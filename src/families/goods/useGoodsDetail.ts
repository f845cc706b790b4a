import { computed } from 'vue'
import type { Fields } from '@/app/client'
import { onShow } from '@/runtime/screen'
import { useReply } from '../useReply'

/**
 * Loads goods from a zone's own route, whose reply has them under `record`. A refusal or a reply without goods opens
 * the error panel. They load each time the screen shows; with `once`, only when it opens.
 */
export function useGoodsDetail<Goods, Reply = object>(
  route: string,
  fields: Fields,
  { once = false, record = 'detail' } = {},
) {
  const {
    reply: whole,
    reload,
    refresh,
  } = useReply<Record<string, unknown>>(route, fields, {
    isComplete: (result) => result[record],
  })
  const goods = computed(() => whole.value?.[record] as Goods | undefined)
  /** For what stands beside the goods. */
  const reply = computed(() => (whole.value ?? {}) as Partial<Reply>)

  if (once) void reload()
  else onShow(reload)

  return { goods, reply, reload, refresh }
}
