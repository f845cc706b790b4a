import type { Amount } from '@/app/values'

/** A picture's URL, or a record that holds it. */
export type Picture = string | { thumb?: string }

/** A sale that begins or ends soon: at a moment, in seconds since 1970, or so many seconds after the reply. */
export type SaleCountdown = { tip: string } & (
  { until: Amount; seconds?: undefined } | { until?: undefined; seconds: number }
)
