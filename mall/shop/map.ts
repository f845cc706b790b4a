/*
 * Stands in for a map service with places and tiles worked out from streetGrid. Both address
 * requests go through placesNear, which measures and sorts; they differ in how far they look and
 * how many they return. The tiles are drawn on request by a page route.
 */
import { Hono } from 'hono'
import { defineZone, done, requires, type Routes } from '../core/index.ts'
import { distance, goods, specialOf } from '../core/shop/index.ts'
import { drawTile, placesAround } from './streetGrid.ts'

/** The nearest first. */
function placesNear(lat: string, lng: string, blocks: number) {
  // _distance is rounded after multiplying by 1000, so 0.1234 becomes 123, and the sort uses this
  // rounded figure.
  const point = { lat: Number(lat), lng: Number(lng) }
  return placesAround(point, blocks)
    .map((place) => ({ ...place, _distance: Math.round(distance(point, place.location) * 1000) }))
    .sort((a, b) => a._distance - b._distance)
}

const routes: Routes = {
  'merch.list.getaddress': requires(['lat', 'lng'], ({ lat, lng }) =>
    done({ pois: placesNear(lat, lng, 2).slice(0, 10) }),
  ),

  'merch.list.search_address': requires(['lat', 'lng', 'keyword'], ({ lat, lng, keyword }) => {
    // The search looks 15 blocks around instead of 2, and cuts to 20 only after filtering, so
    // nearer places that don't match take no room.
    const matches = placesNear(lat, lng, 15).filter(({ title, address }) => (title + address).includes(keyword))
    return done({ data: matches.slice(0, 20) })
  }),
}

/**
 * The patterns let through zooms 10 to 19 and whole numbers only, so Number can't give NaN here.
 */
const pages = new Hono().get('/app/tiles/:zoom{1[0-9]}/:x{[0-9]+}/:y{[0-9]+}', (c) => {
  const { zoom, x, y } = c.req.param()
  return c.body(drawTile(Number(zoom), Number(x), Number(y)), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'max-age=3600',
  })
})

const point = 'lat=26.0862&lng=119.2991'

export default defineZone({
  routes,
  pages,
  samples: {
    'address/map': `app=1&${point}`,
    'address/app': point,
    'address/search': point,
    'address/gothere': `${point}&name=东街口店&address=八一七北路84号东百中心B馆1层`,
    'address/bufa': `id=${goods.find((item) => specialOf(item).nodispatchareas)!.id}`,
  },
})
