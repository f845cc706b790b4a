import { ref } from 'vue'
import { storeAccount, type DepositAccount } from '@/app/member'
import { usePage } from '@/app/page'

/** Whether the member's clearing account is signed: 1 yes, 0 not yet, -1 the bank has refused it, for a reason. */
export function useSignStatus() {
  const sign_status = ref<-1 | 0 | 1>(0)
  const err_tip = ref('')
  const { send } = usePage()

  function onRefused(message = '') {
    storeAccount()
    sign_status.value = -1
    err_tip.value = message
  }

  /** Resolves to whether the server has answered. */
  async function checkAccount() {
    let answered = true
    const account = await send<DepositAccount>(
      'member.info.get_member_account',
      {},
      { report: 'silent', onRefused, onNetworkError: () => (answered = false) },
    )
    if (account) sign_status.value = storeAccount(account) ? 1 : 0
    return answered
  }

  return { sign_status, err_tip, checkAccount }
}
