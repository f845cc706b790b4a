import { reactive, ref, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage, type RequestOptions } from '@/app/page'
import { networkError } from '@/app/toast'
import type { Sparse } from '@/app/values'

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
  /** A refused first load opens no error panel; its message is in `refusal`. */
  silent?: true
  /** What a refused preview says where the server gives no reason. */
  refusalText?: string
  /** A refused preview opens the error panel. */
  failOnRefusal?: true
  /** `false`: nothing is loaded when the form opens. */
  immediate?: false
}

export type Preview<Info extends object, Costs extends object = Info> = ReturnType<typeof usePreview<Info, Costs>>

/**
 * The figures of a form that moves value. One route tells what the member has (`info`) and, asked again with what the
 * form holds, what the move takes and gives (`costs`). A reply to older input is dropped.
 */
export function usePreview<Info extends object, Costs extends object = Info>(
  route: string,
  { record, loadFields = () => ({}), previewFields = () => false, loadMore, ...options }: PreviewOptions = {},
) {
  type Figures<Record> = Partial<Sparse<Record>>
  const { load, read, fail, trackLoad } = usePage()

  const info = shallowRef<Figures<Info>>({})
  const costs = shallowRef<Figures<Costs>>()
  /** The form holds something to ask about, but its costs were refused or got lost. */
  const costsFailed = ref(false)
  /** The newest successful reply of either kind, for limits and notes that every reply repeats. */
  const newest = shallowRef<Figures<Info & Costs>>({})
  /** The server's message while the last load or preview stands refused, and what to say while its reply is lost. */
  const refusal = ref('')
  const offline = ref('')
  /** The same for the load alone. Costs that are answered later clear it, but a refused preview doesn't set it. */
  const loadRefusal = ref('')
  /** Whether `newest` holds a reply yet. */
  const answered = ref(false)
  const pending = ref(false)

  const figuresOf = (reply: object) => (record ? (reply as Record<string, object | undefined>)[record] : reply) ?? {}
  const formState = () => JSON.stringify(previewFields())

  /** Why the last load failed. Costs that are answered later make up for a refusal, but not for a lost reply. */
  let loadError: string | undefined
  /** The form as it stood when its costs were last asked for. */
  let previewedState = formState()
  let loading: Promise<void> | undefined
  let previewing: Promise<void> | undefined

  function clearAnswer() {
    costs.value = undefined
    costsFailed.value = false
    refusal.value = offline.value = ''
  }

  const latestPreview = useLatest()
  async function fetchCosts() {
    const isLatest = latestPreview.begin()
    const fields = previewFields()
    previewedState = formState()
    refusal.value = offline.value = ''
    pending.value = !!fields
    if (!fields) return clearAnswer()

    const reply = await read(options.previewRoute ?? route, fields, {
      onRefused(message = options.refusalText ?? '') {
        if (!isLatest()) return
        refusal.value = message
        if (options.failOnRefusal) fail(message)
      },
      onNetworkError: () => isLatest() && (offline.value = networkError),
    })
    if (!isLatest()) return
    pending.value = false
    costs.value = reply && figuresOf(reply)
    costsFailed.value = !reply
    if (!reply) return
    newest.value = figuresOf(reply)
    answered.value = true
    loadRefusal.value = ''
    if (loadError !== networkError) loadError = undefined
  }
  /** Asks for the costs of what the form holds now. */
  const update = () => void (previewing = fetchCosts())

  const latestLoad = useLatest()
  let isFirstLoad = options.immediate !== false
  async function fetchAll() {
    const isLatest = latestLoad.begin()
    let error: string | undefined
    let message: string | undefined
    const quietly: RequestOptions = {
      report: 'silent',
      onRefused: (text) => (error = (message = text) || '页面异常'),
      onNetworkError: () => (error = networkError),
    }
    // A later load tells nothing by itself: its toast would replace what the member is told about a move.
    const report = { refusal: options.silent ? 'silent' : 'panel', network: 'panel' } as const
    const request = isFirstLoad ? load(route, loadFields(), { ...quietly, report }) : read(route, loadFields(), quietly)
    isFirstLoad = false
    latestPreview.cancel()
    pending.value = false
    if (previewedState !== formState()) clearAnswer()

    const onLoaded = trackLoad()
    const reply = await request
    if (!isLatest()) return
    if (reply) {
      info.value = newest.value = figuresOf(reply)
      answered.value = true
      onLoaded()
      await loadMore?.(quietly)
      if (!isLatest()) return
    }
    loading = undefined
    loadError = error
    loadRefusal.value = message ?? ''
    const isLost = error === networkError
    // After a refused load too: costs that are answered count in its place.
    if (!error || (!isLost && previewFields())) return update()
    clearAnswer()
    costsFailed.value = !!previewFields()
    if (isLost) offline.value = error
    else refusal.value = error
  }
  /** Loads the form afresh, and then its costs. Resolves to what went wrong, if anything. */
  async function reload() {
    await (loading = fetchAll())
    return loadError
  }

  /** Whether the screen shows the server's answer to all that the form holds. A refused preview is an answer. */
  const isCurrent = () => !loading && !loadError && !pending.value && !offline.value && previewedState === formState()

  async function idle() {
    while (loading || pending.value) await (loading ?? previewing)
  }

  /** Waits for the answer that is missing, or asks for a new one. Resolves to what went wrong, if anything. */
  async function ask() {
    const isAnswered = isCurrent()
    await idle()
    if (loadError || offline.value) void reload()
    // Not every field asks by itself when it changes: the mobile number of a gift doesn't.
    else if (isAnswered || !isCurrent()) update()
    await idle()
    return loadError ?? (offline.value || undefined)
  }

  if (options.immediate !== false) void reload()

  return reactive({
    info,
    costs,
    costsFailed,
    newest,
    answered,
    refusal,
    offline,
    loadRefusal,
    pending,
    update,
    reload,
    isCurrent,
    ask,
  })
}
