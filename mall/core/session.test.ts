/*
 * Pins down how clocks and the session store behave over time. The system time is faked and moves
 * only when a test moves it, while each session clock adds an offset of its own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HOUR, later, MINUTE, newClock, now, phaseOf, timeSlots, withClock } from './clock.ts'
import { newSession, sessionStore } from './session.ts'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-12-24T23:58+08:00') }))
afterEach(() => void vi.useRealTimers())

test('after a jump of its clock, a session has done what was due meanwhile, each at its own time', () => {
  const [clock, other] = [newClock(), newClock()]
  const times: string[] = []
  const step = () => {
    times.push(now())
    later(step)
  }
  withClock(clock, () => later(step))
  withClock(other, () => later(step))
  // From 23:58 this leads to 00:01:30, so three one-minute steps are due and the fourth, at 00:02,
  // isn't. Both clocks write to `times`, so a step on the other one would show up too.
  clock.offset += 3.5 * MINUTE

  expect(withClock(other, now)).toBe('2026-12-24 23:58')
  expect(withClock(clock, now)).toBe('2026-12-25 00:01')
  expect(times).toEqual(['2026-12-24 23:59', '2026-12-25 00:00', '2026-12-25 00:01'])
})

test('time slots lie around the start of the visit, and stay there while its clock moves', () => {
  const clock = newClock()
  const phases = () => withClock(clock, () => timeSlots().map(phaseOf))
  expect(phases()).toEqual(['over', 'running', 'upcoming'])
  clock.offset += 1.5 * HOUR
  expect(phases()).toEqual(['over', 'over', 'running'])
})

test('the session that was used longest ago makes room, and an idle one is freed', () => {
  const store = sessionStore({ maxCount: 2, maxIdle: HOUR })
  const use = (id: string) => store(id, () => newSession('', []))
  const [a, b] = [use('a'), use('b')]
  use('a')
  // The second use of a left b as the oldest, so c, one more than the store holds, pushes b out.
  use('c')
  expect(use('a')).toBe(a)
  expect(use('b')).not.toBe(b)

  // Two hours exceed the idle limit of one. Using b moves it behind a, so the store meets a first
  // and drops it.
  vi.advanceTimersByTime(2 * HOUR)
  use('b')
  expect(use('a')).not.toBe(a)
})
