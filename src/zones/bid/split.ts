import { numberOf, type Amount, type Id } from '@/app/values'

/** One line of a split. The server gets it as it is, with its fields in this order. Each `_cur` is a picker's index. */
export const emptyLine = () => ({
  grade: '',
  grade_cur: -1,
  grade_id: '' as Id,
  title: '',
  goods_cur: -1,
  goods_id: '' as Id,
  price_cur: -1,
  price: '' as Id,
  num: 1,
})
export type SplitLine = ReturnType<typeof emptyLine>

/** The sum of the lines in yuan. Each line is rounded down to a cent, from whole millionths so that no float errs. */
export const totalOf = (lines: SplitLine[]) =>
  lines.reduce((sum, { price, num }) => sum + Math.floor((Math.round(numberOf(price) * 1e6) * num) / 1e4), 0) / 100

/** Why a line can't be changed in this way: the total would pass the bound. */
export function validateBound(lines: SplitLine[], line: SplitLine, change: Partial<SplitLine>, max: Amount) {
  const total = totalOf(lines.map((one) => (one === line ? { ...one, ...change } : one)))
  return total > numberOf(max) ? `抱歉，总金额不得超过${max ?? 0}` : ''
}

/** The cells of a line in the order in which they are filled, with the value of each. */
const cellsOf = ({ grade_id, goods_id, price, num }: SplitLine) =>
  Object.entries({ 档次: grade_id, 商品: goods_id, 金额: price, 数量: num || '' })

const firstEmptyCell = (line: SplitLine, before?: number) =>
  cellsOf(line)
    .slice(0, before)
    .find(([, value]) => value === '')?.[0]

/** Why the cell at this position can't be filled yet. */
export function validateCell(line: SplitLine, position: number) {
  const missing = firstEmptyCell(line, position)
  return missing ? `抱歉，您还没有选择${missing}哦` : ''
}

export function validateLines(lines: SplitLine[]) {
  if (!lines.length) return '请至少添加1件商品'
  const missing = lines.map((line) => firstEmptyCell(line)).find(Boolean)
  return missing ? `请先选择${missing}` : ''
}
