import { prefetch } from './app/client'

/** Runs before the application has loaded, so that the home's data arrives together with its code. */
try {
  const atHome = ['', '#/pages/tabbar/index'].includes(location.hash)
  if (atHome && localStorage.getItem('PrivacyAgreed')) ['get_indexsort', 'get_index_item'].forEach(prefetch)
} catch {
  // Storage is blocked, so there is no consent.
}
