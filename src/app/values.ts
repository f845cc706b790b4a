/** The server sends amounts, flags and ids as numbers or as text; here they are read, once for all. */
export type Amount = string | number | null | undefined

/** Whether a flag is set: "0" is off. */
export const isOn = (flag: unknown) => !!flag && flag !== '0'

/** A number, or 0 for what is missing or no number. */
export const numberOf = (value: Amount) => Number(value) || 0

/** Whether two ids name the same thing. */
export const isSame = (a: Amount, b: Amount) => String(a ?? '') === String(b ?? '')

/** Money is counted in whole cents. */
export const cents = (amount: Amount) => Math.round(numberOf(amount) * 100)

/** Cents as the member reads them: 1234 is "12.34". */
export const yuan = (amount: number) => (amount / 100).toFixed(2)

/** An amount as the member reads it, whatever the server sent: "￥" and two decimals. */
export const money = (amount: Amount) => `￥${yuan(cents(amount))}`

/** An amount as the server wrote it; "0.00" where there is none. */
export const figure = (amount: Amount) => amount || '0.00'
