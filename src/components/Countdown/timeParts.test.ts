/*
 * Checks how time spans read: only "units" splits off days, while the first number of the others
 * grows past 24 or 60.
 */
import { expect, test } from 'vitest'
import { timeParts } from './timeParts'

test.each([
  [93_784, 'units', '1天02时03分04秒'],
  [59, 'units', '00时00分59秒'],
  [93_784, 'colons', '26:03:04'],
  [3599, 'minutes', '59分59秒'],
  [4505, 'minutes', '75分05秒'],
] as const)('%i seconds in %s read %s', (seconds, format, text) => {
  expect(timeParts(seconds, format).flat().join('')).toBe(text)
})
