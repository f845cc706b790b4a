/*
 * Builds the catalogue once, on import, from the indented text in `shelves`. The loop at the end
 * keeps the current department, aisle and shelf in `path`, and turns each goods line into a record
 * filed under them. A terms line below it then adds choices and limits, and replaces prices and
 * stock where there are choices. The resulting `goods` and `categories` are shared by all
 * importers, so a change to a record shows everywhere.
 */
import { amount, cents } from '../money.ts'
import { icon, picture } from '../pictures/pictures.ts'
import { shelves } from './shelves.ts'

export interface Category {
  id: number
  name: string
  advimg: string
}

export interface SpecGroup {
  title: string
  items: { id: number; title: string; thumb: string }[]
}

/** One combination that can be bought: an item of each group, whose ids are joined by '_'. */
export interface Option {
  id: number
  specs: string
  title: string
  stock: number
  marketprice: string
  member_discount: string
}

/** A goods record as lists and detail screens read it. Amounts are text with two decimals. */
export interface Goods {
  id: number
  title: string
  subtitle: string
  /** Square, upright or flat, as shops upload them; `thumbs` are square. */
  thumb: string
  thumbs: string[]
  marketprice: string
  productprice: string
  minprice: string
  maxprice: string
  salesreal: number
  total: number
  minbuy: number
  maxbuy: number
  /**
   * The term `max` sets this one; `maxbuy` stays 0.
   */
  usermaxbuy: number
  /** Shopping gold that can be used on it. */
  coin: number
  source_type: number
  /**
   * 1 if the promise in force at its line contains '七天', otherwise 0.
   */
  seven: number
  unit: string
  content: string
  specs: SpecGroup[]
  options: Option[]
  merchid: number
  /** Its department, aisle and shelf. */
  cates: number[]
}

/**
 * A goods gets its shop through the name of its department, so each department with goods must be
 * listed here, or loading throws. The logo is picked by id, which therefore has to count up from
 * 1.
 */
export const shops = [
  {
    id: 1,
    merchname: '澜禾鲜生',
    departments: ['新鲜水果', '蔬菜肉蛋', '海鲜水产'],
    address: '鼓楼区五四路128号',
    lat: 26.0935,
    lng: 119.3037,
  },
  {
    id: 2,
    merchname: '禾仓食品旗舰店',
    departments: ['粮油调味', '休闲零食', '酒水茶饮'],
    address: '台江区江滨中大道56号',
    lat: 26.0486,
    lng: 119.3312,
  },
  {
    id: 3,
    merchname: '澜禾生活馆',
    departments: ['居家日用', '厨房用品', '个护美妆', '母婴玩具'],
    address: '仓山区浦上大道272号',
    lat: 26.0367,
    lng: 119.2758,
  },
  {
    id: 4,
    merchname: '云桥数码服饰专营店',
    departments: ['数码配件', '服饰鞋包', '手机通讯'],
    address: '晋安区福新中路89号',
    lat: 26.0829,
    lng: 119.3321,
  },
].map((shop) => ({
  ...shop,
  province: '福建省',
  city: '福州市',
  mobile: `0591-0000100${shop.id}`,
  logo: icon(['strawberry', 'sheaf-of-rice', 'potted-plant', 'headphone'][shop.id - 1]!),
}))

/**
 * Ids count up from 1001 in the order of the text. A line inserted in the middle shifts all later
 * ids, and with them what the sample cart and favourites refer to.
 */
export const goods: Goods[] = []

/** The departments, the aisles of each department and the shelves of each aisle. */
export const categories = {
  parent: { 0: [] } as Record<number, Category[]>,
  children: {} as Record<number, Category[]>,
  grandchildren: {} as Record<number, Category[]>,
}

export const goodsById = (id: number | string) => goods.find((item) => item.id === Number(id))

/** The goods of a department, an aisle or a shelf. */
export const goodsIn = (cate: number | string) => goods.filter(({ cates }) => cates.includes(Number(cate)))

export const shopOf = ({ merchid }: Goods) => shops.find(({ id }) => id === merchid)!

const split = (text: string, by: string) => text.split(by).map((part) => part.trim())

function describe(things: string, title: string, subtitle: string, promise: string) {
  // The URL stands in `data-lazy` instead of `src`, so a browser doesn't load the picture by
  // itself. The catalogue's test finds the pictures by this attribute.
  const show = (url: string) => `<p><img data-lazy="${url}" alt="${title}"></p>`
  return `<h3>${title}</h3><p>${subtitle}</p>${show(picture(things, 'wide', 3))}${show(picture(things, 'tall', 2))}
<section style="display: flex; width: 750px"><img data-lazy="${picture(things, 'square', 4)}" style="width: 300px">
<p style="margin-left: 20px"><strong>购买须知</strong><br>${promise}</p></section>`
}

function newGoods(id: number, line: string[], [department, ...aisleAndShelf]: Category[], promise: string): Goods {
  const [title = '', subtitle = '', things = '', prices = '', sales] = line
  const [price = '', oldPrice = ''] = prices.split('/')
  // Shape and stock are derived from the id, so they are the same at every start: goods 1001 is
  // 'tall' (1001 % 5 = 1) and has 20 + 77 = 97 pieces.
  const shape = (['square', 'tall', 'square', 'wide', 'square'] as const)[id % 5]
  return {
    id,
    title,
    subtitle,
    thumb: picture(things, shape),
    thumbs: [1, 2, 3, 4].map((view) => picture(things, 'square', view)),
    marketprice: price,
    productprice: oldPrice,
    minprice: price,
    maxprice: price,
    salesreal: Number(sales),
    total: 20 + ((id * 37) % 480),
    minbuy: 0,
    maxbuy: 0,
    usermaxbuy: 0,
    coin: 0,
    source_type: 4,
    seven: Number(promise.includes('七天')),
    unit: '件',
    content: describe(things, title, subtitle, promise),
    specs: [],
    options: [],
    merchid: shops.find(({ departments }) => departments.includes(department!.name))!.id,
    cates: [department!, ...aisleAndShelf].map(({ id }) => id),
  }
}

/** Applies what stands below a goods line: its choices, their exceptions and its limits. */
function applyTerms(item: Goods, terms: string) {
  // Surcharges in cents by the id of the choice. They last for one call, so all choices of a goods
  // belong on one line.
  const extra = new Map<number, number>()
  const never: string[][] = []
  const soldOut: string[][] = []

  for (const term of split(terms, ';')) {
    // A term that begins with none of these words opens a group: its title, then its choices,
    // separated by spaces.
    const [, rule, value = ''] = /^(no|sold out|stock|min|max|coin) (.+)$/.exec(term) ?? []
    if (rule === 'no') never.push(value.split('/'))
    else if (rule === 'sold out') soldOut.push(value.split('/'))
    else if (rule === 'stock') item.total = Number(value)
    else if (rule === 'min') item.minbuy = Number(value)
    else if (rule === 'max') item.usermaxbuy = Number(value)
    else if (rule === 'coin') item.coin = Number(value)
    else {
      const [title = '', ...choices] = term.split(' ')
      const items = choices.map((choice, n) => {
        // '2XL+6' is 2XL with a surcharge of 6, while 'A+B' stays a name with none.
        const [title = '', more = '0'] = choice.split(/\+(?=[\d.]+$)/) // a name may hold a plus as well
        // Each group has room for 20 choices: goods 1001 numbers its first group from 100100 and
        // its second from 100120. More would overwrite surcharges of the next group.
        const id = item.id * 100 + item.specs.length * 20 + n
        extra.set(id, cents(more))
        return { id, title, thumb: '' }
      })
      item.specs.push({ title, items })
    }
  }
  if (!item.specs.length) return

  const price = cents(item.marketprice)
  // All parts of a rule must be among the chosen titles, in any order; a rule of one part hits
  // each combination that has it.
  const isOneOf = (chosen: SpecGroup['items'], rules: string[][]) =>
    rules.some((parts) => parts.every((part) => chosen.some(({ title }) => title === part)))
  // Starts from one empty combination and extends it group by group, the last group varying
  // fastest: two colours and three sizes give six.
  const combinations = item.specs.reduce<SpecGroup['items'][]>(
    (begun, { items }) => begun.flatMap((chosen) => items.map((next) => [...chosen, next])),
    [[]],
  )
  for (const [n, chosen] of combinations.entries()) {
    if (isOneOf(chosen, never)) continue
    const cost = chosen.reduce((sum, { id }) => sum + extra.get(id)!, price)
    // `n` also counts the combinations that are left out, so excluding one leaves a gap in the ids
    // and doesn't renumber the rest.
    item.options.push({
      id: item.id * 100 + n,
      specs: chosen.map(({ id }) => id).join('_'),
      title: chosen.map(({ title }) => title).join('+'),
      stock: isOneOf(chosen, soldOut) ? 0 : 8 + (((item.id + n) * 37) % 190),
      marketprice: amount(cost),
      member_discount: amount(Math.round(cost * 0.95)),
    })
  }
  const costs = item.options.map(({ marketprice }) => cents(marketprice))
  // Sold-out options count here too. At least one combination must remain, since the minimum of
  // nothing is Infinity.
  item.marketprice = item.minprice = amount(Math.min(...costs))
  item.maxprice = amount(Math.max(...costs))
  // Replaces whatever a `stock` term has set.
  item.total = item.options.reduce((sum, { stock }) => sum + stock, 0)
}

const path: Category[] = []
let promise = ''
for (const line of shelves.trim().split('\n')) {
  // Two spaces make one level. A blank line within the text has no level and makes loading throw.
  const depth = line.search(/\S/) / 2
  const columns = split(line, '|')
  if (depth === 4) applyTerms(goods.at(-1)!, line.trim())
  else if (depth === 3) goods.push(newGoods(1001 + goods.length, columns, path, promise))
  else {
    const above = path[depth - 1]?.id ?? 0
    const siblings = ([categories.parent, categories.children, categories.grandchildren][depth]![above] ??= [])
    const [name = '', thing = '', words] = columns
    // A promise holds from its line on, even into later departments, until another line brings its
    // own.
    promise = words ?? promise
    // Cuts off the deeper levels as well, so goods never keep an aisle or shelf of the previous
    // branch. Ids append two digits per level: department 3, its second aisle 302, that aisle's
    // first shelf 30201. This leaves room for 99 siblings.
    path.splice(depth, 3, { id: above * 100 + siblings.length + 1, name, advimg: icon(thing) })
    siblings.push(path[depth]!)
  }
}
