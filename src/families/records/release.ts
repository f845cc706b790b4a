import { numberOf, type Amount, type Code, type Id } from '@/app/values'

export type ReleaseTotals = Partial<Record<'amount_has' | 'amount_left' | 'amount_change' | 'amount_bestow', Amount>>

/** A quantity of an asset that the server pays out to the member bit by bit. */
export interface ReleaseRecord extends ReleaseTotals {
  id: Id
  order_sn?: string
  status?: Code
  status_text?: string
  walletsn?: string
  walletprice?: Amount
  amount?: Amount
  change_green_credit?: Amount
  remark?: string
  create_time?: string
}

interface Outflow {
  label: string
  /** The field of an order that holds the quantity, and the field of a reply that holds the total. */
  field: 'change_green_credit' | 'amount_change' | 'amount_bestow'
  total?: keyof ReleaseTotals
  /** The status of an order that has left whole in this way. */
  status?: number
}

/** The ways in which a quantity leaves a release order without being paid to the member. */
export const outflows = {
  converted: { label: '已转换', field: 'change_green_credit' },
  transferred: { label: '已划转', field: 'amount_change', total: 'amount_change' },
  gifted: { label: '已转赠', field: 'amount_bestow', total: 'amount_bestow', status: 5 },
} satisfies Record<string, Outflow>
export type OutflowName = keyof typeof outflows

export const outflowOf = (name?: OutflowName): Outflow | undefined => name && outflows[name]

/** Zero comes in several spellings; the card writes a missing total in one. */
const unlessZero = (total: Amount) => (numberOf(total) ? total : undefined)

/** The totals over a list of orders or payments, by their labels. */
export function totalsOf(totals: ReleaseTotals, name?: OutflowName): Record<string, Amount> {
  const outflow = outflowOf(name)
  return {
    已释放: unlessZero(totals.amount_has),
    ...(outflow?.total && { [outflow.label]: unlessZero(totals[outflow.total]) }),
    待释放: unlessZero(totals.amount_left),
  }
}
