/*
 * Pins the three forms of `rangeText`: empty, within one year, and across two years.
 */
import { expect, test } from 'vitest'
import { rangeText } from './rangeText'

test.each([
  ['', '', ''],
  ['2024-01-03', '2024-01-15', '2024年 01/03 至 01/15'],
  ['2023-12-30', '2024-01-02', '2023-12-30至2024-01-02'],
])('the days from %j to %j read %j', (start, end, text) => {
  expect(rangeText([start, end])).toBe(text)
})
