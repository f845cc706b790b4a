/** An amount after one more key: at most 12 digits, one point and two decimals. */
export function addKey(amount: string, key: string | number) {
  const next = key === '.' && !amount ? '0.' : amount === '0' && key !== '.' ? String(key) : amount + key
  return /^\d{1,12}(\.\d{0,2})?$/.test(next) ? next : amount
}
