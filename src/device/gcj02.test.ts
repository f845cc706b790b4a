/*
 * Checks `toGcj02` against known pairs, then checks on both sides of the borders where it shifts
 * at all.
 */
import { expect, test } from 'vitest'
import { toGcj02 } from './gcj02'

// Reference pairs that other converters publish, too.
test.each([
  ['Beijing', 39.911954, 116.377817, 39.91334545536069, 116.38404722455657],
  ['Shanghai', 31.1774276, 121.5272106, 31.17530398364597, 121.531541859215],
  ['Shenzhen', 22.543847, 113.912316, 22.540796131694766, 113.9171764808363],
])('%s is shifted as maps of China are', (_, lat, lng, mapLat, mapLng) => {
  const point = toGcj02({ lat, lng })
  // Seven digits allow a difference below 0.00000005 degrees, about 5 millimetres on the ground.
  expect(point.lat).toBeCloseTo(mapLat, 7)
  expect(point.lng).toBeCloseTo(mapLng, 7)
})

test.each([
  ['Hong Kong', 22.28, 114.16, true],
  ['Heihe, on the border', 50.245, 127.53, true],
  ['Kashgar', 39.47, 75.99, true],
  ['Taipei', 25.03, 121.56, false],
  ['Seoul', 37.56, 126.97, false],
  ['Hanoi', 21.03, 105.85, false],
  ['Vladivostok', 43.1, 131.9, false],
  ['Paris', 48.85, 2.35, false],
])('%s (%d, %d) is shifted: %s', (_, lat, lng, shifted) => expect(toGcj02({ lat, lng }).lat !== lat).toBe(shifted))
