import { shallowRef, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { onShow } from '@/runtime/screen'

/**
 * Loads goods from a zone's own route, whose reply has them under `record`. A refusal or a reply without goods opens
 * the error panel. They load each time the screen shows; with `once`, only when it opens.
 */
export function useGoodsDetail<Goods, Reply = object>(
  route: string,
  fields: Fields,
  { once = false, record = 'detail' } = {},
) {
  const { load, fail } = usePage()
  const latest = useLatest()
  const goods: ShallowRef<Goods | undefined> = shallowRef()
  /** What the reply holds beside the goods. */
  const reply: ShallowRef<Partial<Reply>> = shallowRef({})

  async function reload() {
    const result = await load(route, fields, { latest, report: { refusal: 'panel' } })
    if (!result) return
    const { [record]: detail, ...rest } = result as Record<string, Goods | undefined>
    if (!detail) return fail()
    reply.value = rest as Partial<Reply>
    goods.value = detail
  }
  if (once) void reload()
  else onShow(reload)

  return { goods, reply, reload }
}
