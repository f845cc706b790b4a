import { computed, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { usePage } from '@/app/page'
import { isSame, numberOf, type Amount } from '@/app/values'
import { priceText, type GoodsReply, type Seckill } from './goods'
import { countdownsOf } from './offers'
import { quantityBounds, type GoodsOption, type GoodsSpecGroup } from '../shop/variants'
import { useVariant } from './useVariant'

interface PickerReply {
  specs?: GoodsSpecGroup[]
  options?: GoodsOption[] | false
  seckillinfo?: (Seckill & SeckillTerms) | false
}

/** While a timed sale runs, it has a price, a stock and a limit of its own. */
interface SeckillTerms {
  total: Amount
  totalmaxbuy: Amount
  options?: { optionid: Amount; price: Amount; total: Amount }[]
}

/** Variant and quantity of the mall's own goods, whose options come from `goods.picker`. */
export function useGoodsPicker(id: string, reply: Ref<GoodsReply | undefined>, single = false) {
  const { send } = usePage()
  const sale = shallowRef<Seckill & SeckillTerms>()
  const choose_total = ref(1)

  async function ask() {
    const result = await send<PickerReply>('goods.picker', { id })
    if (!result) return
    const { specs, options, seckillinfo } = result
    sale.value = seckillinfo && Number(seckillinfo.status) === 0 ? seckillinfo : undefined
    return { specs, options: options && options.map(inSale) }
  }

  function inSale(option: GoodsOption): GoodsOption {
    const offer = sale.value?.options?.find(({ optionid }) => isSame(optionid, option.id))
    return offer ? { ...option, marketprice: offer.price, stock: offer.total } : option
  }

  const spec = useVariant<GoodsOption>({
    ask,
    isEnough: ({ stock }) => numberOf(stock) >= choose_total.value,
    tooFew: '当前所选规格库存不足',
  })

  /** What the head of the sheet shows: the accepted option, else the goods as a whole. */
  const head = computed(() => {
    const { goods, memberprice } = reply.value!
    const { accepted } = spec
    return {
      thumb: spec.thumb || goods.thumb,
      price: accepted?.marketprice ?? sale.value?.price ?? priceText(goods),
      stock: numberOf(accepted?.stock ?? sale.value?.total ?? goods.total),
      member_price: accepted?.member_discount ?? memberprice,
    }
  })

  const bounds = computed(() => {
    const { minbuy, maxbuy, usermaxbuy } = reply.value!.goods
    if (single) return { min: 1, max: 1 }
    return quantityBounds(head.value.stock, minbuy, sale.value?.totalmaxbuy || maxbuy, usermaxbuy)
  })

  /** Each load begins again at the least quantity, and a sale that has begun or ended has other options. */
  let sales = ''
  watch(reply, (now) => {
    choose_total.value = Math.max(1, numberOf(now!.goods.minbuy))
    const running = countdownsOf(now!, Date.now() / 1000).map(({ tip }) => tip)
    if (sales !== running.join()) spec.known = false
    sales = running.join()
  })

  const optionid = computed(() => spec.option?.id ?? 0)

  /** Why the choice can't be bought, if it can't. */
  function fault() {
    if (!spec.options) return ''
    if (!spec.option) return '请选择商品规格'
    return head.value.stock ? '' : '抱歉，您所选规格的没有库存啦'
  }

  return reactive({
    spec,
    optionid,
    head,
    bounds,
    choose_total,
    fault,
    load: () => spec.load(reply.value!.goods.optionid),
  })
}
