import type { Component } from 'vue'
import { loadFullTable, stack, type Screen, type ScreenConfig } from './stack'

const cache = new Map<ScreenConfig['layout'], Component>()

/** A screen's component, if it is loaded: then the screen opens at once, without a frame that has only its title. */
export const cachedCode = ({ layout }: ScreenConfig) => cache.get(layout)

export async function fetchCode({ layout }: ScreenConfig) {
  cache.set(layout, (await layout()).default)
}

/** Keeps the cost of a prefetch the same however large a zone grows. */
const maxScreensPerFolder = 4

/** Prefetches the screens named in `next`, then the first of the screen's own folder, while the screen is on top. */
export async function prefetchNextScreens(screen: Screen) {
  const table = await loadFullTable()
  const folderOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)
  const targets = [...(screen.next ?? []).map((link) => `/pages/${link}`), folderOf(screen.path)]
  const screensOf = (target: string) =>
    Object.keys(table)
      .filter((path) => path !== screen.path && [path, folderOf(path)].includes(target))
      .slice(0, maxScreensPerFolder)

  // Two at a time: one by one the second likeliest comes too late, and all at once they would hold up a tap.
  while (targets.length && stack.at(-1) === screen) {
    const paths = targets.splice(0, 2).flatMap(screensOf)
    await Promise.allSettled(paths.map((path) => fetchCode(table[path]!)))
  }
}
