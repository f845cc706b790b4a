import { AsyncLocalStorage } from 'node:async_hooks'

/** A session's own time, which tests move forward. All times are in milliseconds. */
export interface Clock {
  startedAt: number
  /** How far it is ahead of the real time. */
  offset: number
  timers: { due: number; callback: () => void }[]
}

export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

export const newClock = (): Clock => ({ startedAt: Date.now(), offset: 0, timers: [] })

const storage = new AsyncLocalStorage<Clock>()
const realClock = newClock()
const currentClock = () => storage.getStore() ?? realClock

/** Runs a request on a session's clock, after the timers that have come due. */
export function withClock<Result>(clock: Clock, run: () => Result) {
  return storage.run(clock, () => {
    runDueTimers(clock)
    return run()
  })
}

/** Each timer sees the time at which it was due, so a chain of them catches up after one jump of the clock. */
function runDueTimers(clock: Clock) {
  const { offset, timers } = clock
  const until = nowMs()
  try {
    while (timers[0] && timers[0].due <= until) {
      const { due, callback } = timers.shift()!
      clock.offset = due - Date.now()
      callback()
    }
  } finally {
    clock.offset = offset
  }
}

/** Use this in place of `Date.now()`. */
export const nowMs = () => Date.now() + currentClock().offset
export const toSeconds = (ms: number) => Math.floor(ms / SECOND)
export const nowSeconds = () => toSeconds(nowMs())

/** '2026-12-24 10:00:30', in the time of China. */
export const formatSeconds = (ms: number) => new Date(ms + 8 * HOUR).toISOString().slice(0, 19).replace('T', ' ')
/** '2026-12-24 10:00' */
export const formatTime = (ms: number) => formatSeconds(ms).slice(0, 16)
/** '2026-12-24' */
export const formatDate = (ms: number) => formatSeconds(ms).slice(0, 10)
export const parseTime = (text: string) => Date.parse(`${text.length > 10 ? text : `${text} 00:00`}+08:00`)

export const daysAgo = (days: number) => formatTime(nowMs() - days * DAY)
export const now = () => daysAgo(0)

/** Lets something that others would do (a draw, a review, a merchant's answer) happen by itself. */
export function later(callback: () => void, delay = MINUTE) {
  const { timers } = currentClock()
  timers.push({ due: nowMs() + delay, callback })
  timers.sort((a, b) => a.due - b.due)
}

export interface TimeSlot {
  start: number
  end: number
}

/** Three slots around the start of the visit, on whole minutes: one over, one running (a third gone), one to come. */
export function timeSlots({ length = HOUR, gap = 30 * MINUTE } = {}): [TimeSlot, TimeSlot, TimeSlot] {
  const running = Math.floor((currentClock().startedAt - length / 3) / MINUTE) * MINUTE
  const slot = (n: number) => ({ start: running + n * (length + gap), end: running + n * (length + gap) + length })
  return [slot(-1), slot(0), slot(1)]
}

export const phaseOf = ({ start, end }: TimeSlot) => (nowMs() < start ? 'upcoming' : nowMs() < end ? 'running' : 'over')
