import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { useFreshScreen } from '@/families/useFreshScreen'
import { useTimeout } from '@/runtime/screen'

interface Change {
  route: string
  fields: Fields
  success?: string
}

/** Changes rows of a back-office list. No second change goes out until the list has loaded again. */
export function useRowChange(reload: () => unknown) {
  const { confirm, submit } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const after = useTimeout()

  async function change({ route, fields, success = '操作提交成功' }: Change) {
    if ((await reloadIfStale()) || !(await submit(route, fields, { onNetworkError: reload }))) return false
    void toast(success, 'success')
    after(600, reload)
    return true
  }

  /** Asks first, with the word of the action on the button. */
  async function askAndChange(question: string, button: string, request: Change) {
    if (await reloadIfStale()) return
    if (await confirm(question, undefined, { button })) await change(request)
  }

  return { change, askAndChange }
}
