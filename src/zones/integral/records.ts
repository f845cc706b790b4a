import type { Fields } from '@/app/client'
import type { Amount, Code, Id } from '@/app/values'
import { useRecords } from '@/families/records/useRecords'

/** Pledged points, which are released day by day. */
export interface Pledge {
  id?: Id
  pledge_credit1?: Amount
  /** How much is being released. */
  amount?: Amount
  /** 0: still pledged. */
  status?: Code
  day_has?: Amount
  day_total?: Amount
  createtime?: string
}

export const noRecords = '您还没有相关记录哦'

/** The lists of the older wallet have no date filter, and start from the top each time they show. */
export const useWalletRecords = <Row>(route: string, fields?: () => Fields) =>
  useRecords<Row>(route, { fields, dates: false, reload: 'top' })
