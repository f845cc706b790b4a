/*
 * Runs the identity card check over good and bad numbers.
 */
import { expect, test } from 'vitest'
import { validateIdCard } from './checks'

test('an identity card has 15 digits, or 17 and a check digit', () => {
  const right = ['110101900307001', '110101199003070011', '44010619920304502X', ' 44010619920304502x ']
  const wrong = [
    '',
    '11010190030700X',
    '110101199003070012',
    '440106199203045020',
    'X4010619920304502X',
    '1101011990030700111',
  ]
  // The check returns an error message or the empty text, so `filter` keeps the refused cards.
  expect(right.filter(validateIdCard)).toEqual([])
  expect(wrong.filter((card) => !validateIdCard(card))).toEqual([])
})
