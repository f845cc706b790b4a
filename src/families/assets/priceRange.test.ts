/*
 * Pins the message, or undefined, that each pair of typed prices gives.
 */
import { expect, test } from 'vitest'
import { validatePriceRange } from './priceRange'

// Where both bounds are malformed, the lower one is reported.
test.each([
  ['', '', undefined],
  ['10', '', undefined],
  ['10', '10', undefined],
  ['9', '10', undefined],
  ['10.125', '11.125', '最低价格式错误'],
  ['', '11.125', '最高价格式错误'],
  ['10.5', '9', '最低价高于最高价啦'],
])('the prices from "%s" to "%s" give %s', (min, max, error) => expect(validatePriceRange(min, max)).toBe(error))
