import { ref } from 'vue'
import { joinInvitation, splitInvitation, type Channel } from './invitation'
import { usePage } from '@/app/page'

/** The field for the invitation code. Whoever came by an invitation of the member `mid` finds it filled in. */
export function useInvitation(mid: string | undefined, channel?: Channel) {
  const { send } = usePage()
  const yqm = ref('')
  let isLost = false

  async function getCode() {
    isLost = false
    const reply = await send('account.getcode', { mid }, { report: 'silent', onNetworkError: () => (isLost = true) })
    if (!reply) return
    const code = reply.message ?? ''
    yqm.value ||= channel?.team_index ? joinInvitation(code, channel) : code
  }
  if (mid) void getCode()

  /** Asks again where the reply got lost. A code that the member has cleared stays cleared. */
  async function getLostCode() {
    if (isLost && !yqm.value) await getCode()
  }

  return { yqm, getLostCode, invitation: () => splitInvitation(yqm.value, channel) }
}
