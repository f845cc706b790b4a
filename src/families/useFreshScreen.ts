import { nextTick } from 'vue'
import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * After a success, the buttons on the screen are out of date until the reload behind it has come. A tap first calls the
 * function that this returns. It loads the screen, and resolves to whether the tap ends there: what it is about no longer
 * holds, or the member has been told that the network is gone.
 */
export function useFreshScreen(reload: () => unknown) {
  const { submit_flag, withSpinner } = usePage()
  return async function reloadIfStale(stillHolds: () => boolean) {
    if (!submit_flag.value) return false
    await withSpinner(Promise.resolve(reload()))
    await nextTick() // controls get what has come with the next drawing
    if (!submit_flag.value) return !stillHolds()
    void toast(networkError, 'error')
    return true
  }
}

/** Server data as text, to see whether it has changed: without the time that is left, which always has. */
export const textOf = (value: unknown) =>
  JSON.stringify(value, (key, part) => (/^left\w*time$/.test(key) ? undefined : part))

/** Whether a row has come back as the member saw it. */
export const isUnchanged = (row: unknown, rows: unknown[]) => rows.some((newest) => textOf(newest) === textOf(row))

/** Whether costs were loaded so long ago that they are asked for again before value moves. */
export const isOld = (loadedAt: number) => Date.now() - loadedAt > 60_000
