import { computed, reactive, ref, shallowRef } from 'vue'
import { toast } from '@/app/toast'
import { isSame, numberOf, type Id } from '@/app/values'
import { choiceOf, findOption, pick, type Choice, type GoodsSpecGroup, type SpecItem } from '../shop/variants'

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

  /**
   * Takes a picker reply. The member's items stay marked, with the new price and stock. Before there are any, `preferred`
   * is chosen, if it is in stock.
   */
  function setVariants(reply: Variants<Option>, preferred?: Id) {
    const preset = reply.options?.find((one) => isSame(one.id, preferred) && inStock(one))
    const marked = choice.value.flatMap((item) => item?.id ?? []).join('_')
    failure.value = ''
    groups.value = reply.specs ?? []
    options.value = reply.options ?? []
    choice.value = choiceOf({ specs: marked || preset?.specs || '' }, groups.value)
    lastOption.value = option.value
    if (!marked) thumb.value = choice.value.find((item) => item?.thumb)?.thumb ?? ''
  }

  /** The ids of the items of each option in stock. */
  const stocked = computed(() =>
    options.value.filter(inStock).map(({ specs }) => String(specs).split('_').map(numberOf)),
  )
  const areInStock = (items: Choice) =>
    stocked.value.some((ids) => items.every((item) => !item || ids.includes(numberOf(item.id))))
  /** What is chosen in the other groups. */
  const choiceBeside = (group: number) => choice.value.filter((_, i) => i !== group)
  /** Whether changing some single item would lead to stock. */
  const isOneChangeAway = computed(() => choice.value.some((_, group) => areInStock(choiceBeside(group))))

  /**
   * Why an item can't be had beside the rest of the choice, or nothing. Where no single change would lead to stock, the
   * item counts by itself. While no options are known, each can be had.
   */
  function refusalOf(group: number, item: SpecItem) {
    const rest = isOneChangeAway.value ? choiceBeside(group) : []
    return !options.value.length || areInStock([...rest, item]) ? undefined : outOfStock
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
