import { computed, provide, reactive, shallowRef, watch } from 'vue'
import type { Fields } from '@/app/client'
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
  /**
   * The fields of a preview, as the form stands; `false` while it holds nothing to ask about. Each control that changes
   * what the move costs must call `update`: else the old costs stay.
   */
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

/** Why no figures have come: no usable reply, an ended session, or a refusal, perhaps with a reason. */
type Failure = 'lost' | 'login' | { reason?: string }

/** What the server has last said to what the form held: its costs, or why there are none. */
interface Answer<Costs> {
  asked?: Fields | false
  costs?: Costs
  failure?: Failure
  /** Why no newer costs have come, where the same was asked again. */
  stale?: Failure
  /** When it came; 0 while the form itself is missing. */
  at: number
}

/** Where the member has typed or tapped for the figures, an ended session leads to the login. */
type Report = 'login' | 'silent'

/**
 * The figures of a form that moves value. One route tells what the member has (`info`) and, asked again with what the
 * form holds, what the move takes and gives (`costs`). An answer stands as long as the form holds the same, whatever
 * loads behind it.
 */
export function usePreview<Info extends object, Costs extends object = Info>(
  route: string,
  { record, loadFields = () => ({}), previewFields = () => false, loadMore, ...options }: PreviewOptions = {},
) {
  type Figures<Record> = Partial<Sparse<Record>>
  const { load, read, keepUpToDate } = usePage()
  const page = usePageState()

  const none = {}
  const info = shallowRef<Figures<Info>>(none)
  /** The newest successful reply of either kind, for limits and notes that every reply repeats. */
  const newest = shallowRef<Figures<Info & Costs>>(none)
  /** No request has brought a reply yet. */
  const unknown = computed(() => newest.value === none)
  provide(unknownKey, unknown)

  const noAnswer = { at: 0 }
  const answer = shallowRef<Answer<Figures<Costs>>>(noAnswer)
  const form = computed(() => JSON.stringify(loadFields()))
  /** What the form was last loaded with, and why it could not load. Another kind or wallet has costs of its own. */
  const loaded = shallowRef<{ form?: string; failure?: Failure }>({})
  /** Why the form is missing or old. Costs that come later don't make up for it: only the whole form does. */
  const failure = computed(() => (loaded.value.form === form.value ? loaded.value.failure : undefined))

  const fields = computed(previewFields)
  const isAbout = (asked = fields.value) => JSON.stringify(answer.value.asked) === JSON.stringify(asked)
  /** Whether the server has answered to all that the form holds. A refusal is an answer. */
  const isCurrent = () => isAbout() && answer.value.at > 0 && typeof answer.value.failure !== 'string'

  /** Why what stands there is old. */
  const outdated = computed(() => (isAbout() && answer.value.stale) || failure.value)

  /** What is on its way: the newest request for the form, and for its costs. The reply to an older one is dropped. */
  const loading = shallowRef<Promise<void>>()
  const previewing = shallowRef<Promise<void>>()
  function begin(kind: typeof loading, fetch: (isNewest: () => boolean) => Promise<void>) {
    const request: Promise<void> = fetch(() => kind.value === request)
    kind.value = request
    void request.then(() => kind.value === request && (kind.value = undefined))
  }
  const isBusy = () => !!(loading.value || previewing.value)
  async function idle() {
    while (isBusy()) await (loading.value ?? previewing.value)
  }

  /** The costs of an older amount stay until the new ones come. Those of another wallet go at once. */
  const costs = computed(() => {
    const { asked, costs } = answer.value
    return asked && fields.value && asked.walletid === fields.value.walletid ? costs : undefined
  })
  const pending = computed(() => !!fields.value && !isCurrent() && isBusy())
  /** Why there are no figures for what the form holds. */
  const missing = computed(() => (isAbout() && answer.value.failure) || (answer.value.at ? undefined : failure.value))
  const costsFailed = computed(() => !!fields.value && !!missing.value)

  const refused = (reason?: string): Failure => (page.sessionEnded ? 'login' : { reason })
  /** The server's reason, or what stands in for one. An ended session is no objection to what the form holds. */
  const reasonOf = (failure?: Failure, standIn = options.refusalText || '页面异常') =>
    typeof failure === 'object' && !page.sessionEnded ? failure.reason || standIn : ''
  const offlineText = (failure?: Failure) => (failure === 'lost' ? networkError : '')

  const figuresOf = (reply: object) => (record ? (reply as Record<string, object | undefined>)[record] : reply) ?? {}

  async function fetchCosts(isNewest: () => boolean, report: Report) {
    const asked = fields.value
    const { at } = answer.value // typing makes no figure young
    if (!asked) return void (answer.value = { asked, at })

    let failed: Failure = 'lost'
    const reply = await read(options.previewRoute ?? route, asked, {
      report,
      onRefused: (reason) => (failed = refused(reason)),
    })
    if (!isNewest()) return
    if (reply) answer.value = { asked, costs: (newest.value = figuresOf(reply)), at: Date.now() }
    else if (isAbout(asked) && answer.value.costs) answer.value = { ...answer.value, stale: failed }
    else answer.value = { asked, failure: failed, at: at && Date.now() }
  }
  /** Asks for the costs of what the form holds now. Those of a form that has yet to come follow it. */
  function update() {
    if (answer.value.at || !loading.value) begin(previewing, (isNewest) => fetchCosts(isNewest, 'login'))
  }

  async function fetchForm(isNewest: () => boolean, report: Report) {
    const isFirst = !loaded.value.form && options.immediate !== false
    if (loaded.value.form !== form.value) {
      loaded.value = { form: form.value }
      answer.value = noAnswer
      previewing.value = undefined
    }

    let failed: Failure | undefined
    const quietly: RequestOptions = {
      report,
      onRefused: (reason) => (failed = refused(reason)),
      onNetworkError: () => (failed = 'lost'),
    }
    // A later load tells nothing by itself: its toast would replace what the member is told about a move.
    const first = { ...quietly, report: 'panel' } as const
    const reply = await (isFirst ? load(route, loadFields(), first) : read(route, loadFields(), quietly))
    if (!isNewest()) return
    if (reply) {
      info.value = newest.value = figuresOf(reply)
      await loadMore?.(quietly)
      if (!isNewest()) return
    }
    loaded.value = { ...loaded.value, failure: failed }
    if (failed) return void (isCurrent() || (answer.value = noAnswer))
    answer.value = { ...answer.value, at: Date.now() }
    begin(previewing, (isNewest) => fetchCosts(isNewest, report))
  }
  /** Loads the form afresh, and then its costs. Resolves to whether the form has come. */
  async function reload(report: Report = 'silent') {
    begin(loading, (isNewest) => fetchForm(isNewest, report))
    while (loading.value) await loading.value
    return !failure.value
  }
  keepUpToDate(() => reload())

  /**
   * Waits for what is on its way, and asks for what is missing or, where all is there but old, for all anew. Resolves to
   * whether the server has answered.
   */
  async function ask(isOld: () => boolean) {
    await idle()
    if (outdated.value || !isCurrent() || isOld()) {
      if (outdated.value || (isCurrent() && !answer.value.failure)) void reload('login')
      // Not every field asks by itself when it changes: the mobile number of a gift doesn't.
      else update()
      await idle()
    }
    return !outdated.value && isCurrent()
  }

  if (options.immediate !== false) void reload()
  // Figures that failed are asked for again when the member comes back to the form, or has logged in again.
  watch([useShown(), () => page.sessionEnded], ([shown, sessionEnded]) => {
    if (shown && !sessionEnded && (outdated.value || answer.value.failure)) void reload()
  })

  return reactive({
    info,
    costs,
    /** The form holds something to ask about, but its costs were refused or got lost. */
    costsFailed,
    newest,
    unknown,
    /** What the server objects to, or what to say while its reply is lost, where there are no figures. */
    refusal: computed(() => reasonOf(missing.value)),
    offline: computed(() => offlineText(missing.value)),
    /** Either of these, or why the figures that stand there are old. */
    error: computed(() => reasonOf(missing.value ?? outdated.value) || offlineText(missing.value ?? outdated.value)),
    /** The server's reason for refusing to load the form, if it gave one. Refused costs don't count here. */
    loadRefusal: computed(() => (answer.value.at ? '' : reasonOf(failure.value, ''))),
    pending,
    update,
    reload,
    isCurrent,
    /** What is on its way may bring other figures, so a tap waits for it. */
    loadedAt: () => (isCurrent() && !outdated.value && !isBusy() ? answer.value.at : 0),
    ask,
  })
}
