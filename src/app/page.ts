import { computed, inject, provide, reactive, ref, watch } from 'vue'
import { onShow, useShown } from '@/runtime/screen'
import { get, Outdated, post, type Fields } from './client'
import { toast, unheard } from './toast'
import type { Amount } from './values'

/** What the frame around a screen shows: masks while it waits, the panel when it can't open, and what it asks. */
function newPage() {
  return reactive({
    /** Requests under the white mask and under the spinner. */
    opening: 0,
    waiting: 0,
    /** Whether the screen has something to show. */
    loaded: false,
    /** The member has no access to the screen, or it is not known yet: nothing of it may be seen. */
    barred: false,
    err_show: false,
    err_tip: '',
    submit_flag: false,
    /** Counts what has been submitted, so that only what was loaded afterwards frees the next tap. */
    submits: 0,
    gate: undefined as Gate | undefined,
    question: undefined as Question | undefined,
  })
}

/** What the member is asked before an action, and who waits for the answer. */
interface Question {
  text: string
  lines?: Record<string, Amount>
  answer: (goOn: boolean) => void
}

/** A prompt that stands before a protected action. */
interface Gate {
  text: string
  button: string
  link: string
}

export type Page = ReturnType<typeof newPage>
const key = Symbol('page')

export function providePage() {
  const page = newPage()
  provide(key, page)
  return page
}

/** The frame of the screen that a component stands in. */
export const usePageState = () => inject<Page>(key)!

/** Counts what has gone through on any screen, also on one that the member has left meanwhile. */
const submissions = ref(0)

/** Runs each time the member comes to see the screen, and also when a form that was left early goes through only then. */
export function onNews(run: () => void) {
  const page = usePageState()
  const shown = useShown()
  onShow(run)
  watch(
    () => submissions.value - page.submits,
    () => shown.value && run(),
  )
}

/**
 * The requests of a screen. They give the result, or nothing where the server refused or wasn't heard: the member has
 * then been told, the masks are down, and nothing is sent again by itself.
 */
export function usePage() {
  const page = usePageState()

  /**
   * Loads what the screen shows. Until that has come once, a white mask hides the screen and a failure closes it. Later a
   * refusal is told in passing, unless the screen can't go on with what it shows. A quiet screen stands without it.
   */
  async function load<Result = object>(
    route: string,
    fields?: Fields,
    { quiet, ...otherwise }: Pick<Otherwise, 'refused' | 'lost' | 'quiet'> = {},
  ) {
    const { submits, loaded } = page
    const mask = loaded ? 'waiting' : 'opening'
    const refused = (message?: string) => (loaded ? toast(message, 'error') : fail(message))
    // What the member was told last stays in sight: it may be that something has gone through.
    const lost = () => loaded || fail(unheard)
    page[mask]++
    const result = await ask<Result>(route, fields, quiet ? {} : { refused, lost, ...otherwise })
    page[mask]--
    if (result) {
      page.loaded = true
      if (submits === page.submits) page.submit_flag = false
    }
    return result
  }

  /** Asks or changes something on an open screen, under the spinner. */
  async function send<Result = object>(route: string, fields?: Fields, otherwise: Otherwise = {}) {
    page.waiting++
    const result = await ask<Result>(route, fields, {
      lost: () => void (otherwise.quiet || toast(unheard, 'error')),
      ...otherwise,
      refused(message) {
        if (!otherwise.quiet) toast(message, 'error')
        otherwise.refused?.(message)
      },
    })
    page.waiting--
    return result
  }

  /** Asks while the screen stays in use. The member needn't hear of a failure. */
  const read = <Result = object>(route: string, fields?: Fields, otherwise: Otherwise = {}) =>
    ask<Result>(route, fields, otherwise)

  /**
   * Posts what moves value once, however often the member taps. The guard falls when the server refuses or is not
   * heard; after a success it stays until the screen has left or has loaded afresh.
   */
  async function submit<Result = object>(route: string, fields?: Fields, otherwise?: Otherwise) {
    if (page.submit_flag) return
    page.submit_flag = true
    const result = await send<Result>(route, fields, otherwise)
    const settled = result && (await (otherwise?.settle?.() ?? true))
    if (settled) {
      page.submits++
      submissions.value++
    } else if (result) toast(unheard, 'error')
    if (!settled || otherwise?.again) page.submit_flag = false
    return settled ? result : undefined
  }

  /** Asks the member whether to go on; `lines` tell what it is about, with its amounts. */
  const confirm = (text: string, lines?: Record<string, Amount>) =>
    new Promise<boolean>((answer) => (page.question = { text, lines, answer }))

  /** Opens the panel whose one button leaves the screen. */
  function fail(message?: string) {
    page.err_tip = message || '页面异常'
    page.err_show = true
  }

  return { load, send, read, submit, confirm, fail, submit_flag: computed(() => page.submit_flag) }
}

/** What else a screen does when a request has not gone through. The member has been told by then. */
interface Otherwise {
  refused?: (message?: string) => void
  /** No usable reply came: nobody knows whether the server has done it. The screen finds its own words for that. */
  lost?: () => void
  /** The member needn't hear of a refusal. */
  quiet?: true
  /** The route is asked with its fields in the address. */
  get?: true
  /** What a submission has yet to do before the member hears of it. Where that fails, the next tap tries again. */
  settle?: () => Promise<boolean>
  /** The form stays, ready for the next submission. */
  again?: true
  /** Statuses that this route answers with besides 1 and that are no refusals. */
  answers?: Record<number, () => void>
}

async function ask<Result>(route: string, fields: Fields | undefined, { refused, lost, answers, ...how }: Otherwise) {
  try {
    const { status, result } = await (how.get ? get : post)<Result>(route, fields)
    if (status === 1) return result
    if (answers?.[status]) answers[status]()
    else refused?.(result.message)
  } catch (fault) {
    if (!(fault instanceof Outdated)) lost?.()
  }
}
