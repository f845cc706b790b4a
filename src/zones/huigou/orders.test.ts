/*
 * Pins the buttons of an order's own screen and their order. `canreturn` is left out, so the cases
 * vary the order alone; with `refundstate` 3, for instance, 申请售后 is missing although `canrefund`
 * is 1.
 */
import { expect, test } from 'vitest'
import { detailActions } from './orders'

test.each([
  [{ status: 1 }, ''],
  [{ status: 1, canverify: 1 }, '我要使用'],
  [{ status: 1, canverify: 1, dispatchtype: 1, canrefund: 1 }, '我要取货 申请售后'],
  [{ status: 1, canverify: 1, canrefund: 1, refundstate: 3 }, '我要使用'],
  [{ status: 2, canverify: 1, canrefund: 1, refundstate: 1 }, '我要使用 查看进度 确认收货'],
])('a dezo order with %o offers "%s" on its own screen', (order, names) => {
  const actions = detailActions({ order: { id: 7, ordersn: 'LH7', ...order } })
  expect(actions.map(({ name }) => name).join(' ')).toBe(names)
})
