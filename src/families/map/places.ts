import { ref } from 'vue'
import { handover, handoverKey } from '@/app/handover'
import { isSame, numberOf, type Amount, type Id } from '@/app/values'
import { locate } from '@/device/position'
import type { Point } from '@/device/shell'

/** A named place as the server lists it. */
export interface MapPlace {
  id?: Id
  title?: string
  address?: string
  location?: Partial<Point>
  ad_info?: { province?: string; city?: string; district?: string }
  /** In metres from the point of a search. */
  _distance?: Amount
}

/** The place that the member confirmed last. */
export const MapSelectedPoints = handoverKey<MapPlace>('MapSelectedPoints')
/** The search result that the map is to move to. */
export const MapSearchPoints = handoverKey<MapPlace>('MapSearchPoints')

export const markerIcon = '/static/images/address/mark_app.png'

/** Counts the confirmations, so that a form can tell a new choice from the stored one, even of the same place. */
export const confirmationCount = ref(0)

export function confirmPlace(place: MapPlace | '') {
  MapSelectedPoints.value = place
  confirmationCount.value++
}

/** Reads the `detail` of a message from the map page. Anything but a place counts as no choice. */
export function toPlace(detail: unknown): MapPlace | '' {
  if (typeof detail !== 'object' || !detail) return ''
  const { title, address, location, ad_info } = detail as MapPlace
  const texts = [title, address, ad_info?.province, ad_info?.city, ad_info?.district]
  const wellFormed =
    texts.every((text) => typeof (text ?? '') === 'string') &&
    [location?.lat, location?.lng].every((degrees) => Number.isFinite(Number(degrees ?? 0)))
  return wellFormed && (title || address || location?.lat) ? detail : ''
}

/** A point from coordinates that may be texts or missing; none unless both are on the globe. */
export function toPoint(lat: Amount, lng: Amount): Point | undefined {
  const point = { lat: numberOf(lat), lng: numberOf(lng) }
  return point.lat && point.lng && Math.abs(point.lat) <= 90 && Math.abs(point.lng) <= 180 ? point : undefined
}

/** Locates the phone and remembers the fix for the next map. */
export async function locateAndRemember() {
  const fix = await locate()
  if (fix) handover.LocateAreaLast.value = fix
  return fix
}

export function moveToTop(places: MapPlace[], id: Id | undefined) {
  const isWanted = (place: MapPlace) => isSame(place.id, id)
  return [...places.filter(isWanted), ...places.filter((place) => !isWanted(place))]
}

export function distanceText(distance: Amount) {
  const metres = numberOf(distance)
  return metres < 1000 ? `${metres}米` : `${(metres / 1000).toFixed(2)}公里`
}
