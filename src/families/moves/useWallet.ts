import { computed, reactive, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { usePage, type RequestOptions } from '@/app/page'
import { toast } from '@/app/toast'
import { figure, isSame, type Id } from '@/app/values'
import type { WalletLot } from '@/app/wallets'

export type Wallet = ReturnType<typeof useWallet>

/** The wallet that a move takes an asset from. The member picks it from a list that is fetched afresh each time. */
export function useWallet(credittype: MaybeRefOrGetter<string>) {
  const { read, send } = usePage()
  const list = shallowRef<WalletLot[]>([])
  const show = ref(false)
  const id = ref<Id>('')
  const lot = computed(() => list.value.find((one) => id.value && isSame(one.id, id.value)))
  /** Names the wallet in a question: each holds the asset at a price of its own. */
  const line = computed(
    () => lot.value && { 我的钱包: `${lot.value.walletsn || '暂无'}（￥${figure(lot.value.price)}/个）` },
  )

  async function load(options?: RequestOptions, ask = send) {
    const fields = { credittype: toValue(credittype) }
    const reply = await ask<{ list?: WalletLot[] }>('member.wallet.get_credit_list', fields, options)
    // Meanwhile the form may have turned to another asset, or the member may be choosing from the open sheet.
    if (!reply || fields.credittype !== toValue(credittype) || show.value) return false
    list.value = reply.list ?? []
    // An emptied wallet leaves the list.
    if (!lot.value) clear()
    return true
  }

  async function choose() {
    if (!(await load())) return
    if (list.value.length) show.value = true
    else toast('暂无钱包数据', 'error')
  }

  const pick = (index: number) => (id.value = list.value[index]!.id)
  const clear = () => void (id.value = '')

  /** Brings what the chosen wallet holds up to date, in the background. */
  const reload = async (options: RequestOptions) => lot.value && load(options, read)

  return reactive({ list, show, id, lot, line, load, choose, pick, clear, reload })
}
