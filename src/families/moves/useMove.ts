import { computed, reactive, ref, toValue, type MaybeRefOrGetter } from 'vue'
import type { Fields } from '@/app/client'
import { useCosts } from '@/app/costs'
import { PageBack, Routers } from '@/app/helpers'
import { usePage, usePageState } from '@/app/page'
import { toast } from '@/app/toast'
import type { Amount, Id } from '@/app/values'
import { useLeave } from '@/runtime/screen'

export type Lines = Record<string, Amount>

/** What a move needs of `usePreview`. */
interface MovePreview<Costs> {
  costs?: Costs
  newest: object
  costsFailed?: boolean
  error?: string
  pending: boolean
  isCurrent(): boolean
  loadedAt(): number
  ask(isOld: () => boolean): Promise<boolean>
  reload(): Promise<boolean>
}

/** The ending of a form that stays: it is emptied and reloaded beneath a popup. */
interface ResultPopup {
  text: string
  /** The second button of the popup, "查看明细" unless given, and the screen that it opens. */
  button?: string
  link: MaybeRefOrGetter<string>
  resetForm(): void
}

interface MoveOptions<Costs> {
  preview?: MovePreview<Costs>
  /** A refused preview stops the move, in the server's words. Elsewhere the member may go on without the costs. */
  stopOnRefusal?: true
  /** What is wrong with the form, in the order in which the member hears of it. Costs are empty until they have come. */
  validate(costs: Partial<Costs>): (string | false | undefined)[]
  /** What the member is asked before the password: a sentence, or a prompt of the screen's own such as `CostSheet`. */
  question?(): string | false | Promise<boolean>
  /** What the member has filled in, repeated in the question and above the password. */
  inputLines?(): Lines
  /** What the move takes and gives, shown on the form and repeated likewise. */
  costLines?(costs: Partial<Costs>): Lines
  /** Sentences to show above the password in place of those lines, such as the costs above 0. */
  passwordNotes?(costs: Partial<Costs>): (string | false)[]
  /** The server takes what there is as the post comes, so the popup names what there is now. */
  takesAll?: true
  /** The password is typed into a field of the form, not into the popup. */
  passwordField?: true
  /** A refusal closes the password popup. Forms that end in a popup always do so. */
  singleAttempt?: true
  route: string
  /** Who gets a gift, for one: see `SubmitOptions`. */
  about?(): string
  fields(password: string): Fields
  /** A toast, after which the form goes back; or a popup. */
  success: string | ResultPopup
  /** How long the form stays beneath that toast. */
  leaveAfterMs?: number
  /** After the toast this screen replaces the form, which then doesn't go back. It gets the ids in the reply. */
  next?: (reply: Record<string, Id | undefined>) => string
  /** Statuses besides 1 that are no refusals. */
  onStatus?: Record<number, () => void>
  onSuccess?(): void
}

export type Move = ReturnType<typeof useMove>

const noPreview: MovePreview<never> = {
  newest: {},
  pending: false,
  isCurrent: () => true,
  loadedAt: () => Infinity,
  ask: async () => true,
  reload: async () => true,
}

/** The last costs, until newer ones come: a 0 and what is missing read "--", since a member would believe "0.00". */
const lastKnown = (costs: object = {}) =>
  new Proxy(costs, {
    get(last, name) {
      const cost = Reflect.get(last, name) ?? 0
      return Number(cost) === 0 ? '--' : cost
    },
  })

/**
 * The steps of a form that moves value: checks, question, password, post, ending. The move goes out once for each
 * finished password, and only with costs that were on the screen before the member's last tap.
 */
export function useMove<Costs extends object = object>(options: MoveOptions<Costs>) {
  const { preview = noPreview, passwordField, success, leaveAfterMs = 600 } = options
  const page = usePageState()
  const { submit, submit_flag, agree, confirm, confirmRepeat, withSpinner } = usePage()
  const leave = useLeave()

  const result = typeof success === 'string' ? undefined : success
  const password = ref('')
  const pwd_show = ref(false)
  const wait_show = ref(false)

  const costs = computed<Partial<Costs>>(() =>
    preview.pending || preview.costsFailed ? lastKnown(preview.costs) : (preview.costs ?? {}),
  )
  const costLines = computed(() => options.costLines?.(costs.value) ?? {})
  const summary = computed(() => ({
    ...options.inputLines?.(),
    ...((preview.costs || preview.costsFailed) && costLines.value),
  }))
  const passwordNotes = computed(() => {
    const notes = options.passwordNotes?.(costs.value).filter((note) => note !== false)
    // Notes leave out what is 0 or unknown. Where that is all, the popup shows the lines instead.
    return notes?.length || !preview.costsFailed ? notes : undefined
  })

  function isValid() {
    // A popup that tells of the last move covers the form: no key may start the next one beneath it.
    if (page.err_show || wait_show.value) return false
    const error =
      options.validate((preview.isCurrent() && preview.costs) || {}).find(Boolean) ||
      (passwordField && !password.value.trim() && '请输入交易密码')
    if (error) toast(error, 'error')
    return !error
  }

  /** Waits for the newest costs. Where none come, the member has been told why, be it by the login's prompt. */
  async function update() {
    const isAnswered = await preview.ask(seen.isOld)
    if (page.gate) return false
    if (isAnswered && !(options.stopOnRefusal && preview.costsFailed)) return isValid()
    toast(preview.error, 'error')
    return false
  }
  const seen = useCosts(
    { loadedAt: preview.loadedAt, update },
    () => (preview.isCurrent() ? [summary.value, passwordNotes.value] : undefined),
    { password: pwd_show },
  )

  /** Costs that the mall has refused to tell may be known by now. */
  const forgetRefusal = () => preview.costsFailed && seen.expire()

  /** Runs the checks and waits for the costs. */
  async function check() {
    if (!isValid()) return false
    forgetRefusal()
    return !seen.isOld() || withSpinner(update())
  }

  async function ask() {
    const question = options.question?.() || true
    return typeof question === 'string' ? confirm(question, summary.value) : question
  }

  /** What the form's button does. */
  async function start() {
    if (submit_flag.value) return
    if (passwordField) return send(password.value)
    if (options.takesAll) seen.expire()
    if (await check()) pwd_show.value = await agree({ question: ask, costs: seen })
  }

  async function send(code: string) {
    if (!isValid()) return void (pwd_show.value = false)
    forgetRefusal()

    const reply = await submit<Record<string, Id>>(options.route, () => options.fields(code), {
      // A form that stays is emptied, and its next move waits for figures that have come since.
      repeatable: !!result,
      costs: seen,
      about: options.about?.(),
      async question(isRepeat) {
        const isSure = passwordField && !isRepeat ? await ask() : await confirmRepeat(isRepeat)
        if (!isSure) pwd_show.value = false
        return isSure
      },
      onStatus: options.onStatus,
      onRefused() {
        if (options.singleAttempt || result) dropPassword()
      },
      onNetworkError() {
        dropPassword()
        void preview.reload()
      },
    })
    if (reply) finish(options.next?.(reply))
  }

  function dropPassword() {
    pwd_show.value = false
    password.value = ''
  }

  function finish(nextUrl?: string) {
    dropPassword()
    options.onSuccess?.()
    if (typeof success === 'string') {
      toast(success, 'success')
      leave(leaveAfterMs, nextUrl)
    } else {
      wait_show.value = true
      success.resetForm()
      void preview.reload()
    }
  }

  function closeResult(next: 'back' | 'link') {
    wait_show.value = false
    if (next === 'back') PageBack()
    else Routers(toValue(result!.link))
  }

  return reactive({
    passwordField,
    password,
    pwd_show,
    wait_show,
    result: result && { text: result.text, button: result.button ?? '查看明细' },
    costLines,
    summary,
    passwordNotes,
    pending: computed(() => preview.pending),
    seen,
    check,
    start,
    send,
    closeResult,
  })
}
