/*
 * Checks how distances read and which message details count as no place.
 */
import { expect, test } from 'vitest'
import { distanceText, toPlace } from './places'

test.each([
  [523, '523米'],
  [1000, '1.00公里'],
  ['1234', '1.23公里'],
  [undefined, '0米'],
])('a distance of %s reads %s', (metres, text) => {
  expect(distanceText(metres)).toBe(text)
})

// The last has a title, but its latitude becomes NaN, which alone rules it out.
test.each([[undefined], ['西湖'], [['西湖']], [{}], [{ address: 5 }], [{ title: '西湖', location: { lat: 'north' } }]])(
  '%j is no place',
  (detail) => expect(toPlace(detail)).toBe(''),
)
