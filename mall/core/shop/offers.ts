import { nowSeconds } from '../clock.ts'
import type { Member } from '../members.ts'
import { amount, cents } from '../money.ts'
import { categories, goods, type Goods } from './catalogue.ts'

/** Timed sales run for two hours, then rest for two; every seventh goods takes part, half of them in turn. */
const slot = 2 * 3600

export function seckillOf({ id, minprice, total, options }: Goods, now = nowSeconds()) {
  if (id % 7) return
  const turn = Math.floor(now / slot)
  const off = (price: string) => amount(Math.round(cents(price) * 0.8))
  return {
    status: (turn + id / 7) % 2,
    starttime: (turn + 1) * slot,
    endtime: (turn + 1) * slot,
    price: off(minprice),
    total: Math.min(total, 30),
    totalmaxbuy: 2,
    options: options.map(({ id, marketprice, stock }) => ({ optionid: id, price: off(marketprice), total: stock })),
  }
}

export const isInSeckill = (item: Goods) => seckillOf(item)?.status === 0

/** Every seventh goods costs a tenth less for a while. The zones have no such sale. */
export function isDiscounted(item: Goods) {
  const { dezo, egtequ } = specialOf(item)
  return item.id % 7 === 3 && !dezo && !egtequ
}

export const levelOf = ({ account }: Member) => (account ? { levelname: '金禾会员', discount: 9.5 } : undefined)
export const memberPriceOf = (cents: number) => Math.round(cents * 0.95)

/** Order discounts in cents: from this total on, so much off. */
export const steps = [
  [39900, 5000],
  [19900, 2000],
] as const

interface Special {
  /** Handed out in a store: which one, the buyer must say when ordering, or may decide later. */
  store?: 'must' | 'may'
  /** Sold in the dezo zone as well. */
  dezo?: true
  /** Sold in the E special zone as well. */
  egtequ?: true
  /** Sets of gifts, of which the buyer takes one. */
  gifts?: string[][]
  nodispatchareas?: string[]
}

const specials: Record<string, Special> = {
  阳澄湖大闸蟹礼券: { store: 'must' },
  广式双黄白莲蓉月饼礼盒: { store: 'may' },
  连江鲜活南美白对虾: { nodispatchareas: ['新疆维吾尔自治区', '西藏自治区', '青海省', '内蒙古自治区'] },
  五常稻花香大米: { gifts: [['天然竹盐'], ['陕西手工挂面', '魔力海绵擦']] },
  高钙纯牛奶: { gifts: [['大容量吸管杯']] },
  护眼台灯: { dezo: true },
}

/** What holds for all goods of a department. */
const departments: Record<string, Special> = {
  个护美妆: { dezo: true },
  母婴玩具: { dezo: true },
  酒水茶饮: { egtequ: true },
}

export const specialOf = ({ title, cates }: Goods): Special => ({
  ...departments[categories.parent[0]!.find(({ id }) => id === cates[0])!.name],
  ...Object.entries(specials).find(([name]) => title.startsWith(name))?.[1],
})

const share = (cents: number, percent: number) => Math.round((cents * percent) / 100)

/** What a buyer gets for these goods once they have arrived, for every price in cents. */
export function gainsOf(item: Goods, price: number) {
  const asset = item.id % 5
  return {
    credit1: amount(asset === 1 ? share(price, 2) : 0),
    fuel: amount(asset === 2 ? share(price, 1) : 0),
    give_f_expense_credit_price: amount(specialOf(item).dezo ? share(price, 10) : 0),
    e_special_expense_credit_price: amount(specialOf(item).egtequ ? share(price, 30) : 0),
    e_special_credit_tq: amount(specialOf(item).egtequ ? share(price, 10) : 0),
  }
}

/** How much of such a price assets may pay, in cents. */
export function deductsOf({ id }: Goods, price: number) {
  const asset = id % 5
  return {
    credit1: asset === 4 ? share(price, 10) : 0,
    e_credit: asset === 3 ? share(price, 10) : 0,
    expense_credit: asset === 0 ? share(price, 8) : 0,
    fuel: asset === 2 ? share(price, 5) : 0,
  }
}

/** Sets of gifts as the goods page and the checkout read them. */
export const giftSets = (sets: string[][] = [], of = 0) =>
  sets.map((names, n) => {
    const gift = names.map((name) => goods.find(({ title }) => title.startsWith(name))!)
    return {
      id: of * 10 + n + 1,
      title: names.join('+'),
      gift: gift.map(({ id, title, thumbs, marketprice }) => ({ id, title, thumb: thumbs[0]!, marketprice })),
    }
  })

/** The gifts of which a large order gets one. */
export const orderGiftSets = () => giftSets([['魔力海绵擦'], ['天然竹盐']])
