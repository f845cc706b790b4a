import { prefetch } from './app/client'

/** This runs before the application has arrived: who opens the home has its sections by the time that it can draw them. */
try {
  const atHome = ['', '#/pages/tabbar/index'].includes(location.hash)
  if (atHome && localStorage.getItem('PrivacyAgreed')) ['get_indexsort', 'get_index_item'].forEach(prefetch)
} catch {
  // A forbidden store holds no consent.
}
