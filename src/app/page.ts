import { inject, onScopeDispose, provide, reactive } from 'vue'
import { onPull, useScreen } from '@/runtime/screen'
import { alive, top, untilSeen } from '@/runtime/stack'
import { untilTouched } from '@/runtime/untilLoaded'
import { get, post, SessionEnded, type Fields, type NetworkError, type Reply } from './client'
import type { Latest } from './latest'
import { useSubmit } from './submission'
import { createSubmitGuard, type SubmitGuard } from './submitGuard'
import { networkError, toast } from './toast'
import type { Amount } from './values'

/** What the frame around a screen shows: masks while it waits, the error panel, and prompts. */
function createPage() {
  return reactive({
    /** How many requests run under the white mask, and how many under the spinner. */
    opening: 0,
    waiting: 0,
    /** How many submissions run. Until each has its reply, the member stays to hear it. */
    submitting: 0,
    /** Whether the screen has something to show. */
    loaded: false,
    /** A member was logged in while it was open, and the last check has found nobody. */
    sessionEnded: false,
    /** It is for who isn't logged in, and never asks for a login. */
    forVisitors: false,
    /** The member has no access to the screen, or it is not known yet: nothing of it may be seen. */
    barred: false,
    err_show: false,
    err_tip: '',
    /** What the panel covers has loaded before, so the member may stay with it. */
    mayStay: false,
    /** The access prompt, and a prompt of the screen's own on top of it. */
    gate: undefined as Gate | undefined,
    ownGate: undefined as Gate | undefined,
    question: undefined as Question | undefined,
    /** What brings the screen up to date: see `keepUpToDate`. */
    loads: [] as Load[],
    /** A sale that is late to begin is still asked for again, so no lost load is worth a word yet. */
    asksAgain: false,
    /** The pull-down whose requests are going out now, and the last one whose loss the member has heard of. */
    pull: 0,
    lostPull: 0,
  })
}

/** One load of what a screen shows: see `keepUpToDate`. */
interface Load {
  reload: (request: Request) => unknown
  isStale: () => boolean
  manual: boolean
}

/** What a question is about, by its labels. `false` leaves a line out. */
export type QuestionLines = Record<string, Amount | false>

/** What the member is asked before an action, and who waits for the answer. */
interface Question {
  text: string
  lines?: QuestionLines
  /** Without a cancel button, a tap beside the question or the back button says no. */
  cancellable: boolean
  /** The word on the button that says yes, if not the usual one. */
  button?: string
  answer: (confirmed: boolean) => void
}

/** A prompt that stands before a protected action. */
export interface Gate {
  text: string
  button: string
  link: string
  /** It has a cancel button, which closes it and calls `onCancel`. */
  cancellable?: boolean
  onCancel?: () => void
  /** It comes with a reply, when a sheet may be open, and darkens that as well. */
  overSheets?: boolean
}

export const loginGate = { text: '您当前还未登录,去登录？', button: '去登录', link: 'user/login' }

export type Page = ReturnType<typeof createPage>
type Context = { page: Page; guard: SubmitGuard; noteRefusal: () => void }
const key = Symbol('page')

/** `noteRefusal` runs whenever the server has refused a request of the screen. */
export function providePage(noteRefusal: () => void) {
  const page = createPage()
  provide<Context>(key, { page, guard: createSubmitGuard(), noteRefusal })
  return page
}

/** The frame of the screen that a component stands in. */
export const usePageState = () => inject<Context>(key)!.page

/**
 * Opens the error panel, whose button leaves the screen. After a lost load a second button begins it anew; where
 * something stands, the second one only closes the panel.
 */
export function showErrorPanel(page: Page, message?: string, mayStay = false) {
  // A panel that opened without a way to stay never gains one: nothing stands beneath it.
  page.mayStay = mayStay && (page.mayStay || !page.err_show)
  page.err_tip = message || '页面异常'
  page.err_show = true
}

/**
 * Runs after the member has pulled the screen down. Where what `reload` asks for at once gets no reply, the member hears
 * it, once for all of it.
 */
export function onPullDown(reload: () => void) {
  const page = usePageState()
  onPull((pull) => {
    page.pull = pull
    reload()
    page.pull = 0
  })
}

/**
 * How the member hears of a failure: by the error panel, by a toast, or not at all. Once the session has ended, a toast
 * gives way to the login's prompt, and "login" means that prompt alone.
 */
type Report = 'panel' | 'toast' | 'login' | 'silent'

export interface Reports {
  refusal: Report
  network: Report
  networkText?: string
}

/** The callbacks only add to what a request does by itself; `report` alone changes what the member is told. */
export interface RequestOptions<Result = object> {
  method?: 'GET'
  /** One way for both kinds of failure, or one for each. */
  report?: Report | { refusal?: Report; network?: Report }
  /** A reply that a newer request has overtaken is dropped, and so is its failure. */
  latest?: Latest
  onRefused?: (message: string | undefined, reply: Reply<Result>) => void
  /** No usable reply came, so nobody knows whether the server has acted. `status` follows a text that tells of it. */
  onNetworkError?: (status: string) => void
  /** Asks again for a reply that got lost in silence, as the member next lifts a finger, if it is still missing. */
  repeat?: () => void
  /** Whether what the server refuses is done already, which then is a success. */
  isDone?: false | (() => Promise<boolean>)
  /** Statuses besides 1 that are no refusals on this route. */
  onStatus?: Record<number, (result: Reply<Result>['result']) => void>
  /** The route answers with a state in place of a success: any status from 0 up is handed over as `result.status`. */
  statusIsData?: true
}

/** `load`, `send` or `read`. */
export type Request = <Result = object>(
  route: string,
  fields?: Fields,
  options?: RequestOptions<Result>,
) => Promise<Reply<Result>['result'] | undefined>

/**
 * Phones cut off what they put to sleep. That is asked for again, once, when the member is back, if it `isNeeded` still:
 * the return may have sent a newer request.
 */
async function askAwake<Answer>(ask: () => Promise<Answer | NetworkError>, isNeeded: () => boolean) {
  let wasAway = document.hidden
  const noteAbsence = () => (wasAway = true)
  document.addEventListener('visibilitychange', noteAbsence)
  const answer = await ask()
  document.removeEventListener('visibilitychange', noteAbsence)
  if (!wasAway || !(answer instanceof Error) || answer instanceof SessionEnded) return answer
  await untilSeen()
  return isNeeded() ? ask() : answer
}

/**
 * The requests of a screen. Each resolves to the result, or to nothing after a refusal or a network error: the masks
 * are down by then, and only what a sleeping phone has cut off is sent again by itself: see `askAwake`.
 *
 * |          | mask                     | refusal             | network error       |
 * | -------- | ------------------------ | ------------------- | ------------------- |
 * | `load`   | white, later the spinner | panel, later toast  | panel, later silent |
 * | `send`   | spinner                  | toast               | toast               |
 * | `submit` | spinner                  | toast               | toast: check first  |
 * | `read`   | none                     | silent              | silent              |
 */
export function usePage() {
  const { page, guard, noteRefusal } = inject<Context>(key)!
  const screen = useScreen()
  const fail = (message?: string, mayStay = false) => showErrorPanel(page, message, mayStay)

  async function request<Result>(
    route: string,
    fields: Fields | undefined,
    {
      method,
      report,
      latest,
      onRefused,
      onNetworkError,
      repeat,
      isDone,
      onStatus,
      statusIsData,
    }: RequestOptions<Result>,
    defaults: Reports,
  ) {
    const reports = { ...defaults, ...(typeof report === 'string' ? { refusal: report, network: report } : report) }
    const isLatest = latest?.begin()
    const { pull } = page
    const ask = () =>
      (method ? get<Result>(route, fields) : post<Result>(route, fields, { statusIsData })).catch(
        (error: NetworkError) => error,
      )
    // A first load, also one that reports its own loss. Nothing else goes out twice: it may send an SMS, or change a cart.
    const opensScreen = defaults.network === 'panel' || reports.network === 'panel'
    const isNeeded = () => alive.value.includes(screen) && isLatest?.() !== false
    const reply = await (opensScreen ? askAwake(ask, isNeeded) : ask())
    if (isLatest?.() === false) return
    if (repeat && reply instanceof Error) void untilTouched().then(() => isNeeded() && repeat())
    // A screen that stays can load it again; one that has been closed or renewed has nothing more to say.
    if (reply instanceof SessionEnded) return void (alive.value.includes(screen) && onNetworkError?.(''))
    if (reply instanceof Error) {
      const { status = '' } = reply
      if (!pull || reports.network === 'panel')
        reportFailure(reports.network, (reports.networkText ?? networkError) + status)
      else if (pull !== page.lostPull) {
        page.lostPull = pull
        reportFailure('toast', networkError + status)
      }
      onNetworkError?.(status)
    } else if (statusIsData && reply.status >= 0) return { ...reply.result, status: reply.status }
    else if (reply.status === 1) return reply.result
    else if (isDone && (await isDone())) return {} as Reply<Result>['result']
    else if (onStatus?.[reply.status]) onStatus[reply.status]!(reply.result)
    else {
      const isTold = reports.refusal === 'toast' || reports.refusal === 'login'
      if (isTold && page.sessionEnded && !page.forVisitors && top() === screen)
        page.gate ??= { ...loginGate, cancellable: true, overSheets: true }
      else reportFailure(reports.refusal, reply.result.message)
      noteRefusal()
      onRefused?.(reply.result.message, reply)
    }
  }

  function reportFailure(report: Report, message?: string) {
    if (report === 'panel') fail(message, page.loaded)
    else if (report === 'toast' && !screen.replaced) toast(message || '页面异常', 'error')
  }

  async function withMask<Value>(mask: 'opening' | 'waiting' | 'submitting', work: Promise<Value>) {
    page[mask]++
    return work.finally(() => page[mask]--)
  }
  /** Covers the screen with the spinner until the work is done. */
  const withSpinner = <Value>(work: Promise<Value>) => withMask('waiting', work)
  /** Keeps the member on the screen until the work is done, to hear what comes of it. */
  const keepMember = <Value>(work: Promise<Value>) => withMask('submitting', work)

  /** Loads what the screen shows. Data that was requested after a successful `submit` allows the next one. */
  async function load<Result = object>(route: string, fields?: Fields, options: RequestOptions<Result> = {}) {
    const onLoaded = guard.trackLoad()
    const result = await (page.loaded
      ? // No toast for a network error here: it would replace a success toast.
        withSpinner(request(route, fields, options, { refusal: 'toast', network: 'silent' }))
      : withMask('opening', request(route, fields, options, { refusal: 'panel', network: 'panel' })))
    if (result) {
      page.loaded = true
      onLoaded()
    }
    return result
  }

  /** Asks or changes something on an open screen. */
  const send = <Result = object>(route: string, fields?: Fields, options: RequestOptions<Result> = {}) =>
    withSpinner(request(route, fields, options, { refusal: 'toast', network: 'toast' }))

  /** Asks in the background, while the screen stays in use. */
  const read = <Result = object>(route: string, fields?: Fields, options: RequestOptions<Result> = {}) =>
    request(route, fields, options, { refusal: 'silent', network: 'silent' })

  /**
   * Each load of what the screen shows joins once. `reload` runs in the background after a refused `submit`, which may
   * tell that something has changed elsewhere, and where it `isStale`, as the member taps the notice that says so. It
   * asks by the request that it gets: then no failure closes the screen. A `manual` one waits for the tap.
   */
  function keepUpToDate(reload: Load['reload'], isStale = () => false, { manual = false } = {}) {
    page.loads.push({ reload, isStale, manual })
    onScopeDispose(() => (page.loads = page.loads.filter((other) => other.reload !== reload)))
  }
  function reloadAll() {
    const quietly: Request = (route, fields, options) => read(route, fields, { ...options, report: 'silent' })
    for (const { reload, manual } of page.loads) if (!manual) void reload(quietly)
  }
  function reloadStale() {
    page.loaded = true // there is something to see: no white mask covers it
    const aloud: Request = (route, fields, options) => load(route, fields, { ...options, report: 'toast' })
    for (const { reload, isStale } of page.loads) if (isStale()) void reload(aloud)
  }

  /** Asks the member whether to go on; `lines` tell what it is about, with its amounts. */
  const confirm = (
    text: string,
    lines?: QuestionLines,
    { cancellable = true, button }: Partial<Pick<Question, 'cancellable' | 'button'>> = {},
  ) => new Promise<boolean>((answer) => (page.question = { text, lines, cancellable, button, answer }))

  return {
    load,
    send,
    read,
    confirm,
    fail,
    withSpinner,
    keepMember,
    keepUpToDate,
    reloadStale,
    ...useSubmit(guard, { request, withSpinner, keepMember, confirm, reloadAll }),
    /** For data that is not fetched by `load`, such as a paged list: see `createSubmitGuard`. */
    trackLoad: guard.trackLoad,
    /** Whether `submit` would ignore a tap now. */
    submit_flag: guard.locked,
  }
}
