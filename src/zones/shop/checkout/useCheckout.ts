import { computed, reactive, ref, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { Sun } from '@/app/format'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { money, numberOf, type Amount } from '@/app/values'
import { useShopConfirmation } from '@/families/checkout/useShopConfirmation'
import type { Coupon } from '@/families/shop/types'
import { amountToPay, costsOf, type CouponPrice, type OrderKind } from './costs'

/**
 * The main mall's confirmation, which adds a coupon and a deduction from the balance to the costs. Both count, in the
 * total as in the order, only while their rows show.
 */
export function useCheckout(order: Fields, kind: OrderKind, fareFields: Fields) {
  const { send } = usePage()
  const { confirmation, fare, fareFailed, echo, createOrder } = useShopConfirmation(order, {
    shown: (): unknown => total.value,
    fareFields: (): Fields => ({ addressid: confirmation.address?.id ?? 0, ...fareFields }),
    afterFare: repriceCoupon,
  })
  const detail = computed(() => confirmation.preview)
  const chosen = shallowRef<{ coupon: Coupon; price: CouponPrice }>()
  const balance_checked = ref(false)

  const costs = computed(() => {
    const known = costsOf(detail.value!, fare.value, kind)
    return fareFailed.value ? { ...known, goods_fare: '--' } : known
  })
  const discount_show = computed(() => {
    const { exchangeOrder, taskgoodsprice, packageid } = detail.value!
    return !exchangeOrder && !taskgoodsprice && !packageid && !numberOf(costs.value.buyagain)
  })
  const coupon = computed(() => (discount_show.value && costs.value.coupon_counts > 0 ? chosen.value : undefined))
  const deduct2 = computed(() => discount_show.value && numberOf(costs.value.balance) > 0 && balance_checked.value)
  const balance = computed(() => (deduct2.value ? costs.value.balance : 0))

  function leftToPay(balance: Amount) {
    const { goods_subtotal, goods_fare } = costs.value
    const goods = coupon.value ? coupon.value.price.totalprice : goods_subtotal
    return amountToPay(costs.value, { goods, balance, fare: goods_fare })
  }
  /** The server's own sum, as long as neither coupon nor balance changes it. */
  const real_price = computed(() => (coupon.value || deduct2.value ? leftToPay(balance.value) : costs.value.realprice))
  /** What comes from the balance: with a coupon, less may be left to pay than the server offers to take from it. */
  const deducted = computed(() => Sun(leftToPay(0), leftToPay(balance.value)))

  /** As the member reads it. */
  const total = computed(() => {
    if (fareFailed.value) return '￥--'
    return money(kind.voucher ? detail.value!.exchangerealprice : real_price.value)
  })

  /** Asks what the goods cost with a coupon. `onRefused` runs where the server doesn't accept it. */
  function priceWith(coupon: Coupon, onRefused?: () => void) {
    const { goods_subtotal, member_discount, promotion } = costs.value
    const fields = {
      goodsprice: goods_subtotal,
      goods: echo('coupon_goods'),
      real_price: amountToPay(costs.value, { goods: goods_subtotal, balance: balance.value }),
      couponid: coupon.id ?? 0,
      contype: 2,
      wxid: 0,
      wxcardid: '',
      wxcode: '',
      discountprice: member_discount,
      isdiscountprice: promotion,
    }
    return send<CouponPrice>('order.create.getcouponprice', fields, {
      report: { refusal: 'silent' },
      onRefused(message) {
        toast(message || '该优惠券暂时无法使用', 'error')
        onRefused?.()
      },
    })
  }

  /** Chooses a coupon. If the server refuses it, the earlier choice stays. */
  async function applyCoupon(coupon: Coupon) {
    const price = await priceWith(coupon)
    if (price) chosen.value = { coupon, price }
    return !!price
  }

  /** After a reload the chosen coupon gets its price anew. Only a refusal drops it. */
  async function repriceCoupon(isLatest: () => boolean): Promise<boolean> {
    const current = coupon.value?.coupon
    if (!current) return true
    const price = await priceWith(current, () => isLatest() && (chosen.value = undefined))
    if (price && isLatest()) chosen.value = { coupon: current, price }
    return !!price || !chosen.value
  }

  return reactive({
    detail,
    confirmation,
    costs,
    discount_show,
    coupon,
    applyCoupon,
    balance_checked,
    deduct2,
    deducted,
    real_price,
    total,
    echo,
    createOrder,
  })
}

export type Checkout = ReturnType<typeof useCheckout>
