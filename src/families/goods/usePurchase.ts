import { computed, reactive, ref, watch, type Ref } from 'vue'
import { useAccess } from '@/app/access'
import type { Fields } from '@/app/client'
import { Routers } from '@/app/helpers'
import { UserCarts } from '@/app/member'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { numberOf, type Amount } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import type { GoodsReply } from './goods'
import { useGoodsPicker } from './useGoodsPicker'

interface Terms {
  id: string
  reply: Ref<GoodsReply | undefined>
  /** The order confirmation of the zone, and what its address carries besides goods, option and quantity. */
  confirm: string
  link?: () => Record<string, string | number>
  /** What the cart is told besides these. A zone without it has no cart. */
  cart?: () => Fields
  /** What else keeps the goods from being bought. */
  fault?: () => string
  /** Who shared the goods. */
  mid?: string
  /** Each purchase takes one piece. */
  single?: boolean
}

/** The way of the mall's own goods from their page into the cart or to the checkout. */
export function usePurchase({ id, reply, confirm, link, cart, fault, mid, single }: Terms) {
  const { send } = usePage()
  const access = useAccess()
  const picker = useGoodsPicker(id, reply, single)
  const can_addcart = computed(() => !!cart && !single && !!reply.value?.canAddCart)
  const sku_popup = ref(false)
  /** What the member wants: to choose (0), to fill the cart (1) or to buy (2). */
  const sku_type = ref<0 | 1 | 2>(0)

  async function open(type: 0 | 1 | 2) {
    if (!(await access('login', mid))) return
    sku_type.value = type
    sku_popup.value = true
  }

  /** Whoever looks at the sheet sees what is sold now, also when a sale begins or ends meanwhile. */
  watch(
    () => sku_popup.value && !picker.spec.known,
    (due) => due && picker.load(),
  )

  /** Whether the choice can be bought. As long as nobody knows what there is to choose, it is asked for instead. */
  async function isReady() {
    if (!picker.spec.known) return void (await picker.load())
    const wrong = picker.fault() || fault?.() || ''
    toast(wrong, 'error')
    return !wrong
  }

  async function addCart() {
    if (!(await isReady())) return
    const { optionid, choose_total: total } = picker
    const fields = { id, optionid, total, diyformdata: 'false', ...cart?.() }
    const result = await send<{ cartcount?: Amount; message?: string }>('member.cart.add', fields)
    if (!result) return
    UserCarts.value = numberOf(result.cartcount)
    toast(result.message || '添加成功', 'success')
    sku_popup.value = false
  }

  async function buy() {
    if (!(await isReady())) return
    const { optionid, choose_total: total } = picker
    sku_popup.value = false
    Routers(buildUrl(confirm, { goodsid: id, optionid, total, ...link?.() }))
  }

  return reactive({ id, picker, can_addcart, sku_popup, sku_type, open, addCart, buy })
}

export type Purchase = ReturnType<typeof usePurchase>
