import { numberOf, type Amount, type Id } from '@/app/values'

export interface SpecItem {
  id: Id
  title: string
  thumb?: string
}

/** One thing to choose, such as a colour, with what there is to choose from. */
export interface GoodsSpecGroup {
  title: string
  items?: SpecItem[]
}

/** One combination that can be bought. */
export interface GoodsOption {
  id: Id
  /** The ids of its items, joined by "_" in any order; a single one may come as a number. */
  specs: Id
  title: string
  stock: Amount
  marketprice: Amount
  member_discount: Amount
}

/** The item chosen in each group, or nothing where the member has yet to choose. */
export type Choice = (SpecItem | undefined)[]

const key = (ids: (Id | undefined)[]) =>
  ids
    .map(numberOf)
    .sort((a, b) => a - b)
    .join('_')

/** The option that consists of the chosen items. */
export function findOption<Option extends { specs: Id }>(options: Option[], choice: Choice) {
  const chosen = key(choice.map((item) => item?.id))
  return options.find(({ specs }) => key(String(specs).split('_')) === chosen)
}

export const choiceOf = ({ specs }: { specs: Id }, groups: GoodsSpecGroup[]): Choice =>
  groups.map(({ items }) => items?.find(({ id }) => String(specs).split('_').includes(String(id))))

/** The choice after a tap on an item. An option with too few pieces is refused, which clears the tapped group. */
export function pick<Option extends { specs: Id }>(
  before: Choice,
  group: number,
  item: SpecItem,
  { options, isEnough }: { options: Option[]; isEnough: (option: Option) => boolean },
) {
  const choose = (one?: SpecItem) => before.map((chosen, i) => (i === group ? one : chosen))
  const choice = choose(item)
  const option = findOption(options, choice)
  const refused = !!option && !isEnough(option)
  return refused ? { choice: choose(), refused } : { choice, option, refused }
}
