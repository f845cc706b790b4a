import type { Fields } from '@/app/client'
import type { Amount } from '@/app/values'
import type { PickupGoods } from '@/families/pickup/pickup'

/** What the server tells of a send-out. Part of it is settled in goods, which the member picks up. */
export interface SendOutFigures extends PickupGoods {
  credit1_price?: Amount
  now_price?: Amount
  /** The fee in yuan. */
  e_credit_send_hxq_fee_num?: Amount
  /** What this send-out settles, and what the member has to settle already. */
  e_credit_settlement_num?: Amount
  rest_num?: Amount
  need_msg?: string
}

/** How every send-out is posted and ends: spread it into `useMove`. */
export const sendOutPost = (fields: () => Fields) =>
  ({
    route: 'member.send_hxq_stock',
    fields: (password: string) => ({ ...fields(), password }),
    singleAttempt: true,
    success: '申请兑出成功',
  }) as const
