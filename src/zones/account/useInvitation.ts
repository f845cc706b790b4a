import { ref } from 'vue'
import { joinInvitation, splitInvitation, type Channel } from './invitation'
import { usePage } from '@/app/page'

/** The field for the invitation code. Whoever came by an invitation of the member `mid` finds it filled in. */
export function useInvitation(mid: string | undefined, channel?: Channel) {
  const { send } = usePage()
  const yqm = ref('')

  async function getCode() {
    const reply = await send('account.getcode', { mid }, { report: 'silent' })
    if (!reply) return
    const code = reply.message ?? ''
    yqm.value ||= channel?.team_index ? joinInvitation(code, channel) : code
  }
  if (mid) void getCode()

  return { yqm, invitation: () => splitInvitation(yqm.value, channel) }
}
