import { computed, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { networkError } from '@/app/toast'
import { isSame, numberOf, type Amount, type Id } from '@/app/values'
import { clampQuantity, quantityBounds } from '../shop/quantity'
import type { GoodsOption } from '../shop/variants'
import { countdownsOf, isSeckillOn, priceText, type GoodsReply, type Seckill } from './mallGoods'
import { useVariant, type Variants } from './useVariant'

/** While a seckill runs, it has a price, a stock and a limit of its own. */
interface SeckillTerms extends Seckill {
  total: Amount
  totalmaxbuy: Amount
  options?: { optionid: Id; price: Amount; total: Amount }[]
}

type PickerReply = Variants<GoodsOption> & { seckillinfo?: SeckillTerms }

export interface PickerOptions {
  id: string
  reply: Ref<GoodsReply | undefined>
  /** The goods' default option is chosen until the member chooses. */
  preselect?: boolean
  /** Each purchase takes one piece. */
  single?: boolean
}

/** Variant and quantity of goods whose options come from `goods.picker`. */
export function useGoodsPicker({ id, reply, preselect, single }: PickerOptions) {
  const { send, read } = usePage()
  const latest = useLatest()
  const seckill = shallowRef<SeckillTerms>()
  const quantity = ref(1)
  const state = ref<'unknown' | 'refused' | 'loaded'>('unknown')
  const hasOptions = ref(false)
  const variant = useVariant<GoodsOption>({
    inStock: ({ stock }) => numberOf(stock) >= quantity.value,
    outOfStock: '当前所选规格库存不足',
  })

  async function load() {
    const result = await send<PickerReply>(
      'goods.picker',
      { id },
      {
        latest,
        report: { refusal: hasOptions.value ? 'toast' : 'silent' },
        onRefused(message) {
          state.value = 'refused'
          variant.failure &&= message || '商品规格加载失败'
        },
        onNetworkError: (status) => (variant.failure = networkError + status),
      },
    )
    if (result) show(result)
  }

  /** Brings stock and prices up to date in the background. */
  async function refresh() {
    const isNeeded = () => state.value !== 'unknown' // else the sheet asks by itself
    const result = isNeeded() && (await read<PickerReply>('goods.picker', { id }, { latest }))
    if (result && isNeeded()) show(result)
  }

  function show({ specs, options, seckillinfo }: PickerReply) {
    state.value = 'loaded'
    hasOptions.value = !!(specs || options)
    seckill.value = isSame(seckillinfo?.status, 0) ? seckillinfo : undefined
    variant.setVariants(
      { specs, options: options?.map(withSeckill) },
      preselect ? reply.value!.goods.optionid : undefined,
    )
    quantity.value = clampQuantity(quantity.value, bounds.value)
  }

  function withSeckill(option: GoodsOption): GoodsOption {
    const offer = seckill.value?.options?.find(({ optionid }) => isSame(optionid, option.id))
    return offer ? { ...option, marketprice: offer.price, stock: offer.total } : option
  }

  /** After a refusal the server judges the purchase, unless the goods are known to need an option. */
  const isKnown = computed(() => state.value === 'loaded' || (state.value === 'refused' && !hasOptions.value))

  /** What the head of the sheet shows: the option chosen last, else the goods as a whole. */
  const head = computed(() => {
    const { goods, memberprice } = reply.value!
    const { lastOption } = variant
    return {
      thumb: variant.thumb || goods.thumb,
      price: lastOption?.marketprice ?? seckill.value?.price ?? priceText(goods),
      stock: numberOf(lastOption?.stock ?? seckill.value?.total ?? goods.total),
      memberPrice: lastOption?.member_discount ?? memberprice,
    }
  })

  const bounds = computed(() => {
    const { minbuy, maxbuy, usermaxbuy } = reply.value!.goods
    if (single) return { min: 1, max: 1 }
    // Once the chosen option has sold out, the others set the limit.
    const stock = head.value.stock || Math.max(0, ...variant.options.map((option) => numberOf(option.stock)))
    return quantityBounds(stock, minbuy, numberOf(seckill.value?.totalmaxbuy) || maxbuy, usermaxbuy)
  })

  /** What the member has chosen outlasts a reload. A seckill sells the least. */
  watch(reply, (loaded) => (quantity.value = clampQuantity(isSeckillOn(loaded!) ? 0 : quantity.value, bounds.value)))

  // A sale that begins or ends changes the options' prices: the old ones go at once, and the sheet asks again.
  watch(
    () => {
      if (!reply.value) return
      const tips = countdownsOf(reply.value, Date.now() / 1000).map(({ tip }) => tip)
      return [...tips, priceText(reply.value.goods)].join()
    },
    () => {
      state.value = 'unknown'
      seckill.value = undefined
      variant.forgetOptions()
    },
  )

  // An option may have sold out meanwhile. This stands last: where prices have changed, the sheet asks by itself.
  watch(reply, refresh)

  /** Why the choice can't be bought, or nothing. */
  function validate() {
    if (!hasOptions.value) return
    if (!variant.option) return '请选择商品规格'
    if (!head.value.stock) return '抱歉，您所选规格的没有库存啦'
  }

  const optionid = computed(() => variant.option?.id ?? 0)

  return reactive({ variant, optionid, head, bounds, quantity, state, isKnown, load, validate })
}
