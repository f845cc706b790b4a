import { computed, reactive, ref, shallowRef } from 'vue'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { isSame } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

/** The wallet that a move takes an asset from. The member picks it from a list that is fetched afresh each time. */
export function useWallet(credittype: string) {
  const { send } = usePage()
  const list = shallowRef<WalletLot[]>([])
  const show = ref(false)
  const id = ref<WalletLot['id']>('')
  const lot = computed(() => list.value.find((one) => id.value && isSame(one.id, id.value)))

  async function load(way?: { report: 'silent' }) {
    const reply = await send<{ list?: WalletLot[] }>('member.wallet.get_credit_list', { credittype }, way)
    if (reply?.list?.length) list.value = reply.list
    return reply
  }

  async function choose() {
    const reply = await load()
    if (reply && !reply.list?.length) toast('暂无钱包数据', 'error')
    show.value = !!reply?.list?.length
  }
  const pick = (index: number) => (id.value = list.value[index]!.id)

  /** Brings what the chosen wallet holds up to date; resolves to whether that has come. */
  const reload = async () => !lot.value || !!(await load({ report: 'silent' }))

  return reactive({ list, show, id, lot, choose, pick, reload })
}
