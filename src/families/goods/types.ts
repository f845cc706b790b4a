/** A picture's URL, or a record that holds it. */
export type Picture = string | { thumb?: string }

/** A sale that begins or ends soon. The seconds count from the moment when the record was made. */
export interface SaleCountdown {
  tip: string
  seconds: number
}
