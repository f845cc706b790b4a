/*
 * Takes the browser's satellite position and shifts it for maps of China.
 */
import { toGcj02 } from './gcj02'
import { onPhone } from './shell'

export const locate = onPhone('locate', () => {
  const options = { enableHighAccuracy: true, timeout: 10_000 }
  // A refusal or a timeout resolves to undefined instead of rejecting.
  return new Promise((resolve) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(toGcj02({ lat: coords.latitude, lng: coords.longitude })),
      () => resolve(undefined),
      options,
    ),
  )
})
