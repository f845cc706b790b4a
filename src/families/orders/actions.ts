import type { Fields } from '@/app/client'
import { isSame, numberOf, type Flag } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import type { ShopOrder } from '../shop/shopOrder'

/** What a member can do to an order: open a screen or a part of this one, or change the order after a question. */
export type OrderAction = { name: string; main?: true } & (
  { link: string } | { unlock: ShopOrder['id'] } | { invoice: true } | Change
)
export interface Change {
  question: string
  route: string
  fields: Fields
  /** What the member hears afterwards, if the server has no words of its own. */
  done: string
  /** Nothing is left to see of the order. */
  ends?: true
}

const when = (shown: Flag, action: OrderAction) => (shown ? [action] : [])
const isIn = ({ status }: ShopOrder, ...of: number[]) => of.some((one) => isSame(one, status))

/** What the server allows beside the order's own flags. */
export interface Terms {
  cancomment?: Flag
  canreturn?: Flag
}

/** The buttons of an order in a list, in the order shown. */
export const listActions = (order: ShopOrder, terms: Terms): OrderAction[] => [
  ...steps(order, '当前选中', !isSame(order.paytype, 3), terms),
  ...when(order.canrefund && isSame(order.iscycelbuy, 0), {
    name: `申请${isIn(order, 1) ? '退款' : '售后'}${isOpen(order)}`,
    link: `order/progress?id=${order.id}`,
  }),
  ...when(order.canrefund && isSame(order.iscycelbuy, 1), {
    name: `申请退款${isOpen(order)}`,
    link: `order/refund?id=${order.id}`,
  }),
  ...when(isIn(order, 2) && isSame(order.iscycelbuy, 0), receive(order, '当前选中')),
]
const isOpen = ({ refundstate }: ShopOrder) => (numberOf(refundstate) > 0 ? '中' : '')

/** The buttons under an order's own screen: it offers payment and receipt also where the list does not. */
export const detailActions = (order: ShopOrder & { invoice_img?: string }, terms: Terms): OrderAction[] => [
  ...when(order.invoice_img, { name: '查看发票', invoice: true }),
  ...steps(order, '当前', true, terms),
  ...when((order.canrefund || terms.canreturn) && !numberOf(order.refundstate), {
    name: '申请售后',
    link: `order/refund?id=${order.id}`,
  }),
  ...when((order.canrefund || terms.canreturn) && ![0, 3].includes(numberOf(order.refundstate)), {
    name: '查看进度',
    link: `order/progress?id=${order.id}`,
  }),
  ...when(isIn(order, 2), receive(order, '当前')),
]

/** What both offer, up to the reviews. `which` names the order in questions. */
function steps(order: ShopOrder, which: string, payable: boolean, { cancomment }: Terms) {
  const { id } = order
  const mayReview = cancomment && isIn(order, 3)
  const isVoucher = (order.isonlyverifygoods && order.verifygoods_id) || !isSame(order.dispatchtype, 1)
  return [
    ...when(isIn(order, -1, 3), {
      name: '删除订单',
      question: `确认删除${which}订单？`,
      route: 'order.op.delete',
      fields: { id, userdeleted: 1 },
      done: '删除成功',
      ends: true,
    }),
    ...when(isIn(order, 0), {
      name: '取消订单',
      question: `确认取消${which}订单？`,
      route: 'order.op.cancel',
      fields: { id },
      done: '取消成功',
      ends: true,
    }),
    ...when(isIn(order, 0) && payable, { name: '支付订单', link: `pay/pay?id=${id}`, main: true }),
    ...when(order.is_appreciate, {
      name: '激活订单',
      link: buildUrl('eshop/order/jihuo', { id, type: numberOf(order.is_e_shop) }),
      main: true,
    }),
    ...when(order.is_unlock, { name: '解锁订单', unlock: id, main: true }),
    ...when(order.canverify && !isIn(order, -1, 0), {
      name: isVoucher ? '我要使用' : '我要取货',
      link: `verify/mine/detail?id=${order.verifygoods_id || 0}`,
      main: true,
    }),
    ...when(mayReview && isSame(order.iscomment, 1), { name: '追加评价', link: `order/comment?id=${id}&again=1` }),
    ...when(mayReview && isSame(order.iscomment, 0), { name: '立即评价', link: `order/comment?id=${id}` }),
  ]
}

const receive = ({ id }: ShopOrder, which: string): OrderAction => ({
  name: '确认收货',
  question: `确认收货${which}订单？`,
  route: 'order.op.finish',
  fields: { id },
  done: '确认收货成功',
  main: true,
})
