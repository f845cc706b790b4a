import type { Amount, Code } from '@/app/values'

/** A tab of an income screen: its label, what it sends as `type`, and the field of its total. */
export type IncomeKind = [label: string, type: number, total: `total_${string}`]

export interface IncomeSummary {
  [total: `total_${string}`]: Amount
  level_name?: string
  ryb_level_name?: string
  /** The listing trade's levels. */
  status?: string[]
  profit_count?: { name?: string; value?: Amount }[]
  profit_type?: { name?: string; value?: Code }[]
}

export interface IncomeLine {
  sn?: string
  date?: string
  price?: Amount
  type_name?: string
  remark?: string
  type?: Code
  sendtime?: string
  send_mod_text?: string
}

/** What a row says beside its amount. */
export type IncomeEntry = (line: IncomeLine) => { text?: string; time?: string; caption?: string }

const orderNumber = ({ sn }: IncomeLine) => `订单号：${sn ?? ''}`

export const orderEntry: IncomeEntry = (line) => ({ text: orderNumber(line), time: line.date, caption: line.type_name })
export const remarkEntry: IncomeEntry = (line) => ({ text: line.remark || orderNumber(line), time: line.date })

/** The two level lines that several zones share. There is no summary before the first reply. */
export const currentLevel = (summary?: IncomeSummary) => `当前等级：${summary ? (summary.level_name ?? '') : '普通'}`
export const levelOrNone = (name?: string) => `当前等级 ${name || '暂无等级'}`
