/*
 * Passes one order at a time through the list's buttons and through those of its own page, and
 * compares the names that come out. Both sides get the same order fields, so a change to the rules
 * they share or to either side alone shows up in the row concerned.
 */
import { expect, test } from 'vitest'
import { listActions, mainCashier } from '@/families/shopOrders/actions'
import { detailActions } from './orderDetail'

// The last two columns are the names in the list and on the order's page. The status comes now as
// a number, now as text, and both forms must lead to the same kind of result.
test.each([
  ['closed', { status: -1 }, '删除订单', '删除订单'],
  ['unpaid', { status: '0' }, '取消订单 支付订单', '取消订单 支付订单'],
  ['cash on delivery', { status: 0, paytype: '3' }, '取消订单', '取消订单 支付订单'],
  ['paid', { status: 1, canrefund: 1, iscycelbuy: 0 }, '申请退款', '申请售后'],
  ['refund applied for', { status: 1, canrefund: 1, iscycelbuy: 0, refundstate: 1 }, '申请退款中', '查看进度'],
  ['after-sales closed', { status: 2, canrefund: 1, iscycelbuy: 0, refundstate: 3 }, '申请售后中 确认收货', '确认收货'],
  ['shipped cycle purchase', { status: 2, canrefund: 1, iscycelbuy: 1 }, '申请退款', '申请售后 确认收货'],
  ['without iscycelbuy', { status: 2, canrefund: 1 }, '确认收货', '申请售后 确认收货'],
  ['received', { status: '3' }, '删除订单 立即评价', '删除订单 立即评价'],
  ['reviewed', { status: 3, iscomment: 1 }, '删除订单 追加评价', '删除订单 追加评价'],
  ['E-purchase', { status: 1, is_appreciate: 1, is_unlock: 1 }, '激活订单 解锁订单', '激活订单 解锁订单'],
  ['voucher', { status: 1, canverify: 1, dispatchtype: 0 }, '我要使用', '我要使用'],
  ['pick-up', { status: 1, canverify: '0', dispatchtype: '1' }, '我要取货', '我要取货'],
  ['unpaid pick-up', { status: 0, canverify: 1, dispatchtype: 1 }, '取消订单 支付订单', '取消订单 支付订单'],
])('%s: what the list and the order itself offer', (_, order, list, detail) => {
  const named = { id: 7, ordersn: 'LH7', ...order }
  const open = () => {}
  const offered = [
    listActions(named, { pay: mainCashier, cancomment: 1, unlock: open }),
    detailActions({ order: named, cancomment: 1 }, { invoice: open, unlock: open }),
  ]
  // The names are joined in sequence, so a button in the wrong place fails like a missing one.
  expect(offered.map((actions) => actions.map(({ name }) => name).join(' '))).toEqual([list, detail])
})
