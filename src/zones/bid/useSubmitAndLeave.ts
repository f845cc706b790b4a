import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import type { SubmitOptions } from '@/app/submission'
import { toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/** Returns a function that posts a screen's one move, toasts its success and goes back. `reload` follows a lost reply. */
export function useSubmitAndLeave(reload: () => unknown) {
  const { submit } = usePage()
  const leave = useLeave()
  return async (route: string, fields: Fields, success: string, options: SubmitOptions = {}) => {
    if (!(await submit(route, fields, { ...options, onNetworkError: () => reload() }))) return
    toast(success, 'success')
    leave(600)
  }
}
