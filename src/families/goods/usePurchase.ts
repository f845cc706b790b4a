import { computed, reactive, ref, watch } from 'vue'
import { useAccess } from '@/app/access'
import type { Fields } from '@/app/client'
import { Routers } from '@/app/helpers'
import { UserCarts } from '@/app/member'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { isFilled, isSame, numberOf, type Amount } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import { useGoodsPicker, type PickerOptions } from './useGoodsPicker'

interface Options extends PickerOptions {
  /** The zone's order confirmation, and what its URL carries besides goods, option and quantity. */
  confirm: string
  confirmQuery?: () => Record<string, string | number>
  /** What the cart route gets besides goods, option and quantity. A zone without a cart leaves it out. */
  cartFields?: () => Fields
  /** A message that stops the purchase, checked after the variant. It may open what is still to be chosen. */
  validate?: () => string | undefined
  /** The member who shared the goods. */
  mid?: string
}

/** Why the member has opened the sheet. */
type Intent = 'choose' | 'cart' | 'buy'

/** Takes goods of `useMallGoods` into the cart or to the checkout. Draw it with `PurchaseSheet`. */
export function usePurchase({ confirm, confirmQuery, cartFields, validate, mid, ...goods }: Options) {
  const { id, reply, single } = goods
  const { submit } = usePage()
  const access = useAccess()
  const picker = useGoodsPicker(goods)
  const isOpen = ref(false)
  const intent = ref<Intent>('choose')

  const canAddCart = computed(() => !!cartFields && !single && isFilled(reply.value?.canAddCart))
  const buyText = computed(() => (isSame(reply.value?.seckillinfo?.status, 1) ? '原价购买' : '立即购买'))
  const cartCount = ref(0)
  watch(reply, (loaded) => (cartCount.value = numberOf(loaded?.cartCount)))

  async function open(to: Intent) {
    if (!(await access('login', mid))) return
    intent.value = to
    isOpen.value = true
  }

  // Loads the options when the sheet opens, and again when a sale begins or ends while it is open.
  watch(
    () => isOpen.value && picker.state !== 'loaded',
    (needed) => needed && picker.load(),
  )

  /** Whether the choice can be bought. While the options are unknown, the tap asks for them instead. */
  async function isReady() {
    if (!(await access('login', mid))) return false
    if (!picker.isKnown) return void (await picker.load())
    const message = picker.validate() ?? validate?.()
    if (message) toast(message, 'error')
    return !message
  }

  async function addToCart() {
    if (!(await isReady())) return
    const fields = { id, optionid: picker.optionid, total: picker.quantity, diyformdata: 'false', ...cartFields?.() }
    const result = await submit<{ cartcount?: Amount; message?: string }>('member.cart.add', fields, {
      repeatable: true,
    })
    if (!result) return
    UserCarts.value = cartCount.value = numberOf(result.cartcount)
    toast(result.message || '添加成功', 'success')
    isOpen.value = false
  }

  async function buy() {
    if (!(await isReady())) return
    isOpen.value = false
    Routers(buildUrl(confirm, { goodsid: id, optionid: picker.optionid, total: picker.quantity, ...confirmQuery?.() }))
  }

  return reactive({ picker, isOpen, intent, canAddCart, buyText, cartCount, open, addToCart, buy })
}

export type Purchase = ReturnType<typeof usePurchase>
