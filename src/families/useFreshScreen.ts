import { usePage } from '@/app/page'
import { networkError, toast } from '@/app/toast'

/**
 * After a move whose reload got lost, the buttons on the screen are out of date. The function that this returns tells a
 * tap whether to go on; if not, it has loaded the screen again, so the member sees what is left to do.
 */
export function useFreshScreen(reload: () => unknown) {
  const { submit_flag, withSpinner } = usePage()
  return async () => {
    if (!submit_flag.value) return true
    await withSpinner(Promise.resolve(reload()))
    if (submit_flag.value) void toast(networkError, 'error')
    return false
  }
}
