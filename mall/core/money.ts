/** Amounts travel as text with two decimals, such as '12.50'; they are added and compared in cents. */
export const cents = (amount: string) => Math.round(Number(amount) * 100)
export const amount = (cents: number) => (cents / 100).toFixed(2)
