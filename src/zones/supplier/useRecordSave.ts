import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/** Saves a store or a clerk. The form of a new one (no id) goes back; any other stays open and reloads. */
export function useRecordSave(route: string, id: string, reload: () => Promise<void>) {
  const { submit } = usePage()
  const leave = useLeave()
  return async (fields: Fields) => {
    if (!(await submit(route, { id, ...fields }, id ? { repeatable: true, idempotent: true } : {}))) return
    void toast('编辑提交成功', 'success')
    if (id) await reload()
    else leave(600)
  }
}
