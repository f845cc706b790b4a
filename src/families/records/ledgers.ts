import type { Fields } from '@/app/client'
import { numberOf, type Amount, type Code, type Sparse } from '@/app/values'
import type { CreditLogEntry } from './entries'
import type { Tabs } from './tabs'
import type { DateField, Reload } from './useRecords'

/** A log of the server: how it is asked, and how its rows are read. */
export interface Ledger<Row> {
  route: string
  /** What is sent between the page and the dates. `tab` is the value of the chosen tab. */
  fields?: (tab?: Code) => Fields
  /** The field of the first day, if not `start_time`; `false` for a log without a date filter. */
  dates?: DateField | false
  /** An amount has the colour of its sign, unless the row names a `tone`. */
  entry: (row: Sparse<Row>) => { text?: string; time?: string; amount: Amount; tone?: 'gain' | 'loss' }
}

export const creditLogEntry = (row: CreditLogEntry) => ({ text: row.remark, time: row.createtime, amount: row.num })

/** The common ledger of an asset. */
export const creditLog = (credit_type: string): Ledger<CreditLogEntry> => ({
  route: 'auction.log.get_credit_log',
  fields: (type) => ({ credit_type, type }),
  entry: creditLogEntry,
})

const zoneLog =
  (route: string) =>
  (type: string): Ledger<{ remark?: string; create_time?: string; num?: Amount }> => ({
    route,
    fields: (status) => ({ type, status }),
    entry: (row) => ({ text: row.remark, time: row.create_time, amount: row.num }),
  })

/** The ledgers of the A receipt zone and of the F-mall, which take the asset in `type` and the direction in `status`. */
export const aCreditsLog = zoneLog('a_credit.a_credits_log')
export const fCreditsLog = zoneLog('f_shop.f_credits_log')

/** What went to 岑衡所 and came from it. Without `fields` it lists T receipts. */
export const sendOutLog = (fields: Fields = {}): Ledger<CreditLogEntry> => ({
  route: 'member.send_hxq_stock_log',
  fields: (type) => ({ type, ...fields }),
  entry: creditLogEntry,
})

/** Exchanges of T receipts for fuel, as one of the two assets saw them. */
export const fuelExchangeLog = (
  type: 'fuel' | 'credit1',
): Ledger<{ remark?: string; date?: string; price?: Amount }> => ({
  route: 'member.fuel.credit1_to_fuel_log',
  fields: () => ({ type }),
  entry: (row) => ({ text: row.remark, time: row.date, amount: row.price }),
})

/** The older log of T receipts, available or frozen. */
export const memberLog = (
  type: 'credit1' | 'frozen_credit1',
): Ledger<{ title?: string; createtime?: string; money?: Amount }> => ({
  route: 'member.log.get_list',
  fields: () => ({ type }),
  dates: false,
  entry: (row) => ({ text: row.title, time: row.createtime, amount: row.money }),
})

export const gainTabs = { 全部: '', 获得: 1, 消耗: -1 }
export const incomeTabs = { 全部: '', 收入: 1, 支出: -1 }
export const sendOutTabs = { 全部: '', 兑入: 1, 兑出: 2 }

/** How a ledger looks and when it loads. A screen names a preset and overrides what is special about it. */
export interface LedgerOptions {
  /** Stands over the list, beside the chosen dates. Without one the date filter is in the title bar. */
  heading?: string
  /** `null` for a ledger without tabs. */
  tabs?: Tabs | null
  /** What is sent as the direction until a tab is tapped. */
  firstTab?: Code
  /** Writes "+" before a 0 as well. */
  plusOnZero?: boolean
  /** The word under an amount. */
  caption?: (amount: number) => string
  reload?: Reload
  empty?: string
}

const incomeOrSpending = (amount: Amount) => (numberOf(amount) < 0 ? '支出' : '收入')

export const ledgerPresets = {
  /** Under a heading, often with a card of the available amount. */
  balance: { heading: '记录明细', tabs: gainTabs, firstTab: '', plusOnZero: true, reload: 'clear' },
  /** Tabs right under the title bar, and 收入 or 支出 under each amount. */
  income: { tabs: incomeTabs, firstTab: '', caption: incomeOrSpending, reload: 'top' },
  /** Under a card whose amount the member can hide. */
  myAsset: {
    heading: '记录明细',
    tabs: gainTabs,
    firstTab: '',
    plusOnZero: true,
    caption: incomeOrSpending,
    reload: 'top',
    empty: '暂无明细记录',
  },
  /** Tabs right under the title bar; loads once. */
  simple: { tabs: gainTabs, firstTab: 0, reload: 'once' },
  /** Under a heading, without tabs. */
  dated: { heading: '明细记录', caption: incomeOrSpending, reload: 'top' },
  /** Nothing but the rows. */
  bare: { caption: (amount) => (amount > 0 ? '收入' : '支出'), reload: 'top', empty: '您还没有相关记录哦' },
} satisfies Record<string, LedgerOptions>
