import type { Component } from 'vue'
import { earlyRows, loadFullTable, top, type Screen, type ScreenConfig } from './stack'

const cache = new Map<ScreenConfig['layout'], Component>()

/** A screen's component, if it is loaded: then the screen opens at once, without a frame that has only its title. */
export const cachedCode = ({ layout }: ScreenConfig) => cache.get(layout)

export async function fetchCode({ layout }: ScreenConfig) {
  if (!cache.has(layout)) cache.set(layout, (await layout()).default)
}

/** Keeps the cost of a prefetch the same however large a zone grows. */
const maxScreensPerFolder = 4

/** Prefetches the screens named in `next`, then the first of the screen's own folder, while the screen is on top. */
export async function prefetchNextScreens(screen: Screen) {
  const next = (screen.next ?? []).map((link) => `/pages/${link}`)
  const [table] = await Promise.all([loadFullTable(), Promise.allSettled(earlyRows(next).map(fetchCode))])
  const folderOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)
  for (const target of [...next, folderOf(screen.path)]) {
    if (top() !== screen) return
    const paths = Object.keys(table).filter((path) => path !== screen.path && [path, folderOf(path)].includes(target))
    await Promise.allSettled(paths.slice(0, maxScreensPerFolder).map((path) => fetchCode(table[path]!)))
  }
}
