import type { Point } from './shell'

/** The ellipsoid that these maps are drawn on: its semi-major axis in metres, its eccentricity squared. */
const axis = 6378245
const eccentricity = 0.006693421622965943

/** Turns a satellite position (WGS-84) into the coordinates that maps of China use: shifted inside China, else equal. */
export function toGcj02({ lat, lng }: Point): Point {
  if (!inChina({ lat, lng })) return { lat, lng }
  const x = lng - 105
  const y = lat - 35
  const latitude = (lat * Math.PI) / 180
  const bend = 1 - eccentricity * Math.sin(latitude) ** 2
  const radius = (axis * (1 - eccentricity)) / bend ** 1.5
  const parallel = (axis / Math.sqrt(bend)) * Math.cos(latitude)
  return {
    lat: lat + degrees(northward(x, y) / radius),
    lng: lng + degrees(eastward(x, y) / parallel),
  }
}

const degrees = (radians: number) => (radians * 180) / Math.PI
const wave = (height: number, turns: number) => height * Math.sin(turns * Math.PI)
const ripple = (x: number) => (2 * (wave(20, 6 * x) + wave(20, 2 * x))) / 3

function northward(x: number, y: number) {
  const plane = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * Math.sqrt(Math.abs(x))
  return plane + ripple(x) + (2 * (wave(20, y) + wave(40, y / 3) + wave(160, y / 12) + wave(320, y / 30))) / 3
}

function eastward(x: number, y: number) {
  const plane = 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * Math.sqrt(Math.abs(x))
  return plane + ripple(x) + (2 * (wave(20, x) + wave(40, x / 3) + wave(150, x / 12) + wave(300, x / 30))) / 3
}

type Box = [north: number, west: number, south: number, east: number]

/** China but Taiwan, whose maps keep the satellite's coordinates: boxes that cover it, less those that reach abroad. */
const covered: Box[] = [
  [49.22, 79.45, 42.89, 96.33],
  [54.14, 109.69, 39.37, 135.0],
  [42.89, 73.12, 29.53, 124.14],
  [29.53, 82.97, 26.72, 97.04],
  [29.53, 97.03, 20.41, 124.37],
  [20.41, 107.98, 17.87, 111.74],
]
const abroad: Box[] = [
  [25.4, 119.92, 21.79, 122.5],
  [22.28, 101.87, 20.1, 106.67],
  [21.53, 106.45, 20.49, 108.05],
  [55.82, 109.03, 50.33, 119.13],
  [55.82, 127.46, 50.26, 137.02],
  [44.89, 131.27, 42.57, 137.02],
]

function inChina({ lat, lng }: Point) {
  const within = ([north, west, south, east]: Box) => lat <= north && lat >= south && lng >= west && lng <= east
  return covered.some(within) && !abroad.some(within)
}
