import { nextTick } from 'vue'
import { usePage, usePageState } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * After a success, the buttons on the screen are out of date until the reload behind it has come. A tap first calls the
 * function that this returns. It loads the screen, and resolves to whether the tap ends there: what it is about no longer
 * holds, or the member has been told that the network is gone.
 */
export function useFreshScreen(reload: () => unknown) {
  const { submit_flag, withSpinner } = usePage()
  const page = usePageState()
  return async function reloadIfStale(stillHolds: () => boolean) {
    if (!submit_flag.value) return false
    await withSpinner(Promise.resolve(reload()))
    await nextTick() // controls get what has come with the next drawing
    if (!submit_flag.value) return !stillHolds()
    if (!page.err_show) toast(networkError, 'error') // the panel tells why the mall has refused it
    return true
  }
}
