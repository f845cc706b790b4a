import { isOn, isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'

export const HoldingStatus = { held: 0, onSale: 1, sold: 2, unsold: 3, toCollect: 4, applying: 5, pledged: 6 } as const
const { held, onSale, sold, unsold, toCollect, applying, pledged } = HoldingStatus

/** Goods that the member holds from a listing purchase. */
export interface ListingHolding {
  id: Id
  status: Code
  statusstr?: string
  /** The numbers of its purchases, and of its sale. */
  ordersn?: { ordersn?: string }[]
  sale_ordersn?: string
  thumb?: string
  title?: string
  product_num?: Amount
  price?: Amount
  /** On sale: whether today or on which date, and what the member earns. */
  today?: Flag
  session_time?: string
  profit_owner?: Amount
  /** Sold: to whom and for how much. */
  nickname?: string
  userid?: Id
  now_price?: Amount
  /** 0: no delivery was applied for; -1: it was refused. */
  is_deliver?: Code
  /** Unsold goods may be offered again. */
  is_sale?: Flag
  /** It is consigned to the mall, not resold. */
  is_special_mall?: Flag
  /** Too valuable to be resold whole. */
  is_high?: Flag
  /** It stands in the special selection. */
  special_goods?: Flag
}

export type HoldingMove = '转售' | '重新转售' | '寄售' | '一键置换' | '拆单' | '提货'

/** What the member can do with a holding now, in the order of the buttons. */
export function movesOf(holding: ListingHolding) {
  const status = numberOf(holding.status)
  const delivery = numberOf(holding.is_deliver)
  const isConsigned = isOn(holding.is_special_mall)
  const isHigh = isOn(holding.is_high)
  const isFree = (status === held && delivery === 0) || (status === unsold && isOn(holding.is_sale))
  const wasRefused = status === held && delivery === -1
  const offered: Record<HoldingMove, boolean> = {
    转售: isFree && !isConsigned && !isHigh,
    重新转售: wasRefused && !isConsigned && !isHigh,
    寄售: (isFree || wasRefused) && isConsigned,
    一键置换: status === held || status === unsold || status === toCollect,
    拆单: (status === held || status === unsold) && isHigh,
    提货: isFree || status === toCollect,
  }
  return (Object.keys(offered) as HoldingMove[]).filter((move) => offered[move])
}

export const numbersOf = ({ status, sale_ordersn = '', ordersn = [] }: ListingHolding) =>
  isSame(status, sold) ? [sale_ordersn] : ordersn.map((entry) => entry.ordersn ?? '')

/** What the foot of a card says: where the holding stands, and what it brings. */
export function footOf(holding: ListingHolding): { notes: string[]; gain?: string } {
  const { today, session_time = '', profit_owner, nickname = '', userid = '', now_price } = holding
  switch (numberOf(holding.status)) {
    case onSale:
      return {
        notes: [isOn(today) ? '今日转售中' : `已选日期：${session_time}`],
        gain: `转售收益：${profit_owner ?? ''}`,
      }
    case sold:
      return { notes: [`买家昵称：${nickname}`, `买家ID：${userid}`], gain: `售出：${now_price ?? ''}` }
    case applying:
      return { notes: ['申请中'] }
    case pledged:
      return { notes: ['质押中'] }
    default:
      return { notes: [] }
  }
}
