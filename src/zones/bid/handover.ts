import { handoverKey } from '@/app/handover'
import type { Id } from '@/app/values'

/** The route that serves the goods of the session entered last. The server names it at each entry. */
export const bid_goods_link = handoverKey<string>('bid_goods_link')
/** The member's id, which that route expects. */
export const user_id = handoverKey<Id>('user_id')
