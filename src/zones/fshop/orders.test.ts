/*
 * Runs `orderActions` as the order list does, with `tracking` on, and pins which buttons appear
 * and in what order. Each case boils the actions down to one string, in which a link shows as its
 * screen and other actions as their name.
 */
import { expect, test } from 'vitest'
import { orderActions } from './orders'

test.each([
  [{ status: -1, send_type: 1 }, ''],
  [{ status: '0' }, '取消订单 pay/index'],
  [{ status: 1, send_type: '0' }, ''],
  [{ status: 1, send_type: 1 }, 'order/bundle'],
  [{ status: 2, refundstate: '0' }, 'order/refund order/logistics 确认收货'],
  [{ status: '2', refundstate: 1, send_type: 2 }, 'order/progress order/bundle 确认收货'],
  [{ status: 3 }, 'order/logistics'],
])('the buttons of a listed order %o lead to "%s"', (order, targets) => {
  const actions = orderActions(7, order, { tracking: true })
  // The `!` makes a link outside `fshop/`, or one without exactly `?id=7`, throw here instead of
  // passing unnoticed.
  const named = actions.map((action) => ('link' in action ? /^fshop\/(.+)\?id=7$/.exec(action.link)![1] : action.name))
  expect(named.join(' ')).toBe(targets)
})
