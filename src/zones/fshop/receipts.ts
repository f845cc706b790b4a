import type { Code } from '@/app/values'

/** The receipts that can be turned into F1 points or F rights. */
export type Receipt = 'e_credit' | 'credit1'

export const receiptTabs = { E仓单: 'e_credit', T仓单: 'credit1' } as const
export const receiptExchangeTabs = { E仓单兑换: 'e_credit', T仓单兑换: 'credit1' } as const

/** Empty for any other code. */
export const receiptName = (code?: Code) => Object.entries(receiptTabs).find(([, one]) => one === code)?.[0] ?? ''
