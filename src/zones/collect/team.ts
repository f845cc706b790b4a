import { ref } from 'vue'
import { handoverKey } from '@/app/handover'
import type { Amount, Code, Id } from '@/app/values'
import { useRecords } from '@/families/records/useRecords'

export interface Person {
  avatar?: string
  nickname?: string
  mobile?: string
}
/** Who registered by mobile has no nickname. */
export const nameOf = ({ nickname, mobile }: Person = {}) => nickname || mobile

/** The values of `change_agent_status`: not placed yet, placed by this member, placed here by another. */
export const PlacementStatus = { open: 0, placed: 1, received: 2 }

export interface PlacementInfo extends Person {
  is_change_agent_time?: string
}

export interface TeamMemberRow extends Person {
  id: Id
  createtime?: string
  inc_user?: Amount
  /** What this one has booked, and what this one's team has. */
  flowing?: Amount
  all_flowing?: Amount
  change_agent_status?: Code
  change_agent_info?: PlacementInfo
  /** 1: others may be placed under this one. */
  is_node?: Code
}

type TeamSummary = Partial<Record<'gather_level_name' | 'all_flowing' | 'team_success_num' | 'team_num', Amount>>

/** The member who is about to be placed. */
export const TeamAssignUser = handoverKey<TeamMemberRow>('TeamAssignUser')

export const levelTabs = { 直推: 1, 间推: 2 }

export function useTeam() {
  const level = ref<Code>(levelTabs.直推)
  const records = useRecords<TeamMemberRow, { info?: TeamSummary }>('gather.get_list', {
    fields: () => ({ level: level.value }),
    dates: false,
    reload: 'top',
  })
  return { level, records }
}
