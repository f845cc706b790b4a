import type { Fields } from '@/app/client'
import type { Amount } from '@/app/values'

/** One conversion of an asset into another. The fee and the total deducted are in the asset that was given. */
export interface ChangeLogEntry {
  change_credit_num: Amount
  gain_credit_num: Amount
  loss_change_credit_num_fee: Amount
  loss_change_credit_num_all: Amount
  create_time?: string
}

/** The `route` and `fields` of a `ConversionRecords` that lists the conversions between two assets. */
export const changeLog = (change_credit_type: string, gain_credit_type: string) => ({
  route: 'member.credit_all_change_log',
  fields: (dates: Fields) => ({ ...dates, change_credit_type, gain_credit_type }),
})
