import { computed, reactive, ref, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { ReRouters } from '@/app/helpers'
import { usePage } from '@/app/page'
import { toast, networkError } from '@/app/toast'
import { numberOf, type Amount } from '@/app/values'
import { useTimeout } from '@/runtime/screen'
import type { Coupon } from '../shop/types'
import { useCheckoutAddress } from '@/families/addresses/address'
import { amountToPay, costsOf, type CouponPrice, type FareReply, type OrderKind } from './costs'
import type { CheckoutPreview } from './order'

/**
 * What the mall would create, where it goes, and what it costs. The buyer's coupon and balance count, in the total as in
 * the order, only while their rows show. `fareFields` is what the fare depends on besides goods and address.
 */
export function useCheckout(order: Fields, kind: OrderKind, fareFields?: Fields) {
  const { load, send, submit, fail } = usePage()
  const later = useTimeout()
  const { proposed, address, chooseAddress } = useCheckoutAddress()

  const detail = shallowRef<CheckoutPreview>()
  const fare = shallowRef<FareReply>()
  const chosen = shallowRef<{ coupon: Coupon; price: CouponPrice }>()
  const balance_checked = ref(false)
  /** Whether the costs belong to what the screen shows: after each return they are asked for anew. */
  const settled = ref(false)

  const costs = computed(() => costsOf(detail.value!, fare.value, kind))
  const discount_show = computed(() => {
    const { exchangeOrder, taskgoodsprice, packageid } = detail.value!
    return !exchangeOrder && !taskgoodsprice && !packageid && !numberOf(costs.value.buyagain)
  })
  const coupon = computed(() => (discount_show.value && costs.value.coupon_counts > 0 ? chosen.value : undefined))
  const deduct2 = computed(() => discount_show.value && numberOf(costs.value.balance) > 0 && balance_checked.value)
  const balance = computed(() => (deduct2.value ? costs.value.balance : 0))

  /** The server's own sum, as long as neither coupon nor balance changes it. */
  const real_price = computed(() => {
    const { goods_subtotal, goods_fare, realprice } = costs.value
    if (!coupon.value && !deduct2.value) return realprice
    const goods = coupon.value ? coupon.value.price.totalprice : goods_subtotal
    return amountToPay(costs.value, { goods, balance: balance.value, fare: goods_fare })
  })

  async function show() {
    settled.value = false
    let heard = true
    const lost = () => {
      heard = false
      if (detail.value) toast(networkError, 'error')
      else fail(networkError)
    }
    const preview = await load<CheckoutPreview>('order.create.uni', order, {
      report: { refusal: 'panel', network: 'silent' },
      onNetworkError: lost,
    })
    if (!preview) return
    if (!preview.createInfo) return fail()
    detail.value = preview
    proposed.value = preview.address
    fare.value = await askFare(preview, lost)
    if (coupon.value && !(await applyCoupon(coupon.value.coupon))) chosen.value = undefined
    settled.value = heard
  }

  function askFare({ goodsprice, createInfo }: CheckoutPreview, lost: () => void) {
    const fields = {
      totalprice: goodsprice ?? 0,
      addressid: address.value?.id ?? 0,
      dflag: 0,
      goods: JSON.stringify(createInfo.goods),
      goods_dispatch: JSON.stringify(createInfo.goods_dispatch),
      ...fareFields,
    }
    return send<FareReply>('order.create.caculate', fields, { report: { network: 'silent' }, onNetworkError: lost })
  }

  /** Uses a coupon, once the server has said what the goods cost with it. */
  async function applyCoupon(coupon: Coupon) {
    const { goods_subtotal, member_discount, promotion } = costs.value
    const fields = {
      goodsprice: goods_subtotal,
      goods: JSON.stringify(detail.value!.createInfo.coupon_goods ?? []),
      real_price: amountToPay(costs.value, { goods: goods_subtotal, balance: balance.value }),
      couponid: coupon.id ?? 0,
      contype: 2,
      wxid: 0,
      wxcardid: '',
      wxcode: '',
      discountprice: member_discount,
      isdiscountprice: promotion,
    }
    const noPrice = (message?: string) => toast(message || '该优惠券暂时无法使用', 'error')
    const otherwise = { report: 'silent', onRefused: noPrice, onNetworkError: noPrice } as const
    const price = await send<CouponPrice>('order.create.getcouponprice', fields, otherwise)
    if (price) chosen.value = { coupon, price }
    return !!price
  }

  /**
   * Makes the order, and shows its cashier in place of this screen. Whoever does not see what it costs now sees that
   * first, also where the server refuses because that has changed.
   */
  async function create(fields: Fields, cashier: (orderid: Amount) => string) {
    if (!settled.value) return show()
    const result = await submit<{ orderid: Amount }>('order.create.submit', fields, {
      report: { network: 'silent' },
      onRefused: show,
      onNetworkError: unsettle,
    })
    // A buyer who has gone back meanwhile stays there, and finds the order on the list.
    if (result) later(0, () => ReRouters(cashier(result.orderid)))
  }

  /** The server may have made the order or not. Before the next try it says anew what there is to order. */
  function unsettle() {
    settled.value = false
    toast('网络不给力，请先在“我的订单”中查看是否已下单', 'error')
  }

  return reactive({
    detail,
    address,
    chooseAddress,
    costs,
    discount_show,
    coupon,
    applyCoupon,
    balance_checked,
    deduct2,
    real_price,
    show,
    create,
  })
}

export type Checkout = ReturnType<typeof useCheckout>
