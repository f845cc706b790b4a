/*
 * Drives the guard through one post whose reply the test gives by hand, so that loads and taps can
 * be placed before, during or after it. The starting load is tracked before the post runs.
 */
import { expect, test, vi } from 'vitest'
import { createSubmitGuard } from './submitGuard'

function startPost(options?: { repeatable: boolean }) {
  const guard = createSubmitGuard()
  const earlierLoad = guard.trackLoad()
  let reply!: (result?: object) => void
  const post = guard.run(() => new Promise<object | undefined>((resolve) => (reply = resolve)), options)
  // The comma hands back the run itself, so awaiting `finish` waits until the guard has set its
  // state.
  return { guard, earlierLoad, finish: (result?: object) => (reply(result), post) }
}

test('no load and no second tap gets past a post in flight', async () => {
  const { guard, earlierLoad } = startPost()
  earlierLoad()
  guard.trackLoad()()
  const second = vi.fn(async () => ({}))
  await guard.run(second)
  expect(second).not.toHaveBeenCalled()
})

test('after a success only a load that started later frees the guard', async () => {
  const { guard, earlierLoad, finish } = startPost()
  // Starts while the count of successes is 0; the post raises it to 1, so this load no longer
  // matches.
  const loadDuringPost = guard.trackLoad()
  await finish({})
  earlierLoad()
  loadDuringPost()
  expect(guard.locked.value).toBe(true)
  guard.trackLoad()()
  expect(guard.locked.value).toBe(false)
})

test.each([
  ['a failure', false, undefined],
  ['the success of a repeatable post', true, {}],
])('%s frees the guard at once', async (_, repeatable, result) => {
  const { guard, finish } = startPost({ repeatable })
  await finish(result)
  expect(guard.locked.value).toBe(false)
})
