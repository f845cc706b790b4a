import { computed, reactive, ref, shallowRef } from 'vue'
import { useCosts } from '@/app/costs'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { figure, isOn, isSame, listOf, type Amount, type Flag, type Id } from '@/app/values'
import { above0 } from '@/families/records/lines'
import { isUnchanged } from '@/families/seen'
import { useFreshScreen } from '@/families/useFreshScreen'
import { useTimeout } from '@/runtime/screen'
import { isExchangeGoods, type SaleOrder } from './sales'

export interface SaleSession {
  id: Id
  title: string
}

export interface ListingPreview extends Partial<
  Record<
    'sale_price' | `put_loss_${'e_credit' | 'e_credit_price' | 'credit_activate' | 'credit_px' | 'credit_put'}`,
    Amount
  >
> {
  /** The member confirms the listing. Without it the listing is posted at once, unless it takes a pledge. */
  is_put?: Flag
  /** The order goes to the settlement store instead of a session. */
  is_end?: Flag
  msg?: string
  order_sn?: string
  sale_session_date?: string
  sale_session_log_list?: SaleSession[]
}

/**
 * The popup that is open while an order is listed:
 *
 *     confirm ⇄ sessions        confirm → (done) | full | refused
 *     full → sessions | (done)  no confirmation → outcome | full | refused
 */
type Step = 'confirm' | 'sessions' | 'full' | 'outcome' | 'refused'

/**
 * Lists a sale order in a later session, or queues it where that session is full. `reloadDelayMs` is the time between
 * the toast of a confirmed listing and the reload.
 */
export function useListing(orders: () => SaleOrder[], reload: () => unknown, reloadDelayMs = 0) {
  const { send, submit, submit_flag, confirm: ask } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const later = useTimeout()
  const latest = useLatest()
  const step = ref<Step>()
  const order = shallowRef<SaleOrder>()
  const preview = shallowRef<ListingPreview>({})
  const session = shallowRef<SaleSession>()
  const refusal = ref('')
  const needsSession = computed(() => !!order.value && isExchangeGoods(order.value))
  let wasFull = false

  const pledges = computed(() => {
    const { put_loss_e_credit, put_loss_e_credit_price, put_loss_credit_activate } = preview.value
    return {
      '需质押E仓单：':
        !!above0(put_loss_e_credit) && `${put_loss_e_credit}个 价值：¥${figure(put_loss_e_credit_price)}`,
      '需消耗质押额度：': above0(put_loss_credit_activate),
    }
  })
  const costs = computed(() => {
    const { put_loss_credit_px, put_loss_credit_put } = preview.value
    return {
      ...pledges.value,
      '需消耗品宣手续费：': !!above0(put_loss_credit_px) && `¥${put_loss_credit_px}`,
      '需消耗挂售额度：': needsSession.value && above0(put_loss_credit_put),
    }
  })

  async function update() {
    const fields = { order_goods_id: order.value!.id }
    const reply = await send<{ detail?: ListingPreview }>('ryb.order.sale_order_put_detail', fields, { latest })
    // Without its preview nobody knows whether the listing needs a confirmation.
    if (!reply?.detail) return reply && toast('页面异常', 'error')
    preview.value = reply.detail
    session.value = listOf(preview.value.sale_session_log_list).find(({ id }) => isSame(id, session.value?.id))
    return true
  }

  function show(next?: Step) {
    step.value = next
    wasFull = next === 'full'
  }
  const showPreview = () => show(isOn(preview.value.is_put) ? 'confirm' : undefined)
  const seen = useCosts({ update }, () => [preview.value.sale_price, costs.value], { onChange: showPreview })

  async function start(sale: SaleOrder) {
    if (await reloadIfStale(() => isUnchanged(sale, orders()))) return
    order.value = sale
    session.value = undefined
    if (!(await seen.update())) return
    showPreview()
    if (step.value) return
    const takesPledge = Object.values(pledges.value).some(Boolean)
    if (!(await post({ question: async () => !takesPledge || ask('确认出售当前订单？', costs.value) }))) return
    step.value = 'outcome'
    reload()
  }

  async function post({ queue = false, question }: { queue?: boolean; question?: () => Promise<boolean> } = {}) {
    const isSettled = isOn(preview.value.is_end)
    const fields = { order_goods_id: order.value!.id, session_log_id: session.value?.id, is_sub_put: queue ? 1 : '' }
    const result = await submit('ryb.order.sale_order_put', fields, {
      question,
      costs: seen,
      report: { refusal: isSettled ? 'silent' : 'toast' },
      onStatus: { 2: () => show('full') },
      onRefused(message = '') {
        refusal.value = message
        show(isSettled ? 'refused' : undefined)
      },
      onNetworkError() {
        show()
        reload()
      },
    })
    if (result) show()
    return result
  }

  /** Posts what the member has confirmed. */
  async function confirm(options?: { queue: boolean }) {
    if (needsSession.value && !session.value) return toast('请选择出售场次', 'error')
    if (submit_flag.value) return
    const result = await post(options)
    if (!result) return
    toast(result.message || '恭喜您，出售成功', 'success')
    later(reloadDelayMs, reload)
  }

  function chooseSession(chosen: SaleSession) {
    session.value = chosen
    step.value = 'confirm'
  }
  function closeSessions() {
    if (step.value === 'sessions') step.value = wasFull ? undefined : 'confirm'
  }

  return reactive({
    step,
    preview,
    pledges,
    costs,
    session,
    refusal,
    needsSession,
    start,
    confirm,
    chooseSession,
    closeSessions,
  })
}
