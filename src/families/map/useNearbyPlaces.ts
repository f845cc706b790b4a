import { onScopeDispose, ref } from 'vue'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { isSame, numberOf } from '@/app/values'
import type { Point } from '@/device/shell'
import { MapSelectedPoints, moveToTop, type MapPlace } from './places'

const defaultCenter = { lat: 26.082663, lng: 119.304506 }
const reloadDelayMs = 500
const panDurationMs = 2000

/** The centre of the point picker, the places around it, and the one that is ticked. */
export function useNearbyPlaces() {
  const { read } = usePage()
  const latest = useLatest()

  const center = ref<Point>(defaultCenter)
  const panMs = ref(0)
  /** The map has been given a place, or the member has moved it. */
  const isPlaced = ref(false)
  const list = ref<MapPlace[]>([])
  const selected = ref<MapPlace>()
  /** New places are to come, so the choice still belongs to where the map was before. */
  const list_load = ref(false)
  /** No reply came to the last request. */
  const offline = ref(false)
  const hide_load = ref(true)
  let reloadTimer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(reloadTimer))

  function moveTo(point: Partial<Point> | undefined, ms = 0) {
    clearTimeout(reloadTimer)
    panMs.value = ms
    isPlaced.value = true
    center.value = { lat: numberOf(point?.lat) || center.value.lat, lng: numberOf(point?.lng) || center.value.lng }
  }

  function select(place: MapPlace) {
    selected.value = place
    list_load.value = false
    moveTo(place.location, panDurationMs)
  }

  /** Resolves to whether the list has new places. */
  async function loadPlaces() {
    const isLatest = latest.begin()
    list.value = []
    list_load.value = true
    let isLost = false
    const result = await read<{ pois?: MapPlace[] }>(
      'merch.list.getaddress',
      { ...center.value },
      { method: 'GET', report: { refusal: 'toast' }, onNetworkError: () => (isLost = true) },
    )
    if (!isLatest()) return false
    list_load.value = hide_load.value = false
    offline.value = isLost
    if (!result) selected.value = undefined // the former choice lies elsewhere
    list.value = result?.pois ?? []
    return list.value.length > 0
  }

  /** Loads the places around the centre and keeps the earlier choice, at the top, if they hold it. */
  async function loadKeepingChoice(otherwise: 'chooseFirst' | 'keepUnlisted') {
    if (!(await loadPlaces())) return
    if (!selected.value) return void (selected.value = list.value[0])
    if (isSame(selected.value.id, list.value[0]!.id)) return
    list.value = moveToTop(list.value, selected.value.id)
    select(otherwise === 'chooseFirst' ? list.value[0]! : selected.value)
  }

  /** Starts at a search result or at the coordinates of a form. */
  function startAt(point: Partial<Point>) {
    moveTo(point)
    return loadKeepingChoice('chooseFirst')
  }

  /** Starts at the place that was confirmed last, else at the phone's position. */
  function resume(position?: Point) {
    if (position) moveTo(position)
    if (MapSelectedPoints.value) {
      selected.value = MapSelectedPoints.value
      moveTo(selected.value.location)
    }
    return loadKeepingChoice('keepUnlisted')
  }

  async function chooseNearest() {
    if (await loadPlaces()) selected.value = list.value[0]
  }

  function onMapMoving() {
    isPlaced.value = true
    clearTimeout(reloadTimer)
    latest.cancel() // a reply for the former centre could move the map back
    list_load.value = true
  }

  function onMapMoved(point: Point) {
    onMapMoving()
    moveTo(point)
    reloadTimer = setTimeout(chooseNearest, reloadDelayMs)
  }

  return {
    center,
    panMs,
    isPlaced,
    list,
    selected,
    list_load,
    offline,
    hide_load,
    select,
    startAt,
    resume,
    loadNextPage: chooseNearest,
    onMapMoving,
    onMapMoved,
  }
}
