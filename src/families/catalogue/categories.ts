import { isSame, type Id } from '@/app/values'

export interface Category {
  id: Id
  name: string
  advimg?: string
}

/** Three levels of categories: the lower two are found by the id of the category above. */
export interface CategoryTree {
  parent?: Record<number, Category[] | undefined>
  children?: Record<string, Category[] | undefined>
  grandchildren?: Record<string, Category[] | undefined>
}

/** A row of categories and the index of the chosen one. */
export interface Level {
  entries: Category[]
  cur: number
}

/**
 * The levels that show. `path` holds the indexes that the member has chosen, from the top down. Each level below them
 * starts at its `wanted` id, else at its first entry, the 全部 that stands for the category above.
 */
export function openLevels(tree: CategoryTree, top: Category[], path: number[], wanted: (Id | undefined)[] = []) {
  const levels: Level[] = []
  const open = (entries: Category[]) => {
    const depth = levels.length
    const cur =
      path[depth] ??
      Math.max(
        0,
        entries.findIndex(({ id }) => isSame(id, wanted[depth])),
      )
    levels.push({ entries, cur })
    return entries[cur]
  }

  let above = open(top)
  for (const below of [tree.children, tree.grandchildren]) {
    const entries = above && below?.[above.id]
    if (!above || !entries?.length) break
    const { id } = above
    above = open(isSame(entries[0]!.id, id) ? entries : [{ id, name: '全部' }, ...entries])
  }
  return levels
}

/** The category whose goods are listed: the one chosen on the lowest level. */
export function chosenOf(levels: Level[]): Category | undefined {
  const lowest = levels[levels.length - 1]
  return lowest?.entries[lowest.cur]
}
