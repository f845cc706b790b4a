import type { Member } from './members.ts'
import { memberState } from './state.ts'
import { fromZones, type History } from './zone.ts'

const progressOf = memberState(() => ({ keys: new Set<string>(), started: new Set<History>() }))

/** Writes a member's sample history of an asset or a log, the first time that it is used. */
export function ensureHistory(member: Member, key: string) {
  const { keys, started } = progressOf(member)
  if (keys.has(key)) return
  keys.add(key)
  for (const history of fromZones('history').flat()) {
    if (!history.of.includes(key) || started.has(history)) continue
    started.add(history)
    history.create(member)
  }
}

/** Keeps a list newest first, in whatever order the zones write their histories. */
export function insertByTime<Row>(rows: Row[], row: Row, timeOf: (row: Row) => string) {
  let [low, high] = [0, rows.length]
  while (low < high) {
    const middle = (low + high) >> 1
    if (timeOf(rows[middle]!) > timeOf(row)) low = middle + 1
    else high = middle
  }
  rows.splice(low, 0, row)
}
