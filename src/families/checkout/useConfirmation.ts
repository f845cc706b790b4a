import { reactive, shallowRef, type Ref } from 'vue'
import type { Fields } from '@/app/client'
import { useCosts, type Costs } from '@/app/costs'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage, usePageState, type QuestionLines, type Request } from '@/app/page'
import type { DeliveryAddress } from '@/app/store'
import type { SubmitOptions } from '@/app/submission'
import { networkError, outcomeUnknown, toast } from '@/app/toast'
import type { Sparse } from '@/app/values'
import { onShow, useLeave } from '@/runtime/screen'
import { useCheckoutAddress } from '../addresses/address'

interface ConfirmationOptions<Preview> {
  /** What the member reads of the costs: the total, and what stands in a question or above a password besides. */
  shown: () => unknown
  /** The password that pays at once. */
  password?: Ref<boolean>
  /**
   * Loads the costs that depend on the preview and the address, such as the fare. Resolves to whether an order may go
   * out on them; if not, it has told the member why. Once `isLatest` says no, drop the reply.
   */
  loadCosts?: (preview: Sparse<Preview>, isLatest: () => boolean) => Promise<boolean>
  /** The address that the member chooses stays chosen for the next screen. */
  keepAddress?: boolean
}

interface OrderOptions<Result> extends Omit<SubmitOptions<Result>, 'question' | 'costs'> {
  /** What the member is asked before the order, and what instead after a lost reply; `lines` tell what it is about. */
  question?: string
  repeatQuestion?: string
  lines?: () => QuestionLines
}

/**
 * What every order confirmation does: it loads the preview from `route` each time it shows, keeps the delivery address,
 * and sends no order on stale costs.
 */
export function useConfirmation<Preview extends { address?: DeliveryAddress }>(
  route: string,
  fields: Fields,
  { shown, password, loadCosts, keepAddress }: ConfirmationOptions<Preview>,
) {
  const page = usePage()
  const frame = usePageState()
  const leave = useLeave()
  const latest = useLatest()
  const preview = shallowRef<Sparse<Preview>>()
  const { address, isRead, propose, chooseAddress } = useCheckoutAddress({ keepChoice: keepAddress, password })
  /** When the server's newest costs have come; 0 while they are on their way or have got lost. */
  let loadedAt = 0
  /** Why the server has refused the last reload, where the member has not heard it. */
  let refusal = ''
  /**
   * An order was made here: the screen gives way to the next one, or the order waits here for its password. Without a
   * reply nobody knows whether there is one.
   */
  let ordered: 'leaving' | 'waiting' | 'unknown' | undefined

  /**
   * `offlineText` is the toast if no reply comes. A refusal is a toast too, and opens the error panel only where there is
   * no preview yet. After an order it says nothing: that may have taken the last piece or emptied the cart, or the member
   * is reading why it was refused. Then all stays as it is.
   */
  const reload = endAsNewest(async (offlineText = networkError, request: Request = page.load) => {
    if (ordered === 'leaving') return false
    const isBehind = request !== page.load
    const isQuiet = isBehind || !!ordered || page.submit_flag.value
    loadedAt = 0
    refusal = ''
    const isLatest = latest.begin()
    const reply = await request<Preview>(route, fields, {
      latest: { ...latest, begin: () => isLatest }, // one turn for the preview and for the costs that follow
      report: {
        refusal: isBehind ? 'silent' : isQuiet ? 'login' : preview.value ? 'toast' : 'panel',
        network: 'silent',
      },
      onRefused: (message) => isQuiet && (refusal = message || '页面异常'),
      onNetworkError(status) {
        if (isBehind) return
        if (preview.value) toast(offlineText + status, 'error')
        else page.fail(networkError + status)
      },
    })
    if (!reply) return false
    preview.value = reply
    propose((reply as Preview).address)
    const complete = !loadCosts || (await loadCosts(reply, isLatest))
    if (!isLatest() || !complete) return false
    loadedAt = Date.now()
    return true
  })
  onShow(() => reload().finally(() => (isRead.value = true)))
  page.keepUpToDate((request) => reload(undefined, request))

  async function update() {
    isRead.value = true
    const hasCome = await reload()
    if (refusal && !frame.gate) toast(ordered === 'unknown' ? `${refusal}\n请先核对是否已经成功` : refusal, 'error')
    return hasCome
  }
  const costs = useCosts({ loadedAt: () => loadedAt, update }, shown, { password })

  /** Whether there is an address. If not, the member gets this message. */
  function requireAddress(message: string) {
    if (!address.value) toast(message, 'error')
    return !!address.value
  }

  /** Posts the order once. After a success the preview loads no more. */
  async function submit<Result = object>(
    orderRoute: string,
    order: Fields,
    {
      question,
      repeatQuestion = '上次提交没有收到回复，可能已经下单，确认再次提交？',
      lines,
      onNetworkError,
      ...options
    }: OrderOptions<Result> = {},
  ) {
    const result = await page.submit<Result>(orderRoute, order, {
      report: { network: 'silent' },
      costs,
      async question(isRepeat) {
        const text = isRepeat ? repeatQuestion : question
        return !text || page.confirm(text, lines?.())
      },
      onNetworkError(status) {
        ordered = 'unknown'
        if (onNetworkError) onNetworkError(status)
        else toast('网络不给力，请先在订单列表中查看是否已下单' + status, 'error')
      },
      ...options,
    })
    if (result) ordered = options.repeatable ? 'waiting' : 'leaving'
    return result
  }

  /**
   * Pays at once. What is bought may not stand among the orders, so after a lost reply the member is not sent there,
   * and the costs load again.
   */
  const pay = <Result = object>(
    payRoute: string,
    order: Fields,
    options: Pick<OrderOptions<Result>, 'question' | 'lines' | 'about' | 'onStatus'> = {},
  ) =>
    submit<Result>(payRoute, order, {
      ...options,
      report: 'toast',
      repeatQuestion: '上次支付没有收到回复，可能已经支付成功，确认再次支付？',
      onNetworkError: () => reload(outcomeUnknown),
    })

  /** Makes an unpaid order and replaces the screen with its cashier: at once, or after the success toast `message`. */
  async function createOrder<Result = object>(
    orderRoute: string,
    order: Fields,
    cashierUrl: (result: Sparse<Result>) => string,
    message?: string,
  ) {
    const result = await submit<Result>(orderRoute, order)
    if (!result) return
    if (message) toast(message, 'success')
    leave(message ? 600 : 0, cashierUrl(result))
  }

  return reactive({ preview, address, chooseAddress, requireAddress, costs, reload, submit, pay, createOrder })
}

/** What the parts of a confirmation need of it. */
export interface Confirmation {
  address?: DeliveryAddress
  chooseAddress: () => void
  requireAddress: (message: string) => boolean
  costs: Costs
}
