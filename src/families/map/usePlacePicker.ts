import { RemoveSpecificRegion } from '@/app/format'
import { Routers } from '@/app/helpers'
import { onShow } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'
import { confirmationCount, locateAndRemember, MapSelectedPoints, type MapPlace } from './places'

/** The fields of a form that a place on the map fills. */
export interface PlaceFields {
  province: string
  city: string
  area: string
  address: string
  detailed: string
  lat: number | string
  lng: number | string
}

/** Lets a reactive form pick its place on the map. It takes a place once, and only from a map that it opened itself. */
export function usePlacePicker(form: PlaceFields) {
  let countAtOpening: number | undefined

  function openMap() {
    countAtOpening = confirmationCount.value
    Routers(buildUrl('address/app', { lat: form.lat, lng: form.lng }))
  }

  onShow(() => {
    if (countAtOpening !== undefined && countAtOpening !== confirmationCount.value) fillFromLastPlace()
    countAtOpening = undefined
  })

  /** Takes the place that was confirmed last, in whatever form: for a new record that starts from it. */
  function fillFromLastPlace() {
    if (MapSelectedPoints.value) fillFromPlace(form, MapSelectedPoints.value)
  }

  /** Locates the phone, and gives the fix to a form that lacks coordinates. */
  async function fillMissingCoordinates() {
    const fix = await locateAndRemember()
    if (fix && !(form.lat && form.lng)) Object.assign(form, fix)
  }

  return { openMap, fillFromLastPlace, fillMissingCoordinates }
}

function fillFromPlace(form: PlaceFields, { ad_info, title, address, location }: MapPlace) {
  form.province = ad_info?.province || form.province
  form.city = ad_info?.city || form.city
  form.area = ad_info?.district || form.area
  if (address) {
    const street = RemoveSpecificRegion(address, form.province, form.city, form.area)
    form.address = title || street
    if (title) form.detailed = street
  }
  form.lat = location?.lat || form.lat
  form.lng = location?.lng || form.lng
}
