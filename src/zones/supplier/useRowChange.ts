import type { Ref } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { isUnchanged, useFreshScreen } from '@/families/useFreshScreen'
import { useTimeout } from '@/runtime/screen'

interface Change {
  route: string
  fields: Fields
  success?: string
}

/** Changes rows of a back-office list. No second change goes out until the list has loaded again. */
export function useRowChange<Row>(list: Readonly<Ref<Row[]>>, reload: () => unknown) {
  const { confirm, submit } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const after = useTimeout()

  /** Posts what the member has confirmed, whatever the list shows by now. */
  async function change({ route, fields, success = '操作提交成功' }: Change) {
    if (await reloadIfStale(() => true)) return false
    if (!(await submit(route, fields, { onNetworkError: reload }))) return false
    void toast(success, 'success')
    after(600, reload)
    return true
  }

  /** Asks first, with the word of the action on the button. Resolves to whether the rows have changed. */
  async function askAndChange(rows: Row[], question: string, button: string, request: Change) {
    if (await reloadIfStale(() => rows.every((row) => isUnchanged(row, list.value)))) return false
    return (await confirm(question, undefined, { button })) && change(request)
  }

  return { change, askAndChange }
}
