import type { GiftRecord } from '@/families/records/gifts'
import { above0 } from '@/families/records/lines'

/** What the member is asked before any gift of this zone's receipts, whichever warehouse they lie in. */
export const giftQuestion = 'E仓单属于提货凭证，你确认要将E仓单转赠吗？'

export const giftFee = ({ fee }: GiftRecord) => ({ '手续费：': above0(fee) && `￥${fee}` })
