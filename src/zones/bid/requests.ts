import { ref, shallowRef, type ShallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import type { Sparse } from '@/app/values'
import { useLeave } from '@/runtime/screen'

/** The one reply that a screen shows. The screen says when it loads; any refusal opens the error panel. */
export function useReply<Reply extends object>(route: string, fields: Fields = {}) {
  const { load } = usePage()
  const latest = useLatest()
  const reply: ShallowRef<Sparse<Reply> | undefined> = shallowRef()
  /** The last request got no answer, so what the screen shows may be out of date. */
  const stale = ref(false)

  async function reload() {
    const onNetworkError = () => (stale.value = true)
    const result = await load<Reply>(route, fields, { latest, report: { refusal: 'panel' }, onNetworkError })
    if (!result) return
    reply.value = result
    stale.value = false
  }

  return { reply, stale, reload }
}

/** Returns a function that posts a screen's one move, toasts its success and goes back. `reload` follows a lost reply. */
export function useSubmitAndLeave(reload: () => unknown) {
  const { submit } = usePage()
  const leave = useLeave()
  return async (route: string, fields: Fields, success: string) => {
    if (!(await submit(route, fields, { onNetworkError: reload }))) return
    void toast(success, 'success')
    leave(600)
  }
}
