import { listOf, numberOf, type Amount, type Code } from '@/app/values'
import { packageLetter } from './packages'

export interface ExpressStep {
  step: string
  time: string
}
/** Where the courier's tracking is unavailable, a record with `errno` comes in place of the steps. */
export type ExpressSteps = ExpressStep[] | { errno: Code }

export interface ShippedGoods {
  thumb?: string
  title?: string
  optiontitle?: string
  total?: Amount
}

/** What a tracking screen shows. Each zone makes it from its reply, mostly with one of the functions below. */
export interface Shipment {
  /** All that lies in one package of a split order. */
  contents?: { letter: string; goods: ShippedGoods[] }
  cards: ShipmentCard[]
  steps: ExpressStep[]
}

export interface ShipmentCard {
  number?: string
  courier: string
  status?: string
  goods?: ShippedGoods
}

const stepsOf = (steps?: ExpressSteps) => (Array.isArray(steps) ? steps : [])

/** A tracking reply in the main mall's layout. */
export interface ExpressReply<Goods = ShippedGoods> {
  status?: string
  order?: { expresscom?: string; expresssn?: string }
  goods?: Goods[]
  expresslist?: ExpressSteps
}

/** One card for each goods line, all with the same number. */
export function cardPerLine({ status, order, goods, expresslist }: ExpressReply): Shipment {
  const card = { number: order?.expresssn, courier: order?.expresscom || '其他快递', status }
  const cards = listOf(goods).map((line) => ({ ...card, goods: line }))
  return { cards: cards.length ? cards : [card], steps: stepsOf(expresslist) }
}

/** The `detail` of a tracking reply in the zones' layout. */
export interface ExpressDetail {
  express_sn?: string
  express_name?: string
  express_status?: string
  express_list?: ExpressSteps
}

/** One card, for an order of a single goods. */
export const singleCard = (detail: ExpressDetail | undefined, goods: ShippedGoods): Shipment => ({
  cards: [
    {
      number: detail?.express_sn,
      courier: detail?.express_name || '其他快递',
      status: detail?.express_status,
      goods: { ...goods, total: numberOf(goods.total) || 1 },
    },
  ],
  steps: stepsOf(detail?.express_list),
})

/** One card that stands for all lines, and over it the contents where the parcel is one of several packages. */
export function summaryCard(
  parcel: { number?: string; courier?: string; status?: string; goods?: ShippedGoods[]; steps?: ExpressSteps },
  { sendtype, bundle }: { sendtype: Code; bundle: Code },
): Shipment {
  const goods = listOf(parcel.goods)
  const card = {
    number: parcel.number,
    courier: parcel.courier || '其他物流',
    status: parcel.status || '备货中',
    goods: goods[0] && { ...goods[0], total: goods.length },
  }
  const contents = numberOf(sendtype) > 0 ? { letter: packageLetter(bundle), goods } : undefined
  return { contents, cards: [card], steps: stepsOf(parcel.steps) }
}
