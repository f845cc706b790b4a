import { computed, reactive, ref } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast, networkError } from '@/app/toast'
import type { Amount } from '@/app/values'
import { useLeave } from '@/runtime/screen'

type Lines = Record<string, Amount>

/** What the member has been told and must be right before a move goes out. */
interface Figures<Costs> {
  costs?: Partial<Costs>
  coming: boolean
  settle: () => Promise<boolean>
  reload: () => Promise<boolean>
}

interface Steps<Costs> {
  /** What is wrong with the form, in the order in which the member hears of it. */
  faults: () => (string | false)[]
  /** What the member is asked before the password; nothing where that isn't asked. */
  question?: () => string | false
  /** What the member has filled in, to be read once more before it goes out. */
  given?: () => Lines
  /** What the move takes and gives. */
  costs?: (costs: Partial<Costs>) => Lines
  route: string
  fields: (pay_pwd: string) => Fields
  done: string
  /** A refusal closes the password popup too. */
  oneTry?: true
}

/**
 * Moves value: once for each finished password, and with the figures that the member was shown. What comes before the
 * post can be repeated as often as the member likes.
 */
export function useMove<Costs extends object>(
  figures: Figures<Costs>,
  { faults, question, given = () => ({}), costs = () => ({}), route, fields, done, oneTry }: Steps<Costs>,
) {
  const { submit, confirm, withSpinner } = usePage()
  const leave = useLeave()

  const pwd_show = ref(false)
  const lines = computed(() => costs(figures.costs ?? {}))
  const summary = computed(() => ({ ...given(), ...(figures.costs && lines.value) }))

  function isComplete() {
    const fault = faults().find(Boolean)
    if (fault) toast(fault, 'error')
    return !fault
  }

  /** Whether the form is complete and its figures have come. If not, the member has been told. */
  async function ready() {
    if (!isComplete()) return false
    const settled = await withSpinner(figures.settle())
    if (!settled) toast(networkError, 'error')
    return settled && isComplete()
  }

  async function start() {
    if (!(await ready())) return
    const text = question?.()
    pwd_show.value = !text || (await confirm(text, summary.value))
  }

  async function pay(pay_pwd: string) {
    const moved = await submit(route, fields(pay_pwd), { onNetworkError })
    if (moved || oneTry) pwd_show.value = false
    if (!moved) return
    toast(done, 'success')
    leave(600)
  }

  /** Nobody knows whether the value has moved: the figures will tell. */
  function onNetworkError() {
    pwd_show.value = false
    void figures.reload()
  }

  return reactive({ pwd_show, lines, summary, coming: computed(() => figures.coming), ready, start, pay })
}
