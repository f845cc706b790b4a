import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { useLeave } from '@/runtime/screen'

/**
 * Saves a store or a clerk; `module` is what the routes begin with. The form of a new one (no id) goes back; any other
 * stays open and reloads.
 */
export function useRecordSave(module: string, id: string, reload: () => Promise<void>) {
  const { submit, confirmRepeat } = usePage()
  const leave = useLeave()

  return async (fields: Fields) => {
    const options = id ? ({ repeatable: true, idempotent: true } as const) : { question: confirmRepeat }
    if (!(await submit(`${module}_edit`, { id, ...fields }, options))) return
    toast('编辑提交成功', 'success')
    if (id) await reload()
    else leave(600)
  }
}
