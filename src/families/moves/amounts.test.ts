import { expect, test } from 'vitest'
import { wholeAmount } from './amounts'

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
