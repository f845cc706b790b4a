import { toGcj02 } from './gcj02'
import { onPhone } from './shell'

export const locate = onPhone('locate', () => {
  const wanted = { enableHighAccuracy: true, timeout: 10_000 }
  return new Promise((found) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found(toGcj02({ lat: coords.latitude, lng: coords.longitude })),
      () => found(undefined),
      wanted,
    ),
  )
})
