import { nextTick, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useScreen } from '@/runtime/screen'
import { top } from '@/runtime/stack'
import { usePage } from './page'
import { toast } from './toast'

/** What brings the costs: `useReply`, or a load of the screen's own. */
interface CostSource {
  /** When the newest have come, and 0 while they are unknown. Leave it out where only `update` brings them. */
  loadedAt?: MaybeRefOrGetter<number>
  /** Brings newer ones, or tells the member why none have come and resolves to nothing. */
  update(): Promise<unknown>
}

interface CostOptions {
  /** The trade password. It pays only what stood there as it opened, and closes where that changes. */
  password?: Ref<boolean>
  /** Shows the new costs, where they don't stand on the screen. */
  onChange?: () => void
}

export type Costs = ReturnType<typeof useCosts>

/**
 * What a `submit` costs. `shown` is what the member reads of it, such as the amounts in the question and the lines above
 * the password; nothing while that is not known. Only where it has changed is the tap asked for once more.
 */
export function useCosts(source: CostSource, shown: () => unknown, { password, onChange }: CostOptions = {}) {
  const { submit_flag } = usePage()
  const screen = useScreen()
  const text = () => JSON.stringify(shown())
  let updatedAt = 0
  let expiredAt = 0
  const isOld = () => {
    const loadedAt = toValue(source.loadedAt ?? updatedAt)
    return loadedAt <= expiredAt || Date.now() - loadedAt > 60_000
  }

  /** Resolves to whether newer ones have come and the member is still there. */
  async function update() {
    if (!(await source.update()) || top() !== screen) return false
    updatedAt = Date.now()
    await nextTick() // the new sum is on the screen
    return true
  }

  /** What stood there as the password opened. */
  let opened: string | undefined
  const close = () => password && (password.value = false)
  function askToCheck(isUnasked = false) {
    close()
    toast('请核对费用后再次提交', 'warning', onChange && 'top', isUnasked)
    onChange?.()
    if (password?.value) opened = text() // a password field among the costs stays open, and pays the new ones
  }
  if (password) {
    watch(password, (isOpen) => (opened = isOpen ? text() : undefined), { flush: 'sync' })
    watch(
      () => password.value && !submit_flag.value && ![undefined, opened].includes(text()) && text(),
      (changed) => changed && askToCheck(true), // the reason for a refusal may still stand there
    )
  }

  return {
    isOld,
    update,
    /** Notes what the member sees. The function that it returns tells whether the newest costs read the same. */
    note() {
      const paysByPassword = password?.value
      const seen = opened ?? text()
      return async () => {
        if (isOld() && !(await update())) return void close()
        if (paysByPassword && !password!.value) return // the member has closed it meanwhile
        if (text() === seen) return true
        askToCheck()
      }
    },
    /** The server has refused what they were shown for, or has not answered: they may be what has changed. */
    expire: () => void (expiredAt = Date.now()),
  }
}
