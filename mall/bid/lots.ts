import { amount, cents, sessionState, type Session } from '../core/index.ts'
import { goods, type Goods } from '../core/shop/index.ts'

/** The goods that are traded: those that keep, and whose price has a grade. */
export const wares = goods.filter(({ merchid, marketprice: yuan }) => merchid > 1 && +yuan >= 40 && +yuan < 400)

/** Goods that a member has listed. Its place is the id of a session, or one of the areas. */
export interface Lot extends Pick<Goods, 'id' | 'title' | 'content'> {
  place: number
  thumb: string
  /** In cents. */
  price: number
  is_send: 0 | 1
  isSold: boolean
}

export const areas = { special: 21, mall: 22, designated: 23 }
/** How many lots each place has. The ids of a place's lots count up from its own times 1000. */
const sizes = {
  1: 104,
  2: 45,
  3: 45,
  4: 45,
  5: 5,
  11: 14,
  [areas.special]: 26,
  [areas.mall]: 24,
  [areas.designated]: 2,
}

export const marketOf = sessionState(() =>
  Object.entries(sizes).flatMap(([key, size]) =>
    Array.from({ length: size }, (_, n): Lot => {
      const place = Number(key)
      const { title, thumbs, content, marketprice } = wares[(n * 7 + place * 3) % wares.length]!
      return {
        id: place * 1000 + n + 1,
        place,
        title,
        thumb: thumbs[0]!,
        content,
        // Each resale has added three percent.
        price: Math.round(cents(marketprice) * 1.03 ** (1 + (n % 9))),
        is_send: n % 3 === 2 ? 0 : 1,
        isSold: place < areas.special && n % 11 === 4,
      }
    }),
  ),
)

export const lotsOf = (visit: Session, place: number | string) =>
  marketOf(visit).filter((lot) => lot.place === Number(place))

/** The T receipts that goods of this price cost, in hundredths. */
export const receiptsFor = (price: number) => Math.ceil(price / 500)

export const lotRow = ({ id, title, thumb, price, isSold }: Lot) => ({
  id,
  title,
  thumb,
  product_num: 1,
  now_price: amount(price),
  credit_cost: amount(receiptsFor(price)),
  status: isSold ? 2 : 1,
})

/** Prices in cents. */
export const grades = [
  { id: 1, title: '入门档', min: 4000, max: 8000 },
  { id: 2, title: '优选档', min: 8000, max: 12_000 },
  { id: 3, title: '精品档', min: 12_000, max: 20_000 },
  { id: 4, title: '臻品档', min: 20_000, max: 30_000 },
  { id: 5, title: '典藏档', min: 30_000, max: 40_000 },
]
export const gradeRows = grades.map(({ id, title, min, max }) => ({
  id,
  title,
  min_price: min / 100,
  max_price: max / 100,
}))
export const isInGrade = ({ min, max }: (typeof grades)[number], price: number) => price >= min && price < max

export const waresIn = (grade: (typeof grades)[number]) =>
  wares.filter(({ marketprice }) => isInGrade(grade, cents(marketprice)))

export const pickupPoint = {
  id: 1,
  title: '澜禾集市福州仓',
  name: '陈主管',
  mobile: '0591-83001266',
  province: '福建省',
  city: '福州市',
  area: '仓山区',
  address: '金山工业区桔园洲园27号楼一层提货处',
}
