import { watch, type Ref } from 'vue'
import { toast } from '@/app/toast'
import { top } from '@/runtime/stack'

/** Server data as text, to see whether it has changed: without the time that is left, which always has. */
export const textOf = (value: unknown) =>
  JSON.stringify(value, (key, part) => (/^left\w*time$/.test(key) ? undefined : part))

/** Whether a row has come back as the member saw it. */
export const isUnchanged = (row: unknown, rows: unknown[]) => rows.some((newest) => textOf(newest) === textOf(row))

/** Whether costs were loaded so long ago that they are asked for again before value moves. */
export const isOld = (loadedAt: number) => Date.now() - loadedAt > 60_000

/**
 * Value moves only at costs that the member has seen, such as those `shown` already. The function that this returns
 * loads those older than a minute, has `show` tell them if they are new, and resolves to whether the move may go on.
 * Where `load` brings none, it tells why.
 */
export function requireSeen<Costs extends object>(
  load: () => Promise<Costs | undefined>,
  show: (costs: Costs) => void,
  shown?: Costs,
  loadedAt = shown ? Date.now() : 0,
) {
  let seen = shown && textOf(shown)
  return async () => {
    if (!isOld(loadedAt)) return true
    const screen = top()
    const costs = await load()
    if (!costs || top() !== screen) return false // the member has been told why, or has left
    loadedAt = Date.now()
    if (textOf(costs) === seen) return true
    if (seen) void toast('请核对费用后再次提交', 'warning', 'top')
    seen = textOf(costs)
    show(costs)
    return false
  }
}

/**
 * The same for costs that stand on the screen, where `reload` brings the newest. `costsOf` picks them out of what the
 * screen holds, and `position` keeps the toast off them.
 */
export function useShownCosts<Shown>(
  shown: Readonly<Ref<Shown>>,
  reload: () => unknown,
  costsOf: (shown: Shown) => unknown = (shown) => shown,
  position: 'middle' | 'top' = 'top',
) {
  let loadedAt = 0
  watch(shown, () => (loadedAt = Date.now()), { flush: 'sync' })
  return async () => {
    if (!isOld(loadedAt)) return true
    const seen = shown.value
    await reload()
    if (isOld(loadedAt)) return false // none have come, or the member has left
    if (textOf(costsOf(shown.value)) === textOf(costsOf(seen))) return true
    void toast('请核对费用后再次提交', 'warning', position)
    return false
  }
}
