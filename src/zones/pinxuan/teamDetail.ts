import { handoverKey } from '@/app/handover'
import type { ChannelMember } from '@/families/channel/channel'

interface PinxuanChannelMember extends ChannelMember {
  /** The highest level that the member has reached. */
  tags?: string
  ryb_level_name?: string
}

/** The row of the channel list that was tapped last. */
export const TeamDetail = handoverKey<PinxuanChannelMember>('TeamDetail')
