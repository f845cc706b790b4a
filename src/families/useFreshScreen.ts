import { nextTick } from 'vue'
import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * After a move, and until the reload behind it has come, the buttons on the screen are out of date. A tap first calls the
 * function that this returns, which loads the screen again, and ends there if that resolves to true: then what the tap is
 * about no longer holds, or the member has been told that the network is gone.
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

/** Whether a row has come back as the member saw it, but for the time that it has left. */
export function isUnchanged(row: unknown, rows: unknown[]) {
  const textOf = (value: unknown) =>
    JSON.stringify(value, (key, part) => (/^left\w*time$/.test(key) ? undefined : part))
  return rows.some((newest) => textOf(newest) === textOf(row))
}
