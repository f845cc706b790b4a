import { useScreen } from '@/runtime/screen'
import { top, untilSeen } from '@/runtime/stack'
import type { Fields, Reply } from './client'
import { encode } from './encode'
import { handoverKey } from './handover'
import type { Reports, RequestOptions } from './page'
import type { SubmitGuard } from './submitGuard'
import { networkError, outcomeUnknown, toast } from './toast'

export interface SubmitOptions<Result = object, Before = unknown> extends Omit<
  RequestOptions<Result>,
  'latest' | 'method'
> {
  /**
   * A last step that must succeed before the submission counts. Where it gets no reply (false), the next tap repeats it
   * alone, as long as the fields are the same. A text says why the submission has failed after all.
   */
  finish?: () => Promise<boolean | string>
  /** Notes what the screen knows as the post goes out, for `hasArrived` to compare with. */
  before?: () => Before
  /**
   * After a lost reply the server may have acted. This asks it whether what was `sent` has arrived, which then is a
   * success: only what was not there `before`, and holds what was sent. Where it gets no reply either, it rejects or
   * resolves to nothing; no tap posts again until it has got one.
   */
  hasArrived?: (sent: Fields, before: Before) => Promise<boolean | undefined>
  /** Asks the member before each post, and resolves to whether it goes out. */
  question?: () => Promise<boolean>
  /**
   * What the member is asked instead, before the next post after a lost reply, unless it is known that the last one
   * never arrived; or a function that asks.
   */
  repeatQuestion?: string | (() => Promise<boolean>)
  /** What the post is about, such as a voucher's code: a lost post says nothing about others. Unset, all count as one. */
  about?: string
  /**
   * The form stays and takes the next submission at once. Where value moves, the success must empty or cover the form
   * before anything else runs, so that no second tap finds something to post.
   */
  repeatable?: boolean
  /** Posting it twice does no harm (a login, say), so after a lost reply the member needn't check first. */
  idempotent?: true
}

/** The `repeatQuestion` of forms that have no words of their own for it. */
export const lostReplyQuestion = '上次提交没有收到回复，可能已经成功，确认再次提交？'

/** How long the member waits for a look at what became of a lost post: after a time-out a minute is over already. */
const lookMs = 10_000

/** A post, until it is known what became of it. With a `result` it has arrived, but still lacks its `finish`. */
interface LastPost {
  sent: Fields
  hasArrived?: () => Promise<boolean | undefined>
  result?: object
}

/**
 * Whether a post has arrived whose reply got lost, or nothing where that can't be told. It is looked for again even if it
 * hasn't: the server may still be at work on it.
 */
async function lookFor(lost: LastPost) {
  const arrived = await lost.hasArrived?.().catch(() => undefined)
  if (arrived) lost.result = {}
  return arrived
}

/** The keys of posts without an answer that may not be repeated unasked: the phone may drop the page before it comes. */
const unanswered = handoverKey<string[]>('UnansweredPosts')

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
}

/** The submissions of a screen, with its memory of posts whose reply got lost. */
export function useSubmit(guard: SubmitGuard, { request, withSpinner, keepMember, confirm }: Requests) {
  const screen = useScreen()

  /** By their keys: the screen, the route and what the post is about. */
  const lastPosts = new Map<string, LastPost>()

  /**
   * Posts once, however often the member taps, and keeps the member on the screen until the reply has come. After a
   * failure the next tap posts again; after a success none does until the screen has loaded afresh.
   */
  function submit<Result = object, Before = unknown>(
    route: string,
    fields: Fields | (() => Fields) = {},
    options: SubmitOptions<Result, Before> = {},
  ) {
    const { finish, before, hasArrived, question, repeatQuestion, about = '', idempotent } = options
    const key = screen.path + route + about // the gifts of all assets share one route
    const networkText = idempotent ? networkError : outcomeUnknown
    /** What loads before a post may come after the member has left: then nothing goes out. */
    const hasLeft = () => top() !== screen
    const otherUnanswered = () => [...unanswered.value].filter((other) => other !== key)

    /**
     * It is known what became of the last post. This page forgets it at once; the phone's storage, which outlasts the
     * page, only when the member is back to hear the answer.
     */
    async function settle() {
      lastPosts.delete(key)
      await untilSeen()
      if (unanswered.value.includes(key)) unanswered.value = otherUnanswered()
    }

    async function post(sent: Fields) {
      const known = before?.() as Before
      const current: LastPost = { sent, hasArrived: hasArrived && (() => hasArrived(sent, known)) }
      /** What the member reads of a lost reply. */
      let lost = ''
      const onNetworkError = (status: string) => {
        lost = networkText + status
        options.onNetworkError?.(status)
      }
      const reports = { refusal: 'toast', network: hasArrived ? 'silent' : 'toast', networkText } as const
      if (repeatQuestion) unanswered.value = [...otherUnanswered(), key]
      current.result = await request(route, sent, { ...options, onNetworkError }, reports)
      if (lost || current.result) lastPosts.set(key, current)
      // A refusal tells nothing about an earlier post whose reply got lost.
      else if (!lastPosts.has(key)) void settle()
      if (lost && hasArrived) {
        const giveUp = new Promise((resolve) => setTimeout(resolve, lookMs))
        if (!(await Promise.race([lookFor(current), giveUp]))) void toast(lost, 'error')
      }
      return current.result
    }

    /** Posts, unless the last post was the same and has arrived, or may have arrived and the member says no. */
    async function postUnlessArrived() {
      const readFields = () => (typeof fields === 'function' ? fields() : fields)
      if (unanswered.value.includes(key) && !lastPosts.has(key)) lastPosts.set(key, { sent: {} })
      const last = lastPosts.get(key)
      // Compared before the look, which may tell the form the id of what has arrived.
      const isSame = !!last && `${encode(last.sent)}` === `${encode(readFields())}`
      const arrived = last ? !!last.result || (await keepMember(withSpinner(lookFor(last)))) : false
      if (last?.hasArrived && arrived === undefined) return void toast(networkError, 'error')

      if (isSame && last.result) return last.result
      const sent = readFields()
      const ask = (arrived !== false && repeatQuestion) || question
      if (ask && !(await (typeof ask === 'string' ? confirm(ask) : ask()))) return
      if (hasLeft()) return
      if (arrived !== undefined) lastPosts.delete(key)
      return keepMember(withSpinner(post(sent)))
    }

    async function postAndFinish() {
      const result = await postUnlessArrived()
      if (!result) return
      const finished = !finish || (await keepMember(finish()))
      if (finished !== false) void settle()
      if (finished === true) return result as Reply<Result>['result']
      void toast(finished || networkError, 'error')
    }

    if (hasLeft()) return Promise.resolve(undefined)
    return guard.run(postAndFinish, options)
  }

  return {
    submit,
    /** Whether nobody knows what became of a post. */
    isUnsettled: () => [...lastPosts.values()].some(({ result }) => !result),
  }
}
