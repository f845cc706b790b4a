/*
 * Checks the sums of a split, its upper bound and the order in which missing cells are reported.
 */
import { expect, test } from 'vitest'
import { emptyLine, totalOf, validateBound, validateLines, type SplitLine } from './split'

/**
 * Complete by default, so a case blanks only the cell it tests.
 */
const line = (fields: Partial<SplitLine> = {}) => ({ ...emptyLine(), grade_id: 1, goods_id: 2, price: '1', ...fields })

// 0.339 is cut to 33 cents on each line before adding, hence 0.66 and not 0.67.
test.each([
  [['0.10', '0.20'], 1, 0.3],
  [['1.15'], 3, 3.45],
  [['0.339', '0.339'], 1, 0.66],
  [['', 4.35], 100, 435],
])('the amounts %j, %i of each, total %d', (prices, num, total) => {
  expect(totalOf(prices.map((price) => line({ price, num })))).toBe(total)
})

test('a new amount takes the place of the old one, and may reach the bound exactly', () => {
  const lines = [line({ price: '0.10', num: 3 }), line({ price: '500.00' })]
  // The line is found by identity, so it must come from `lines` itself. 3 × 0.10 + 599.80 meets
  // 600.10 exactly.
  expect(validateBound(lines, lines[1]!, { price: '599.80' }, '600.10')).toBe('')
  expect(validateBound(lines, lines[1]!, { price: '599.81' }, '600.10')).toBe('抱歉，总金额不得超过600.10')
})

test.each([
  [[], '请至少添加1件商品'],
  [[line(), emptyLine()], '请先选择档次'],
  [[line({ goods_id: '' }), line({ price: '' })], '请先选择商品'],
  [[line({ price: '', num: 0 })], '请先选择金额'],
  [[line({ num: 0 })], '请先选择数量'],
  [[line()], ''],
])('the first thing missing is told (case %#)', (lines, error) => {
  expect(validateLines(lines)).toBe(error)
})
