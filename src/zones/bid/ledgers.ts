import type { Fields } from '@/app/client'
import { formatTimestamp } from '@/app/format'
import type { CreditLogEntry } from '@/families/records/entries'
import { creditLogEntry, type Ledger } from '@/families/records/ledgers'

export const fundEntry = (row: CreditLogEntry) => ({
  ...creditLogEntry(row),
  time: formatTimestamp(row.createtime ?? ''),
})

/** The ledger of a side fund. It has no filters, and its times may be time stamps. */
export const fundLog = (route: string, fields: Fields = {}): Ledger<CreditLogEntry> => ({
  route,
  fields: () => fields,
  dates: false,
  entry: fundEntry,
})
