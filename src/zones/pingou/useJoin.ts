import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useCosts } from '@/app/costs'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import type { DeliveryAddress } from '@/app/store'
import { toast } from '@/app/toast'
import { figure, isSame, listOf, type Amount, type Code, type Id } from '@/app/values'
import type { WalletLot } from '@/app/wallets'
import { useCheckoutAddress } from '@/families/addresses/address'
import { above0 } from '@/families/records/lines'
import { onShow } from '@/runtime/screen'

export interface GroupBuyPayOption {
  name?: string
  type: Code
  /** Why the member can't pay this way. */
  err?: string
  pay_str?: string
}

export interface GroupBuyBuyPreview {
  address?: DeliveryAddress
  pay_str?: string
  wallet_info?: WalletLot[]
  /** The quota that the order takes besides. */
  loss_cquota_credit?: Amount
  pay_list?: GroupBuyPayOption[]
}

export type Join = ReturnType<typeof useJoin>

/**
 * Joining a group from the goods screen, with one piece: the sheet, the password, the payment. `refreshGoods` runs when a
 * reply tells that they have changed.
 */
export function useJoin(session_id: Id, goods_id: Id, refreshGoods: () => unknown) {
  const { send, submit, submit_flag, agree, confirmRepeat } = usePage()
  const latest = useLatest()
  const purchase = { session_id, goods_id, buy_num: 1 }

  const preview = shallowRef<GroupBuyBuyPreview>({})
  const pay_list = computed(() => listOf(preview.value.pay_list))

  /** The choice is kept by its type, so the mark, the amount and what is sent always belong to one entry. */
  const paytype = ref<Code>()
  const chosen = computed(() =>
    pay_list.value.find(({ type, err }) => paytype.value !== undefined && isSame(type, paytype.value) && !err),
  )
  const quota = computed(() => ({ '消耗额度：': above0(preview.value.loss_cquota_credit) }))
  const amount = computed(() => `${figure(chosen.value?.pay_str || preview.value.pay_str)}`)

  const confirm_show = ref(false)
  const pwd_show = ref(false)
  const success_show = ref(false)
  const { address, isRead, propose, chooseAddress } = useCheckoutAddress({ keepChoice: true, password: pwd_show })
  /** The last payment didn't go through, so the next try begins with its way to pay. */
  let hasFailed = false

  let loadedAt = 0

  const loadPreview = endAsNewest(async (report: 'toast' | 'silent' = 'toast') => {
    const result = await send<GroupBuyBuyPreview>('groupbuy.pay.buy_detail', purchase, {
      latest,
      report,
      onRefused: report === 'toast' ? refreshGoods : undefined,
    })
    if (!result) return false
    preview.value = result
    propose(result.address)
    paytype.value = chosen.value?.type
    loadedAt = Date.now()
    return true
  })
  const costs = useCosts(
    { loadedAt: () => loadedAt, update: () => ((isRead.value = true), loadPreview()) },
    () => [chosen.value?.name, amount.value, quota.value],
    {
      password: pwd_show,
      onChange() {
        confirm_show.value = true
        refreshGoods() // the sheet names their price too
      },
    },
  )
  onShow(() => submit_flag.value || loadPreview('silent').finally(() => (isRead.value = true)))
  // Whoever closes the sheet wants no more of what it was loading.
  watch(confirm_show, (isOpen) => isOpen || latest.cancel())

  async function open() {
    if (submit_flag.value) return
    isRead.value = false // the sheet opens as on a new visit
    if (!(await loadPreview('toast'))) return
    if (!hasFailed || !chosen.value) paytype.value = pay_list.value.find(({ err }) => !err)?.type
    hasFailed = false
    confirm_show.value = true
  }

  function choose({ type, err }: GroupBuyPayOption) {
    if (err) toast(err, 'error')
    else paytype.value = type
  }

  function isComplete() {
    const error = !address.value ? '请选择收货地址' : pay_list.value.length && !chosen.value && '请选择支付方式'
    if (error) toast(error, 'error')
    return !error
  }

  async function askPassword() {
    if (!isComplete() || !(await agree({ costs }))) return
    confirm_show.value = false
    pwd_show.value = true
  }

  async function pay(pay_pass: string) {
    pwd_show.value = false
    if (!isComplete()) return
    const fields = { ...purchase, pay_pass, address_id: address.value!.id, remark: '', pay_type: chosen.value?.type }
    const onNetworkError = () => loadPreview('silent')
    const options = { question: confirmRepeat, costs, onNetworkError }
    hasFailed = !(await submit('groupbuy.pay.buy', fields, options))
    if (!hasFailed) success_show.value = true
  }

  return reactive({
    preview,
    pay_list,
    chosen,
    amount,
    quota,
    address,
    confirm_show,
    pwd_show,
    success_show,
    open,
    choose,
    chooseAddress,
    askPassword,
    pay,
  })
}
