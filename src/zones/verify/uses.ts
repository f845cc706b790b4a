/** Why so many uses can't be spent of a voucher that has `left` of them (Infinity where it has no limit). */
export function validateUses(times: number, left: number) {
  if (left <= 0) return '剩余次数不足'
  if (times < 1) return '最少可使用1次'
  if (times > left) return `最多可使用${left}次`
}
