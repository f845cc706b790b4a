import { isSame } from '@/app/values'

type Text = string | number | null | undefined

/** What stands beside a label. `false` leaves the row out. */
export type InfoValue =
  | Text
  | false
  /** In the zone's colour. */
  | { strong: Text }
  /** In the colour of prices. */
  | { price: Text }
  /** The sum that the other rows lead up to. */
  | { total: Text }
  /** With a button that copies it. */
  | { copy: Text }

export type InfoRow = [label: string, value: InfoValue]

/** Values by their labels, in the order shown. Use pairs where a label can occur twice. */
export type InfoRows = Record<string, InfoValue> | InfoRow[]

/** The rows that show. One without a value shows the placeholder, or is left out where there is none. */
export function visibleRows(rows: InfoRows, placeholder?: string) {
  return (Array.isArray(rows) ? rows : Object.entries(rows)).flatMap(([label, value]) => {
    if (value === false) return []
    const [kind, sent]: [string | undefined, Text] =
      value && typeof value === 'object' ? Object.entries(value)[0]! : [undefined, value]
    // The server writes 0 for a time or a date that has not come.
    const given = isSame(sent, 0) && /时间|日期/.test(label) ? '' : sent
    const text = `${given || placeholder || (given ?? '')}`
    return text || placeholder !== undefined ? [{ label, text, kind }] : []
  })
}
