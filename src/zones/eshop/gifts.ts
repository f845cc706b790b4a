import { handoverKey } from '@/app/handover'
import type { GiftRecord } from '@/families/records/gifts'
import { above0 } from '@/families/records/lines'
import type { ReleaseRecord } from '@/families/records/release'

/** What the member is asked before any gift of this zone's receipts, whichever warehouse they lie in. */
export const giftQuestion = 'E仓单属于提货凭证，你确认要将E仓单转赠吗？'

/** The costs of a gift out of the lock or the freeze warehouse. Some gifts destroy receipts besides those given. */
export const warehouseCosts = ({ fee, loss_bestow_type_num: loss, loss_bestow_type_num_all: all }: GiftRecord) => ({
  手续费: fee,
  ...(above0(loss) && { 销毁数量: loss, 实际扣除数量: all }),
})

export const giftFee = ({ fee }: GiftRecord) => ({ '手续费：': above0(fee) && `￥${fee}` })

/** The release order whose 我要转赠 was tapped last. */
export const releaseToGive = handoverKey<ReleaseRecord>('ReleaseToGive')
