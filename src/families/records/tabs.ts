import type { Code } from '@/app/values'

/** What each tab sends, by its label. */
export type Tabs = Record<string, Code>

/** The value of the tab at a position that a query names; the first tab's where there is no such tab. */
export const tabAt = (tabs: Tabs, position?: string) => Object.values(tabs)[Number(position)] ?? Object.values(tabs)[0]
