/** A column of a sort bar, and the key that the server sorts by. */
export interface SortColumn {
  label: string
  order: string
  /** The column draws no arrows. */
  plain?: true
}

export const byPrice: SortColumn = { label: '价格', order: 'minprice' }
export const bySales: SortColumn = { label: '销量', order: 'salesreal' }
const byId: SortColumn = { label: '综合', order: 'id', plain: true }

/** The sort bar of most category browsers. */
export const browserColumns: SortColumn[] = [{ ...byId, order: '' }, byPrice, bySales]
/** The sort bar of the zones' searches. */
export const zoneColumns = [byId, bySales, byPrice]
/** The sort bar of shops whose goods have a `start_price`: the F-mall, the contribution and exchange shops. */
export const startPriceColumns = [byId, { ...bySales, order: 'sale_end_num' }, { ...byPrice, order: 'start_price' }]

/** The column tapped last, and what is sent for it. */
export interface Sort {
  column: number
  order: string
  by: '' | 'asc' | 'desc'
}

export const unsorted: Sort = { column: 0, order: '', by: '' }

const next = { '': 'asc', asc: 'desc', desc: '' } as const

/** Taps on one column sort up, down and not at all; another column begins with up. */
export const tapColumn = (sort: Sort, columns: SortColumn[], column: number): Sort => ({
  column,
  order: columns[column]!.order,
  by: column === sort.column ? next[sort.by] : 'asc',
})
