import { isSame, type Amount } from '@/app/values'

export interface Category {
  id: string | number
  name: string
  advimg?: string
}

/** Three levels of categories: the lower two are found by the id of the category above. */
export interface CategoryTree {
  parent?: Record<number, Category[]>
  children?: Record<string, Category[]>
  grandchildren?: Record<string, Category[]>
}

/** A row of categories and the place of the chosen one. */
export interface Level {
  entries: Category[]
  cur: number
}

/**
 * The levels that stand open. `path` holds the places that the member has chosen, from the top down. Beneath them each
 * level begins with the category that is wanted there, else with its first, which stands for all of the category above.
 */
export function openLevels(tree: CategoryTree, top: Category[], path: number[], wanted: Amount[] = []) {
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
    above = open(entries[0]!.id === id ? entries : [{ id, name: '全部' }, ...entries])
  }
  return levels
}

/** The category whose goods are listed: the one chosen on the lowest level. */
export function chosenOf(levels: Level[]): Category | undefined {
  const lowest = levels.at(-1)
  return lowest?.entries[lowest.cur]
}
