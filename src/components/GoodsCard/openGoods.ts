import { Routers } from '@/app/helpers'
import { writeAddress } from '@/runtime/address'

/** Opens the screen of a goods. A list may add query texts of its own. */
export const openGoods = (path: string, id: string | number = '', ...more: string[]) =>
  Routers([writeAddress(path, { id }), ...more.filter(Boolean)].join('&'))
