/** The server sends amounts, ids, codes and flags as numbers or as text. This is the one place that reads them. */
export type Amount = string | number | null | undefined
export type Id = string | number
/** One of a few known values: a status, a type, a tab. Compare it with `isSame`. */
export type Code = string | number
/** Read it with `isOn` or with `isFilled`. */
export type Flag = unknown

/** Whether a flag is on. The text "0" is off. */
export const isOn = (flag: Flag) => !!flag && flag !== '0'

/** Whether a flag holds anything at all. The text "0" counts as set. */
export const isFilled = (flag: Flag) => !!flag

/** A number, or 0 for what is missing or no number. */
export const numberOf = (value: Amount) => Number(value) || 0

/** Whether two ids or two codes are equal, as numbers or as text. */
export const isSame = (a: Id | null | undefined, b: Id | null | undefined) => String(a ?? '') === String(b ?? '')

/** The items of a list, which the server may also send as a record with the indexes as keys. */
export const listOf = <Item>(list: Item[] | Record<string, Item> | undefined): Item[] =>
  typeof list === 'object' ? Object.values(list) : []

/** Money is counted in whole cents. */
export const cents = (amount: Amount) => Math.round(numberOf(amount) * 100)

/** Cents as the member reads them: 1234 is "12.34". */
export const yuan = (amount: number) => (amount / 100).toFixed(2)

/** An amount as the member reads it, whatever the server sent: "￥" and two decimals. */
export const money = (amount: Amount) => `￥${yuan(cents(amount))}`

/** An amount as the server wrote it; "0.00" where there is none. */
export const figure = (amount: Amount) => amount || '0.00'

/** Like `figure`, but "--" while no reply has brought the amount: a member would believe "0.00". */
export const figureOrDash = (amount: Amount, unknown: boolean, fallback: NonNullable<Amount> = '0.00') =>
  amount || (unknown ? '--' : fallback)

/** Whether a former price is worth showing. A range of prices counts by its lowest, and a price in assets not at all. */
export function isAbovePrice(formerPrice: Amount, price: Amount) {
  const lowest = (text: string) => parseFloat(text.replace(/[￥¥,]/g, ''))
  const isInAssets = /\p{L}/u.test(`${price}`.replace('起', ''))
  return !isInAssets && lowest(`${formerPrice}`) > lowest(`${price}`)
}

/**
 * Server data as a screen gets it: any list or record in it may be missing. A type that declares one as required is
 * not assignable from this, so the compiler finds the screen that would break on it.
 */
export type Sparse<Data> = Data extends readonly (infer Item)[]
  ? Sparse<Item>[]
  : Data extends object
    ? { [Key in keyof Data]: Sparse<Data[Key]> | MissingIfNested<Data[Key]> }
    : Data
type MissingIfNested<Value> = Value extends object ? undefined : never

/**
 * The server writes "nothing" as `false`, `null`, `[]` or `{}`. All of them are dropped, at any depth. It may also group
 * the thousands of an amount ("8,315.00"), send a sum with the rounding error of its last digits, and turn a list into a
 * record with the rows' indexes or ids as keys. That becomes a list again; maps by id hold no rows, and keys of eight
 * digits are days, unless the row has that `id`.
 */
export function dropEmpty(value: unknown): unknown {
  if (value === false || value === null) return undefined
  if (typeof value === 'string' && /^[-+]?\d{1,3}(,\d{3})+\.\d+$/.test(value)) return value.replaceAll(',', '')
  if (typeof value === 'number' && !Number.isInteger(value)) return Number(value.toPrecision(14))
  if (typeof value !== 'object') return value
  const entries = Object.entries(value)
    .map(([key, item]) => [key, dropEmpty(item)] as const)
    .filter(([, item]) => item !== undefined)
  if (!entries.length) return undefined
  const isRow = ([key, item]: (typeof entries)[number]) =>
    /^\d+$/.test(key) &&
    typeof item === 'object' &&
    !Array.isArray(item) &&
    (key.length < 8 || isSame((item as { id?: Id }).id, key))
  return Array.isArray(value) || entries.every(isRow) ? entries.map(([, item]) => item) : Object.fromEntries(entries)
}
