import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * After a move whose reload got lost, the buttons on the screen are out of date. A tap first calls the function that this
 * returns, and ends there if it resolves to true: the screen was stale and has been loaded again, so that the member sees
 * what is left to do, or has been told that the network is gone.
 */
export function useFreshScreen(reload: () => unknown) {
  const { submit_flag, withSpinner } = usePage()
  return async function reloadIfStale() {
    if (!submit_flag.value) return false
    await withSpinner(Promise.resolve(reload()))
    if (submit_flag.value) void toast(networkError, 'error')
    return true
  }
}
