import { useScreen } from '@/runtime/screen'
import { top, untilSeen } from '@/runtime/stack'
import type { Fields, Reply } from './client'
import type { Costs } from './costs'
import { handoverKey } from './handover'
import type { Reports, RequestOptions } from './page'
import type { SubmitGuard } from './submitGuard'
import { networkError, outcomeUnknown, toast } from './toast'

/** What is asked before value moves. */
interface Agreement {
  /** Resolves to whether the post goes out. `isRepeat`: the last one got no reply, so this one may do the same again. */
  question?: (isRepeat: boolean) => Promise<boolean>
  /** What the member reads of the costs. The post goes out only if the newest ones read the same. */
  costs?: Costs
}

export interface SubmitOptions<Result = object>
  extends Omit<RequestOptions<Result>, 'latest' | 'method' | 'isDone'>, Agreement {
  /**
   * Asks the server how things stand after a success, and after a refusal if an earlier reply got lost: that post may
   * have arrived, which then is a success. A text says why even a success doesn't count.
   */
  isDone?: (isRefused: boolean) => Promise<boolean | string>
  /** What the post is about, if not what the screen's URL names: a lost gift says nothing about another receiver. */
  about?: string
  /**
   * The form stays and takes the next submission at once. Where value moves, the success must empty or cover the form
   * before anything else runs, so that no second tap finds something to post.
   */
  repeatable?: boolean
  /** Posting it twice does no harm (a login, say), so after a lost reply the member needn't check first. */
  idempotent?: true
}

/** When each post or payment went out that has no answer yet: the phone may drop the page meanwhile. */
const unanswered = handoverKey<Record<string, number>>('UnansweredPosts')
/** After a day a lost reply no longer matters. */
export const lostPosts = () =>
  Object.entries(unanswered.value).filter(([, sentAt]) => Date.now() - Number(sentAt) < 24 * 3_600_000)

/** Notes that a post goes out, or a payment. Call what it returns once the answer is known. */
export function noteUnanswered(key: string) {
  const others = () => Object.fromEntries(lostPosts().filter(([other]) => other !== key))
  unanswered.value = { ...others(), [key]: Date.now() }
  return () => void (unanswered.value = others())
}

/** What a submission needs of its screen: see `usePage`. */
interface Requests {
  request: <Result>(
    route: string,
    fields: Fields,
    options: RequestOptions<Result>,
    defaults: Reports,
  ) => Promise<Reply<Result>['result'] | undefined>
  withSpinner: <Value>(work: Promise<Value>) => Promise<Value>
  keepMember: <Value>(work: Promise<Value>) => Promise<Value>
  confirm: (text: string) => Promise<boolean>
  /** Loads again what the screen shows, in the background. */
  reloadAll: () => void
}

/** The submissions of a screen. */
export function useSubmit(guard: SubmitGuard, { request, withSpinner, keepMember, confirm, reloadAll }: Requests) {
  const screen = useScreen()

  /** The `question` of forms that ask only after a lost reply. */
  const confirmRepeat = async (isRepeat: boolean, text = '上次提交没有收到回复，可能已经成功，确认再次提交？') =>
    !isRepeat || confirm(text)

  /**
   * Whether the member agrees to what stands there. `submit` asks by itself; where a password follows, ask before it too,
   * so that none is typed in vain.
   */
  async function agree({ question, costs }: Agreement, isRepeat = false) {
    const areSeen = costs?.note()
    if (question && !(await question(isRepeat))) return false
    return (!areSeen || !!(await withSpinner(areSeen()))) && top() === screen
  }

  /**
   * Posts once, however often the member taps, and keeps the member on the screen until the reply has come. After a
   * failure the next tap posts again; after a success none does until the screen has loaded afresh.
   */
  function submit<Result = object>(
    route: string,
    fields: Fields | (() => Fields) = {},
    options: SubmitOptions<Result> = {},
  ) {
    const { goodsid, packageid, id = '' } = screen.query
    const { isDone, costs, about = goodsid || packageid || id, idempotent } = options
    const key = screen.path + route + about // the gifts of all assets share one route
    const networkText = idempotent ? networkError : outcomeUnknown

    async function post(isRepeat: boolean) {
      const noteAnswer = noteUnanswered(key)
      let isLost = false
      let outcome: boolean | string | undefined
      const look = (isRefused: boolean) => async () => (outcome = await isDone?.(isRefused)) === true
      const onNetworkError = (status: string) => {
        isLost = true
        options.onNetworkError?.(status)
      }
      const reports = { refusal: 'toast', network: 'toast', networkText } as const
      const sent = typeof fields === 'function' ? fields() : fields
      const result = await request(route, sent, { ...options, onNetworkError, isDone: isRepeat && look(true) }, reports)
      if (!result) costs?.expire()
      if (!result && !isLost) reloadAll()
      // A refusal tells nothing about an earlier post whose reply got lost.
      if (isLost || (!result && isRepeat)) return
      if (result && !outcome) await look(false)()
      if (typeof outcome === 'string') return toast(outcome, 'error')
      // The phone may still drop the page before the member hears the answer.
      void untilSeen().then(noteAnswer)
      return result
    }

    async function agreeAndPost() {
      const isRepeat = lostPosts().some(([lost]) => lost === key)
      if (await agree(options, isRepeat)) return keepMember(withSpinner(post(isRepeat)))
    }

    if (top() !== screen) return Promise.resolve(undefined)
    return guard.run(agreeAndPost, options)
  }

  return { submit, agree, confirmRepeat }
}
