import { computed, provide, reactive, ref, shallowRef, watch } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage, usePageState, type RequestOptions } from '@/app/page'
import { networkError } from '@/app/toast'
import type { Sparse } from '@/app/values'
import { useShown } from '@/runtime/screen'
import { unknownKey } from '../unknownAmounts'

export interface PreviewOptions {
  /** The key of the reply that holds the figures. Without it, they are the reply itself. */
  record?: string
  /** The fields of the request that loads the form. */
  loadFields?: () => Fields
  /** The fields of a preview, as the form stands; `false` while it holds nothing to ask about. */
  previewFields?: () => Fields | false
  /** The route of the previews, where it isn't the one that loads the form. */
  previewRoute?: string
  /** What else must be up to date before a move, such as the chosen wallet. It loads after the form has. */
  loadMore?: (options: RequestOptions) => Promise<unknown>
  /** What a refusal says where the server gives no reason. */
  refusalText?: string
  /** `false`: nothing is loaded when the form opens. */
  immediate?: false
}

export type Preview<Info extends object, Costs extends object = Info> = ReturnType<typeof usePreview<Info, Costs>>

/** Why there is no answer: no usable reply came, the session had ended, or the server refused, perhaps with a reason. */
type Failure = 'lost' | 'login' | { reason?: string }

/** Where the member has typed or tapped for the figures, an ended session leads to the login. */
type Report = 'login' | 'silent'

/**
 * The figures of a form that moves value. One route tells what the member has (`info`) and, asked again with what the
 * form holds, what the move takes and gives (`costs`). A reply to older input is dropped.
 */
export function usePreview<Info extends object, Costs extends object = Info>(
  route: string,
  { record, loadFields = () => ({}), previewFields = () => false, loadMore, ...options }: PreviewOptions = {},
) {
  type Figures<Record> = Partial<Sparse<Record>>
  const { load, read, keepUpToDate } = usePage()
  const page = usePageState()

  const info = shallowRef<Figures<Info>>({})
  const costs = shallowRef<Figures<Costs>>()
  /** The newest successful reply of either kind, for limits and notes that every reply repeats. */
  const newest = shallowRef<Figures<Info & Costs>>({})
  const answered = ref(false)
  /** When the server has last said what a move costs, or why it can't be. What is never loaded can't be old. */
  let loadedAt = options.immediate === false ? Infinity : 0
  provide(
    unknownKey,
    computed(() => !answered.value),
  )
  const pending = ref(false)

  /** Why the last load failed. Costs that are answered later make up for a refusal, but not for a lost reply. */
  const loadFailure = shallowRef<Failure>()
  /** Why the costs of what the form holds are missing. */
  const costsFailure = shallowRef<Failure>()

  const figuresOf = (reply: object) => (record ? (reply as Record<string, object | undefined>)[record] : reply) ?? {}
  const formState = () => JSON.stringify(previewFields())
  /** The form as it stood when its costs were last asked for. */
  const previewedState = ref(formState())
  const isUnchanged = () => previewedState.value === formState()

  const failure = computed(() => (!pending.value && isUnchanged() && costsFailure.value) || loadFailure.value)
  const offline = computed(() => (failure.value === 'lost' ? networkError : ''))
  /** The server's reason, or what stands in for one. An ended session is no objection to what the form holds. */
  const reasonOf = (failure?: Failure, standIn = '') =>
    typeof failure === 'object' && !page.sessionEnded ? failure.reason || standIn : ''
  const refusal = computed(() => reasonOf(failure.value, options.refusalText || '页面异常'))
  const loadRefusal = computed(() => reasonOf(loadFailure.value))
  const refused = (reason?: string): Failure => (page.sessionEnded ? 'login' : { reason })

  let loading: Promise<void> | undefined
  let previewing: Promise<void> | undefined

  const clearCosts = () => void (costs.value = costsFailure.value = undefined)

  const latestPreview = useLatest()
  async function fetchCosts(report: Report = 'login', keepsCosts = false) {
    const isLatest = latestPreview.begin()
    const fields = previewFields()
    previewedState.value = formState()
    pending.value = !!fields
    if (!fields) return clearCosts()

    let failure: Failure = 'lost'
    const reply = await read(options.previewRoute ?? route, fields, {
      report,
      onRefused: (reason) => (failure = refused(reason)),
    })
    if (!isLatest()) return
    pending.value = false
    // The mall may only be busy: the costs stay, and count as old.
    if (!reply && keepsCosts) return void (loadedAt = 0)
    costs.value = reply && figuresOf(reply)
    costsFailure.value = reply ? undefined : failure
    if (reply || typeof failure === 'object') loadedAt = Date.now()
    if (!reply) return
    newest.value = figuresOf(reply)
    answered.value = true
    if (loadFailure.value !== 'lost') loadFailure.value = undefined
  }
  /** Asks for the costs of what the form holds now. */
  const update = () => void (previewing = fetchCosts())

  const latestLoad = useLatest()
  let isFirstLoad = options.immediate !== false
  async function fetchAll(report: Report, isBehind = false) {
    const isLatest = latestLoad.begin()
    const keepsCosts = isBehind && !pending.value && isUnchanged()
    let failure: Failure | undefined
    const quietly: RequestOptions = {
      report,
      onRefused: (reason) => (failure = refused(reason)),
      onNetworkError: () => (failure = 'lost'),
    }
    // A later load tells nothing by itself: its toast would replace what the member is told about a move.
    const first = { ...quietly, report: 'panel' } as const
    const request = isFirstLoad ? load(route, loadFields(), first) : read(route, loadFields(), quietly)
    isFirstLoad = false
    latestPreview.cancel()
    pending.value = false
    if (!isUnchanged()) clearCosts()
    if (loadFailure.value !== 'lost') loadFailure.value = undefined

    const reply = await request
    if (!isLatest()) return
    if (reply) {
      info.value = newest.value = figuresOf(reply)
      answered.value = true
      loadedAt = Date.now()
      await loadMore?.(quietly)
      if (!isLatest()) return
    }
    loading = undefined
    loadFailure.value = isBehind && typeof failure === 'object' ? undefined : failure
    // After a refused load too: costs that are answered count in its place.
    if (failure !== 'lost' && failure !== 'login') return void (previewing = fetchCosts(report, keepsCosts))
    if (!keepsCosts) clearCosts()
    if (previewFields()) costsFailure.value = failure
  }
  /**
   * Loads the form afresh, and then its costs. Resolves to whether the figures came. `isBehind` the member's back, a
   * failure takes no figure and no button away.
   */
  async function reload(report: Report = 'silent', isBehind = false) {
    loading = fetchAll(report, isBehind)
    while (loading) await loading
    return !loadFailure.value
  }
  keepUpToDate(() => reload('silent', true))

  /** Whether the screen shows the server's answer to all that the form holds. A refused preview is an answer. */
  const isCurrent = () => !loading && !pending.value && !loadFailure.value && !offline.value && isUnchanged()

  async function idle() {
    while (loading || pending.value) await (loading ?? previewing)
  }

  /** Waits for the answer that is missing, or asks for a new one: where the figures are old, for them too. */
  async function ask(isOld: boolean) {
    const isAnswered = isCurrent()
    await idle()
    if (loadFailure.value || offline.value || (isAnswered && isOld)) void reload('login')
    // Not every field asks by itself when it changes: the mobile number of a gift doesn't.
    else if (isAnswered || !isCurrent()) update()
    await idle()
    return !loadFailure.value && !offline.value
  }

  if (options.immediate !== false) void reload()
  // Figures that failed are asked for again when the member comes back to the form, or has logged in again.
  watch([useShown(), () => page.sessionEnded], ([shown, sessionEnded]) => {
    if (shown && !sessionEnded && (loadFailure.value || costsFailure.value)) void reload()
  })

  return reactive({
    info,
    costs,
    /** The form holds something to ask about, but its costs were refused or got lost. */
    costsFailed: computed(() => !!costsFailure.value),
    newest,
    answered,
    /** What the server objects to, or what to say while its reply is lost; `error` is either. */
    refusal,
    offline,
    error: computed(() => refusal.value || offline.value),
    /** The server's reason for refusing the last load, if it gave one. Refused costs don't count here. */
    loadRefusal,
    pending,
    update,
    reload,
    isCurrent,
    loadedAt: () => (isCurrent() ? loadedAt : 0),
    ask,
  })
}
