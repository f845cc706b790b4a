import { isFilled, isOn, isSame, numberOf, type Flag } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import { when, type OrderAction } from '../orders/actions'
import { hasStatus, OrderStatus, RefundState, type ShopOrder } from '../shop/shopOrder'

/** How a screen words its questions, and where it sends the member to pay. */
export interface ActionTexts {
  /** Names the order in questions: 当前, or 当前选中. */
  which: string
  pay: { name: string; cashier: string }
}

const { closed, unpaid, paid, shipped, completed } = OrderStatus

/**
 * The buttons that an order on the main mall's routes can have, each under its condition. A screen lists those that it
 * offers.
 */
export function shopActions(order: ShopOrder, { which, pay }: ActionTexts) {
  const { id } = order
  const link = (name: string, screen: string, more = {}) => ({ name, link: buildUrl(screen, { id, ...more }) })
  const refundState = numberOf(order.refundstate)
  const isPickUp =
    isSame(order.dispatchtype, 1) && !(isFilled(order.isonlyverifygoods) && isFilled(order.verifygoods_id))

  return {
    /** Delete and cancel. An order's own screen has nothing left to show afterwards, and gives `leaveAfterMs`. */
    discard: (leaveAfterMs?: number): OrderAction[] => [
      ...when(hasStatus(order, closed, completed), {
        name: '删除订单',
        question: `确认删除${which}订单？`,
        route: 'order.op.delete',
        fields: { id, userdeleted: 1 },
        success: '删除成功',
        leaveAfterMs,
      }),
      ...when(hasStatus(order, unpaid), {
        name: '取消订单',
        question: `确认取消${which}订单？`,
        route: 'order.op.cancel',
        fields: { id },
        success: '取消成功',
        leaveAfterMs,
      }),
    ],

    pay: () => when(hasStatus(order, unpaid), { ...link(pay.name, pay.cashier), primary: true }),

    activateAndUnlock: (unlock: () => void) => [
      ...when(isFilled(order.is_appreciate), {
        ...link('激活订单', 'eshop/order/jihuo', { type: numberOf(order.is_e_shop) }),
        primary: true,
      }),
      ...when(isFilled(order.is_unlock), { name: '解锁订单', run: unlock, primary: true }),
    ],

    voucher: () =>
      when(hasVoucher(order), {
        ...link(isPickUp ? '我要取货' : '我要使用', 'verify/mine/detail', { id: order.verifygoods_id || 0 }),
        primary: true,
      }),

    review: (cancomment: Flag) =>
      isFilled(cancomment) && hasStatus(order, completed)
        ? [
            ...when(isSame(order.iscomment, 1), link('追加评价', 'order/comment', { again: 1 })),
            ...when(!isOn(order.iscomment), link('立即评价', 'order/comment')),
          ]
        : [],

    afterSalesInList() {
      if (!isFilled(order.canrefund)) return []
      const isRunning = refundState > 0
      const refund = isRunning ? '申请退款中' : '申请退款'
      const afterSales = isRunning ? '申请售后中' : '申请售后'
      // An order that doesn't say which kind it is gets neither.
      return [
        ...when(isSame(order.iscycelbuy, 0), link(hasStatus(order, paid) ? refund : afterSales, 'order/progress')),
        ...when(isSame(order.iscycelbuy, 1), link(refund, 'order/refund')),
      ]
    },

    afterSalesInDetail(canreturn: Flag) {
      const isOffered = isFilled(order.canrefund) || isFilled(canreturn)
      if (!isOffered || isSame(order.refundstate, RefundState.closed)) return []
      return [refundState ? link('查看进度', 'order/progress') : link('申请售后', 'order/refund')]
    },

    receive: (thisOrder = which) =>
      when(hasStatus(order, shipped), {
        name: '确认收货',
        question: `确认收货${thisOrder}订单？`,
        route: 'order.op.finish',
        fields: { id },
        success: '确认收货成功',
        primary: true,
      }),
  }
}

export const hasVoucher = (order: ShopOrder) => isFilled(order.canverify) && !hasStatus(order, closed, unpaid)

/**
 * The buttons of a card in a list. Unlike an order's own screen, a list offers no payment for cash on delivery and no
 * receipt for a cycle purchase.
 */
export function listActions(
  order: ShopOrder,
  { pay, cancomment, unlock }: Pick<ActionTexts, 'pay'> & { cancomment?: Flag; unlock?: () => void },
): OrderAction[] {
  const actions = shopActions(order, { which: '当前选中', pay })
  return [
    ...actions.discard(),
    ...(isSame(order.paytype, cashOnDelivery) ? [] : actions.pay()),
    ...(unlock ? actions.activateAndUnlock(unlock) : []),
    ...actions.voucher(),
    ...actions.review(cancomment),
    ...actions.afterSalesInList(),
    ...(isOn(order.iscycelbuy) ? [] : actions.receive()),
  ]
}
const cashOnDelivery = 3

export const mainCashier = { name: '支付订单', cashier: 'pay/pay' }
