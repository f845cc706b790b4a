/*
 * Joins the lines that a release yields into one text, so order and wording are compared together.
 */
import { expect, test } from 'vitest'
import { releaseLines } from './dailyRelease'

// A zero, empty or missing amount drops its line, and the prefix moves to the next.
test.each([
  ['1.50', '2', 3, '当日释放E仓单：1.50 消费积分：2 T积分：3'],
  ['1.50', '0.00', 3, '当日释放E仓单：1.50 T积分：3'],
  [undefined, '2', 3, '当日释放消费积分：2 T积分：3'],
  ['0', '', 3, '当日释放T积分：3'],
  ['0.00', 0, undefined, ''],
])('a release of %j, %j and %j reads "%s"', (receipts, points, tPoints, text) => {
  const lines = releaseLines({
    e_credit_get_num: receipts,
    expense_credit_get_num: points,
    f_expense_credit_get_num: tPoints,
  })
  expect(lines.map(({ label, amount }) => label + amount).join(' ')).toBe(text)
})
