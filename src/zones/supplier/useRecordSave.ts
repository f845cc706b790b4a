import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import type { Id } from '@/app/values'
import { findRow } from '@/families/lists/findRow'
import { useLeave } from '@/runtime/screen'

/**
 * Saves a store or a clerk; `module` is what the routes begin with. The form of a new one (no id) goes back; any other
 * stays open and reloads.
 */
export function useRecordSave(module: string, id: string, reload: () => Promise<void>) {
  const { submit } = usePage()
  const leave = useLeave()
  /** A new record that was saved while the reply got lost: another post changes it. */
  let savedId: Id = id

  /** Its picture tells a new record from all others: each upload gets a URL of its own. */
  async function hasArrived(sent: Fields) {
    const names = ['logo', 'storename', 'address', 'detailed', 'salername', 'mobile', 'roleid', 'storeid']
    const sentNames = names.filter((name) => name in sent)
    const saved = await findRow(`${module}_list`, sent, sentNames, { storeid: '', roleid: '', keyword: '' })
    savedId = saved?.id ?? savedId
    return !!saved
  }

  return async (fields: Fields) => {
    const options = id ? ({ repeatable: true, idempotent: true } as const) : { hasArrived }
    if (!(await submit(`${module}_edit`, () => ({ id: savedId, ...fields }), options))) return
    void toast('编辑提交成功', 'success')
    if (id) await reload()
    else leave(600)
  }
}
