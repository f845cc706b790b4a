import type { Amount } from '@/app/values'

/** Someone whom the member has brought in, with what that person has done in one zone. */
export interface ChannelMember {
  avatar?: string
  nickname?: string
  fans?: Amount
  order_num?: Amount
  order_flowing?: Amount
}
