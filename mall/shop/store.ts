/*
 * Lists the stores of one merchant that a buyer can choose from, nearest first when the buyer's
 * position is known, and shows a single store.
 */
import { defineZone, done, page, refuse, type Routes } from '../core/index.ts'
import { distance, stores } from '../core/shop/index.ts'

const routes: Routes = {
  'store.selector.get_list': ({ ids = '', merchid, lat, lng, ...fields }) => {
    const wanted = ids.split(',').map(Number)
    const here = lat && lng ? { lat: Number(lat), lng: Number(lng) } : undefined
    // Without a position `juli` is undefined and the difference is NaN, which is falsy, so the
    // order falls back to the id. Stores equally far to one decimal are ordered by id too.
    const rows = stores
      .filter((store) => wanted.includes(store.id) && store.merchid === Number(merchid))
      .map((store) => ({ ...store, juli: here && distance(here, store).toFixed(1) }))
      .sort((a, b) => Number(a.juli) - Number(b.juli) || a.id - b.id)
    return done(page(rows, fields))
  },

  'store.getdetail': ({ id }) => {
    const store = stores.find((one) => one.id === Number(id))
    return store ? done({ list: { ...store, desc: '到店向店员出示核销码，即可提货或使用。' } }) : refuse('门店不存在')
  },
}

export default defineZone({ routes })
