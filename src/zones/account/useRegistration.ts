import { ref } from 'vue'
import { validateCode, validateInvite, validateMobile, validatePassword } from '@/app/checks'
import type { Channel } from './invitation'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { useInvitation } from './useInvitation'

/** The form in which a newcomer joins: its fields, and the request that sends them. */
export function useRegistration(mid: string | undefined, channel?: Channel) {
  const { submit } = usePage()
  const mobile = ref('')
  const verify_code = ref('')
  const password = ref('')
  const agree_check = ref(false)
  const { yqm, getLostCode, invitation } = useInvitation(mid, channel)

  const validators = {
    mobile: () => validateMobile(mobile.value),
    code: () => validateCode(verify_code.value),
    password: () => validatePassword(password.value),
    yqm: () => validateInvite(yqm.value),
    agree: () => (agree_check.value ? '' : '请先勾选已阅读并同意'),
  }

  /** Names the first error in the order of the fields, or registers. `repeatable`: the form stays for the next newcomer. */
  async function register(order: (keyof typeof validators)[], repeatable?: true) {
    await getLostCode()
    const error = order.map((name) => validators[name]()).find(Boolean)
    if (error) return toast(error, 'error')
    const fields = {
      mobile: mobile.value.trim(),
      pwd: password.value.trim(),
      verifycode: verify_code.value.trim(),
      ...invitation(),
    }
    return submit('account.register', fields, { repeatable })
  }

  return { mobile, verify_code, password, yqm, agree_check, register }
}
