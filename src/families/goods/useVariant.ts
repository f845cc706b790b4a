import { computed, reactive, ref, shallowRef } from 'vue'
import { toast } from '@/app/toast'
import { isSame, type Amount } from '@/app/values'
import { choiceOf, findOption, pick, type Choice, type GoodsSpecGroup, type SpecItem } from '../shop/variants'

/**
 * Choosing a variant. What is bought is the option that the chosen items make up, or none; the price and stock that
 * show are those of the option accepted last.
 */
export function useVariant<Option extends { id: Amount; specs: string }>({
  ask,
  isEnough,
  tooFew,
}: {
  /** Gets the groups and options. Goods without any `options` are sold in one kind only. */
  ask: () => Promise<{ specs?: GoodsSpecGroup[]; options?: Option[] | false } | undefined>
  isEnough: (option: Option) => boolean
  /** What the member hears of an option that has too few pieces. */
  tooFew: string
}) {
  const specs = shallowRef<GoodsSpecGroup[]>([])
  const options = shallowRef<Option[]>()
  const choice = shallowRef<Choice>([])
  const accepted = shallowRef<Option>()
  const thumb = ref('')
  /** Whether groups and options have come. Until then nobody knows what there is to choose. */
  const known = ref(false)

  const option = computed(() => findOption(options.value ?? [], choice.value))
  const title = computed(() =>
    choice.value.some(Boolean) ? choice.value.map((item) => item?.title ?? ' ').join('+') : '',
  )

  /** Loads what there is to choose. A choice that the member has made stays while it is sold; before any, one may be preferred. */
  async function load(preferred?: Amount) {
    const reply = await ask()
    if (!reply) return
    known.value = true
    specs.value = reply.specs ?? []
    options.value = reply.options || undefined
    const wanted = choice.value.some(Boolean) ? option.value?.id : preferred
    accepted.value = options.value?.find(({ id }) => isSame(id, wanted))
    choice.value = accepted.value ? choiceOf(accepted.value, specs.value) : specs.value.map(() => undefined)
    thumb.value = choice.value.find((item) => item?.thumb)?.thumb ?? ''
  }

  function choose(group: number, item: SpecItem) {
    const outcome = pick(choice.value, group, item, { options: options.value ?? [], isEnough })
    choice.value = outcome.choice
    if (outcome.refused) return toast(tooFew, 'error')
    if (item.thumb) thumb.value = item.thumb
    if (outcome.option) accepted.value = outcome.option
  }

  return reactive({ specs, options, choice, option, accepted, title, thumb, known, load, choose })
}
