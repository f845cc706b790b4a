/*
 * Checks the headline and the action names of an application together, as one string, and that
 * both shapes of the offered types come out as the same sorted list.
 */
import { expect, test } from 'vitest'
import { headline, progressActions } from './progress'
import { offeredTypes } from './refund'

// Statuses come as text and as numbers on purpose. The two rows with status 5 differ in type: only
// the exchange has a receipt to confirm.
test.each([
  [{ status: '-1' }, '卖家已拒绝: 取消申请'],
  [{ status: 0 }, '等待商家处理: 取消申请 修改申请'],
  [{ status: 1 }, '商家已通过: 取消申请'],
  [{ status: '3', rtype: 1 }, '商家已通过: 取消申请 填写快递单号'],
  [{ status: 4, rtype: 1, express: 'shunfeng' }, '商家已通过: 取消申请 修改快递单号'],
  [{ status: 5, rtype: 1 }, '商家已通过: '],
  [{ status: '5', rtype: '2' }, '商家已通过: 确认收到换货物品'],
])('an application %o reads and offers "%s"', (refund, text) => {
  const actions = progressActions(refund, { routePrefix: 'order.refund', folder: 'order' }, { id: 7, refundid: 9 })
  expect(`${headline(refund)}: ${actions.map(({ name }) => name).join(' ')}`).toBe(text)
})

test.each([
  [
    [
      { id: '2', str: '换货' },
      { id: 1, str: '退货退款' },
    ],
  ],
  [{ 2: '换货', 1: '退货退款' }],
])('the types of %j are offered by rising code', (reasons) =>
  expect(offeredTypes({ reasons })).toEqual([
    { id: 1, name: '退货退款' },
    { id: 2, name: '换货' },
  ]),
)
