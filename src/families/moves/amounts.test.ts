/*
 * Runs tables of typed texts through the amount helpers and compares the accepted text or the
 * error message.
 */
import { expect, test } from 'vitest'
import { validateAmount, validateMaximum, wholeAmount } from './amounts'

test.each([
  ['1', '1'],
  ['1200', '1200'],
  ['0', ''],
  ['1.', ''],
  ['-5', ''],
  ['', ''],
  ['1e3', ''],
])('typed as %j, an amount is %j', (text, amount) => {
  expect(wholeAmount(text)).toBe(amount)
})

test.each([
  ['', '请输入兑换数量'],
  ['1.234', '兑换数量错误'],
  ['0.5', false],
  ['20', false],
  ['20.01', '兑换数量最多20.00'],
  ['100', '兑换数量最多20.00'],
])('with a maximum of "20.00", the amount %j is met with %j', (text, error) => {
  // `||` reaches the maximum only once the format passes; an amount equal to it is still accepted.
  expect(validateAmount(text, '兑换') || validateMaximum(text, '兑换', '20.00')).toBe(error)
})
