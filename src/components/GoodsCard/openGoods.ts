import { Routers } from '@/app/helpers'
import { buildUrl } from '@/runtime/url'

/** Opens the screen of a goods. A list may add query texts of its own. */
export const openGoods = (path: string, id: string | number = '', ...more: string[]) =>
  Routers([buildUrl(path, { id }), ...more.filter(Boolean)].join('&'))
