import { ref } from 'vue'
import { useLatest } from '@/app/latest'
import { usePageState } from '@/app/page'
import { isSame, numberOf, type Amount, type Code } from '@/app/values'
import { deadlineIn, useCountdown } from '@/runtime/useCountdown'

/** Where a sale stands, and when that changes: at a moment, in seconds since 1970, or so many seconds after the reply. */
interface SalePhase {
  state?: Code
  until?: Amount
  seconds?: Amount
}

/** Seconds before each try, a minute or more in all. Countdowns that end together share the first. */
const waits = [0.1, 1, 2, 3, 5, 8, 13, 21]

/**
 * Returns what the end of a countdown to a sale calls. The phone's clock may run ahead of the server's, and a reload get
 * lost or be refused in the rush: `reload` runs again as long as the sale is in the phase that has ended.
 */
export function useAskAgain<Sale = void>(
  reload: (isAgain: boolean) => Promise<boolean>,
  phaseOf: (sale: Sale) => SalePhase,
) {
  const page = usePageState()
  const latest = useLatest()
  const askAt = ref(0)
  let tries = 0
  /** The sales whose next phase has not come yet, each with the state that it counted for. */
  let ended: { sale: Sale; state?: Code }[] = []

  function isLate({ sale, state }: { sale: Sale; state?: Code }) {
    const now = phaseOf(sale)
    const hasTimeLeft = numberOf(now.seconds) > 0 || numberOf(now.until) * 1000 > Date.now()
    return isSame(now.state, state) && !hasTimeLeft
  }

  /** Each wait is up to half longer, by chance: else all phones would come back to a busy mall at once. */
  function askLater() {
    page.asksAgain = ended.length > 0 && tries < waits.length
    if (page.asksAgain) askAt.value = deadlineIn(waits[tries++]! * (1 + Math.random() / 2))
  }

  async function ask() {
    const isLatest = latest.begin()
    const hasCome = await reload(tries > 1)
    if (!isLatest()) return
    if (hasCome) ended = ended.filter(isLate)
    askLater()
  }
  useCountdown(() => askAt.value, ask)

  return (sale: Sale) => {
    ended = [...ended, { sale, state: phaseOf(sale).state }]
    tries = 0
    askLater()
  }
}
