import { onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { useAccess } from '@/app/access'
import type { Fields } from '@/app/client'
import { useCosts } from '@/app/costs'
import { endAsNewest, useLatest } from '@/app/latest'
import { usePage, type Request } from '@/app/page'
import { lostPosts, noteUnanswered } from '@/app/submission'
import { toast } from '@/app/toast'
import type { Sparse } from '@/app/values'
import { useLeave, useScreen, useShown } from '@/runtime/screen'
import { top } from '@/runtime/stack'
import type { ChatAppOffer, PayMethod } from './payment'
import { useChatApp } from './useChatApp'

interface CashierOptions {
  /** What the member reads of the costs of a payment with the tapped method, before its password and above that. */
  costs: (type?: string) => unknown
  /** Whether the member finds the unpaid order in a list of orders. */
  isListed?: boolean
}

/**
 * What every cashier does: it loads the order's offer from `route`, runs the steps of the method that the member taps,
 * pays once, and gives way to the result screen. Which steps a method has, and in what order, is the screen's to say.
 */
export function useCashier<Offer extends object>(
  route: string,
  fields: Fields,
  { costs: costsOf, isListed = true }: CashierOptions,
) {
  const { load, send, submit, agree, confirm, fail, keepUpToDate, submit_flag } = usePage()
  const access = useAccess()
  const screen = useScreen()
  const shown = useShown()
  const leave = useLeave()
  const attempts = useLatest()
  const latest = useLatest()

  const offer = shallowRef<Sparse<Offer>>()
  /** The method that the member tapped last, and the type of the last one that passed the server's check. */
  const method = shallowRef<PayMethod>()
  const pay_type = ref<string>()
  const pwd_show = ref(false)
  let closed = false
  /** As far as is known: the server has no offer for an order that is paid or closed. */
  let isUnpaid = true
  onScopeDispose(() => {
    closed = true
    const { path, depth } = top()!
    const hasGoneBack = depth < screen.depth // a result takes the cashier's own place
    const showsOrders = path.includes('/order/') || path === '/pages/collect/points/list'
    if (isListed && isUnpaid && hasGoneBack && !showsOrders) toast('订单已生成，请在订单列表中查看')
  })

  /** The screen calls it when it opens. A paid order has no offer, which is no error while its payment runs. */
  async function loadOffer() {
    function onRefused(message?: string) {
      isUnpaid = false
      costs.expire()
      if (!submit_flag.value) fail(message, !!offer.value)
    }
    offer.value =
      (await load<Offer>(route, fields, { latest, report: { refusal: 'silent' }, onRefused })) ?? offer.value
  }

  /** Cashiers of several zones pay the same orders, by one route. */
  const orderKey = route + JSON.stringify(fields)
  /**
   * The chat app may pay the order from now on, and the mall hear of it late. Each payment has a note of its own: a no to
   * one says nothing of another.
   */
  const noteChatApp = () => noteUnanswered(orderKey + Date.now())
  const askIfPaid = async () =>
    !lostPosts().some(([key]) => key.startsWith(orderKey)) || confirm('该订单可能已用微信支付成功，确认再次支付？')
  const chatApp = useChatApp(() => {
    pwd_show.value = false
    void loadOffer()
  }, noteChatApp)

  /** A refusal is told in passing: the mall may only be busy, or the session have ended. */
  const update = endAsNewest(async (request: Request = send) => {
    const newest = await request<Offer>(route, fields, { latest })
    offer.value = newest ?? offer.value
    return !!newest
  })
  const loadedAt = ref(0)
  watch(offer, () => ((loadedAt.value = Date.now()), (isUnpaid = true)), { flush: 'sync' })
  keepUpToDate(update)
  const costs = useCosts({ loadedAt, update }, () => costsOf(method.value?.type), { password: pwd_show })

  /** Runs a method's steps until one says no, another method is tapped, or the member leaves. */
  async function choose(chosen: PayMethod) {
    if (chosen.disabled || submit_flag.value || chatApp.isBusy()) return
    const isLatest = attempts.begin()
    method.value = chosen
    pwd_show.value = false
    for (const step of [() => agree({ question: askIfPaid, costs }), ...chosen.steps])
      if (!(await step()) || !isLatest() || !shown.value) return
  }

  /** Tells the success, and shows the result in place of the cashier unless the member has gone back meanwhile. */
  function showResult(url: string) {
    toast('支付成功', 'success')
    if (!closed) leave(0, url)
  }

  /** Posts the payment once. If the reply is lost, the offer loads again: the server refuses it for a paid order. */
  const pay = <Result = object>(payRoute: string, payFields: Fields, question?: () => Promise<boolean>) =>
    submit<Result>(payRoute, payFields, {
      question,
      costs,
      report: { network: 'silent' },
      onNetworkError(status) {
        pwd_show.value = false
        toast('网络不给力，请先核对订单是否已支付' + status, 'error')
        void loadOffer()
      },
    })

  const steps = {
    /** Real name and signed account. */
    gate: () => access('trade'),

    /** Asks the server whether the order may be paid now, and marks the method if so. */
    check: (checkRoute: string, checkFields: Fields) => async () => {
      const tapped = method.value
      const passed = await send(checkRoute, checkFields)
      if (passed && tapped === method.value) pay_type.value = tapped?.type
      return passed
    },

    /** Lets the member confirm a text, if there is one. */
    hint: (text?: string) => () => !text || confirm(text),

    /** Opens the screen's password popup, which is bound to `pwd_show`. */
    password: () => (pwd_show.value = true),

    /** Pays in the chat app. */
    chatApp: (order: () => ChatAppOffer | undefined, resultUrl: string) => async () =>
      (await agree({ costs })) && chatApp.pay(order(), () => showResult(resultUrl)),

    /** For what the server offers and the application can't do. */
    unsupported: () => toast('暂不支持该支付方式', 'error'),
  }

  return reactive({ offer, method, pay_type, pwd_show, steps, choose, pay, showResult, loadOffer, noteChatApp })
}
