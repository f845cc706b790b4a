/*
 * Turns an after-sales application into what the member reads and may do next: the steps of its
 * type, a headline for its status and a list of actions. The status may come as text or as a
 * number, so comparisons go through `numberOf` or `isSame`. `progressActions` spreads the entries
 * whose condition holds into one array, and asks `takesShipment` about the parcel entry.
 */
import { isSame, numberOf, type Id } from '@/app/values'
import { buildUrl } from '@/runtime/url'
import { when, type OrderAction } from '../orders/actions'
import { RefundStatus, RefundType, type AfterSalesZone, type RefundApplication } from './refund'

/** How each type proceeds: a title, then its steps. */
export const processes: Record<number, [title: string, ...steps: string[]]> = {
  [RefundType.refund]: [
    '退款申请流程：',
    '1、发起退款申请',
    '2、商家确认后退款到您的账户,如果商家未处理：请及时与商家联系',
  ],
  [RefundType.return]: [
    '退款退货申请流程：',
    '1、发起退款退货申请',
    '2、退货需将退货商品邮寄至商家指定地址，并在系统内输入快递单号',
    '3、商家收货后确认无误',
    '4、退款到您的账户',
  ],
  [RefundType.exchange]: [
    '换货申请流程：',
    '1、发起换货申请，并把快递单号录入系统',
    '2、将需要换货的商品邮寄至商家指定地址，并在系统内输入快递单号',
    '3、商家确认后货后重新发出商品',
    '4、签收确认商品',
  ],
}

/**
 * Other statuses, such as 0 or 1, have no entry here, so a lookup gives undefined although the
 * type promises a string.
 */
export const shipmentTexts: Record<number, string> = {
  [RefundStatus.toSendBack]: '需填写快递单号',
  [RefundStatus.sentBack]: '等待商家确认',
  [RefundStatus.reshipped]: '商家已经发货',
}

export function headline({ status }: RefundApplication) {
  if (numberOf(status) < 0) return '卖家已拒绝'
  // Whatever is neither negative nor 0 reads as accepted, so 1, 3 and 5 share one headline.
  return numberOf(status) === RefundStatus.waiting ? '等待商家处理' : '商家已通过'
}

/** Whether the member can enter or change the number of the parcel that goes back. */
export const takesShipment = ({ status }: RefundApplication) =>
  isSame(status, RefundStatus.toSendBack) || isSame(status, RefundStatus.sentBack)

export function progressActions(
  refund: RefundApplication,
  { routePrefix, folder }: AfterSalesZone,
  { id, refundid }: { id: Id; refundid: Id },
): OrderAction[] {
  const status = numberOf(refund.status)
  const ending = { ignoreMessage: true, leaveAfterMs: 600 } as const
  // The conditions overlap, and the order here is the order of the result. Status 4 gives the
  // cancellation, then the parcel link; status 5 gives the receipt for an exchange and an empty
  // list for other types.
  return [
    ...when(status === RefundStatus.reshipped && isSame(refund.rtype, RefundType.exchange), {
      name: '确认收到换货物品',
      question: '确认收到换货物品？',
      route: `${routePrefix}.receive`,
      fields: { id, refundid },
      success: '确认收到提交成功',
      primary: true,
      ...ending,
    }),
    ...when(status !== RefundStatus.reshipped, {
      name: '取消申请',
      question: '确认取消售后申请？',
      route: `${routePrefix}.cancel`,
      fields: { id },
      success: '取消申请成功',
      ...ending,
    }),
    ...when(status === RefundStatus.waiting, {
      name: '修改申请',
      link: buildUrl(`${folder}/refund`, { id }),
      primary: true,
    }),
    ...when(takesShipment(refund), {
      name: refund.express ? '修改快递单号' : '填写快递单号',
      link: buildUrl(`${folder}/express`, { id }),
      primary: true,
    }),
  ]
}
