import { computed, reactive, ref, shallowRef } from 'vue'
import { toast } from '@/app/toast'
import { isSame, type Id } from '@/app/values'
import { choiceOf, combines, findOption, pick, type Choice, type GoodsSpecGroup, type SpecItem } from '../shop/variants'

/** What a picker route answers. Goods without `options` are sold in one kind only. */
export interface Variants<Option> {
  specs?: GoodsSpecGroup[]
  options?: Option[]
}

/** What `VariantGroups` needs of a `useVariant`. */
export interface Variant {
  groups: GoodsSpecGroup[]
  choice: Choice
  failure: string
  refusalOf: (group: number, item: SpecItem) => string | undefined
  choose: (group: number, item: SpecItem) => void
}

/** The choice of a variant. What is bought is always `option`: the one that the marked items make up, or none. */
export function useVariant<Option extends { id: Id; specs: Id }>({
  inStock,
  outOfStock,
}: {
  /** Whether an option has enough pieces to be chosen. */
  inStock: (option: Option) => boolean
  /** The toast for one that has not. */
  outOfStock: string
}) {
  const groups = shallowRef<GoodsSpecGroup[]>([])
  const options = shallowRef<Option[]>([])
  const choice = shallowRef<Choice>([])
  /** The option chosen last: a sheet keeps showing its price and stock while the items make up none. */
  const lastOption = shallowRef<Option>()
  /** The picture of the item chosen last that has one. */
  const thumb = ref('')

  /** Why there are no groups. The screen sets it where they fail to load, and the next reply clears it. */
  const failure = ref('')

  const option = computed(() => findOption(options.value, choice.value))
  const title = computed(() =>
    choice.value.some(Boolean) ? choice.value.map((item) => item?.title ?? ' ').join('+') : '',
  )

  /** Takes a picker reply. The member's items stay marked, with the new price and stock; before any, `preferred` is chosen. */
  function setVariants(reply: Variants<Option>, preferred?: Id) {
    const preset = reply.options?.find(({ id }) => isSame(id, preferred))
    const marked = choice.value.flatMap((item) => item?.id ?? []).join('_')
    failure.value = ''
    groups.value = reply.specs ?? []
    options.value = reply.options ?? []
    choice.value = choiceOf({ specs: marked || preset?.specs || '' }, groups.value)
    lastOption.value = option.value
    if (!marked) thumb.value = choice.value.find((item) => item?.thumb)?.thumb ?? ''
  }

  /** Why an item can't be had beside the rest of the choice, or nothing. While no options are known, each can. */
  function refusalOf(group: number, item: SpecItem) {
    const fits = (one: Option) => inStock(one) && combines(one, choice.value, group, item)
    return !options.value.length || options.value.some(fits) ? undefined : outOfStock
  }

  function choose(group: number, item: SpecItem) {
    const outcome = pick(choice.value, group, item, { options: options.value, isEnough: inStock })
    choice.value = outcome.choice
    if (outcome.refused) return toast(outOfStock, 'error')
    if (item.thumb) thumb.value = item.thumb
    if (outcome.option) lastOption.value = outcome.option
  }

  /** Drops prices and stock that are out of date; the marked items stay for the next `setVariants`. */
  function forgetOptions() {
    options.value = []
    lastOption.value = undefined
  }

  function clearChoice() {
    choice.value = groups.value.map(() => undefined)
  }

  return reactive({
    groups,
    options,
    failure,
    choice,
    option,
    lastOption,
    title,
    thumb,
    setVariants,
    refusalOf,
    choose,
    forgetOptions,
    clearChoice,
  })
}
