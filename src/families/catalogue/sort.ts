/** A column of a sort bar, and the key that the server sorts by. */
export interface SortColumn {
  label: string
  order: string
  /** The column draws no arrows. */
  plain?: true
}

export const byPrice: SortColumn = { label: '价格', order: 'minprice' }
export const bySales: SortColumn = { label: '销量', order: 'salesreal' }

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
