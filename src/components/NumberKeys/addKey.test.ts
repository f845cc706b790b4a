/*
 * Types each text key by key from an empty amount; a key that breaks a limit changes nothing.
 */
import { expect, test } from 'vitest'
import { addKey } from './addKey'

test.each([
  ['125', '125'],
  ['0.5', '0.5'],
  ['.5', '0.5'],
  ['05', '5'],
  ['1.2.3', '1.23'],
  ['9.999', '9.99'],
  ['1234567890123', '123456789012'],
])('the keys %s make %s', (keys, amount) => {
  expect([...keys].reduce(addKey, '')).toBe(amount)
})
