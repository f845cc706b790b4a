import { onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { useAccess } from '@/app/access'
import type { Fields } from '@/app/client'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { useRedirect } from '@/app/redirect'
import { toast } from '@/app/toast'
import type { Sparse } from '@/app/values'
import { payInChatApp, type ServerOrder } from '@/device/payment'
import { useShown } from '@/runtime/screen'
import type { ChatAppOffer, PayMethod } from './payment'

/**
 * What every cashier does: it loads the order's offer from `route`, runs the steps of the method that the member taps,
 * pays once, and gives way to the result screen. Which steps a method has, and in what order, is the screen's to say.
 */
export function useCashier<Offer extends object>(route: string, fields: Fields) {
  const { load, send, submit, confirm, submit_flag } = usePage()
  const access = useAccess()
  const shown = useShown()
  const redirect = useRedirect()
  const attempts = useLatest()

  const offer = shallowRef<Sparse<Offer>>()
  /** The method that the member tapped last, and the type of the last one that passed the server's check. */
  const method = shallowRef<PayMethod>()
  const pay_type = ref<string>()
  const pwd_show = ref(false)
  let inChatApp = false
  let closed = false
  onScopeDispose(() => (closed = true))

  /** The screen calls it once, when it opens. */
  async function loadOffer() {
    offer.value = (await load<Offer>(route, fields, { report: { refusal: 'panel' } })) ?? offer.value
  }

  /** Runs a method's steps until one says no, another method is tapped, or the member leaves. */
  async function choose(chosen: PayMethod) {
    if (chosen.disabled || inChatApp || submit_flag.value) return
    const isLatest = attempts.begin()
    method.value = chosen
    pwd_show.value = false
    for (const step of chosen.steps) if (!(await step()) || !isLatest() || !shown.value) return
  }

  /** Shows the result in place of the cashier. A member who has gone back meanwhile gets a toast. */
  function showResult(url: string) {
    if (closed) void toast('支付成功', 'success')
    else redirect(url)
  }

  /** Posts the payment once. If the reply is lost, the offer loads again: the server refuses it for a paid order. */
  const pay = <Result = object>(payRoute: string, payFields: Fields) =>
    submit<Result>(payRoute, payFields, {
      report: { network: 'silent' },
      onNetworkError() {
        pwd_show.value = false
        void toast('网络不给力，请先核对订单是否已支付', 'error')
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

    /** Pays in the chat app. No other payment starts until that has answered. */
    chatApp: (order: ChatAppOffer | undefined, resultUrl: string) => async () => {
      if (inChatApp) return
      if (!order?.prepayid) return toast('暂时无法使用微信支付', 'error')
      inChatApp = true
      const outcome = await Promise.resolve(payInChatApp(order as ServerOrder)).finally(() => (inChatApp = false))
      if (outcome === 'paid') showResult(resultUrl)
    },
  }

  return reactive({ offer, method, pay_type, pwd_show, steps, choose, pay, showResult, loadOffer })
}
