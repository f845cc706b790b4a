import type { Fields } from '@/app/client'
import { usePage, type QuestionLines } from '@/app/page'
import { toast } from '@/app/toast'
import type { usePagedList } from '@/families/lists/usePagedList'
import { isUnchanged } from '@/families/seen'
import { useFreshScreen } from '@/families/useFreshScreen'
import { useTimeout } from '@/runtime/screen'

interface Change {
  route: string
  fields: Fields
  success?: string
  /** Name the row in the question: it may have moved under the finger. */
  lines?: QuestionLines
}

type List<Row> = Pick<ReturnType<typeof usePagedList<Row>>, 'pages' | 'list' | 'reload' | 'clear'>

/** Changes rows of a back-office list. No second change goes out until the list has loaded again. */
export function useRowChange<Row>({ pages, list, reload, clear }: List<Row>) {
  const { confirm, submit, keepMember } = usePage()
  const reloadIfStale = useFreshScreen(reloadOrEmpty)
  const later = useTimeout()

  /** Where it fails, no rows stay: an old stock would invite the member to add the same once more. */
  async function reloadOrEmpty() {
    if (!(await reload())) pages.value = []
  }

  /** Posts what the member has confirmed, whatever the list shows by now. */
  async function change({ route, fields, success = '操作提交成功' }: Change) {
    if (await keepMember(reloadIfStale(() => true))) return false
    const onNetworkError = () => (clear(), reload())
    if (!(await submit(route, fields, { onNetworkError }))) return false
    toast(success, 'success')
    later(600, reloadOrEmpty)
    return true
  }

  /** Asks first, with the word of the action on the button. Resolves to whether the rows have changed. */
  async function askAndChange(rows: Row[], question: string, button: string, request: Change) {
    if (await reloadIfStale(() => rows.every((row) => isUnchanged(row, list.value)))) return false
    return (await confirm(question, request.lines, { button })) && change(request)
  }

  return { change, askAndChange }
}
