import type { Id } from '@/app/values'

/** The channel of a member in which someone is invited. */
export interface Channel {
  e_team: Id
  team_index: Id
}

/** A channel as the server lists it for the member who invites. */
export interface InviteChannel {
  name: string
  user_id: Id
  team_index: Id
}

/** An invitation code that names its channel, as posters print it. */
export const joinInvitation = (yqm: string, { e_team, team_index }: Channel) => [yqm, e_team, team_index].join('_')

/** What an invitation code stands for. One that names no channel belongs to the channel that the newcomer came by. */
export function splitInvitation(code: string, fallback: Channel = { e_team: '', team_index: '' }) {
  const parts = code.split('_').map((part) => part.trim())
  const [yqm = '', e_team = '', team_index = ''] = parts
  return parts.length === 3 ? { yqm, e_team, team_index } : { yqm, ...fallback }
}
