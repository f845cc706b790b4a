import { numberOf, type Amount } from '@/app/values'

export interface SpecItem {
  id: Amount
  title: string
  thumb?: string
}

/** One thing to choose, such as a colour, with what there is to choose from. */
export interface GoodsSpecGroup {
  title: string
  items: SpecItem[]
}

/** One combination that can be bought. */
export interface GoodsOption {
  id: Amount
  /** The ids of its items, joined by "_" in any order. */
  specs: string
  title: string
  stock: Amount
  marketprice: Amount
  member_discount: Amount
}

/** The item chosen in each group, or nothing where the member has yet to choose. */
export type Choice = (SpecItem | undefined)[]

const key = (ids: Amount[]) =>
  ids
    .map(numberOf)
    .sort((a, b) => a - b)
    .join('_')

/** The option that consists of the chosen items. */
export function findOption<Option extends { specs: string }>(options: Option[], choice: Choice) {
  const chosen = key(choice.map((item) => item?.id))
  return options.find(({ specs }) => key(specs.split('_')) === chosen)
}

export const choiceOf = ({ specs }: { specs: string }, groups: GoodsSpecGroup[]): Choice =>
  groups.map(({ items }) => items.find(({ id }) => specs.split('_').includes(String(id))))

/** What a tap on an item makes of a choice. An option that has too few pieces is refused: its group opens again. */
export function pick<Option extends { specs: string }>(
  before: Choice,
  group: number,
  item: SpecItem,
  { options, isEnough }: { options: Option[]; isEnough: (option: Option) => boolean },
) {
  const choice = before.with(group, item)
  const option = findOption(options, choice)
  const refused = !!option && !isEnough(option)
  return refused ? { choice: choice.with(group, undefined), refused } : { choice, option, refused }
}

/** How many pieces one purchase may take: at least one, at most what is in stock, and no more than any limit above 0. */
export function quantityBounds(stock: Amount, least: Amount, ...limits: Amount[]) {
  const caps = limits.map(numberOf).filter((limit) => limit > 0)
  return { min: Math.max(1, numberOf(least)), max: Math.min(numberOf(stock), ...caps) }
}
