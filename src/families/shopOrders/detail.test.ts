/*
 * Checks what an order's own screen derives from the server's reply: its after-sales state, the
 * price of one piece, and whether the time of sending shows.
 */
import { expect, test } from 'vitest'
import { noteRows, statusText, timesOf, unitPrice } from './detail'

const order = { id: 7, ordersn: 'LH7', status: 1 }

test.each([
  [{ refundstate: 1 }, {}, '（申请售后中）退款'],
  [{ refundstate: '1', status: 2 }, {}, '（申请售后中）售后'],
  [{ refundstate: 3 }, {}, '待发货'],
  [{ refundstate: 1, refundid: 5 }, { refund: { status: '-1', reply: '已拆封' } }, '卖家已拒绝 已拆封'],
])('an order with %o shows its after-sales state', (more, reply, text) => {
  const detail = { order: { ...order, ...more }, statustr: '待发货', ...reply }
  // The first note row holds the seller's reason, or false without a refusal, which the filter
  // drops.
  expect([statusText(detail), noteRows(detail)[0]![1]].filter(Boolean).join(' ')).toBe(text)
})

// For 10.00 and 3 pieces, 1000 cents / 3 rounds to 333.
test.each([
  [{ price: '20.00', total: '2' }, '10.00'],
  [{ price: '10.00', total: 3 }, '3.33'],
  [{ price: '20.00', total: 0 }, '20.00'],
  [{ total: null }, '0.00'],
])('of %o, one piece costs %s', (line, price) =>
  expect(unitPrice({ goodsid: 1, thumb: '', title: '', ...line })).toBe(`￥${price}`),
)

test.each([
  ['in one parcel, not yet sent', { sendtype: 0 }, {}, false],
  ['in parcels, some sent', { sendtype: 1 }, {}, true],
  ['sent', { status: 2, sendtype: 0 }, {}, true],
  ['for a store', { status: 3 }, { isonlyverifygoods: 1 }, false],
])('%s: whether the time of sending shows', (_, more, reply, shows) => {
  // The base order has status 1, so in the second row sendtype 1 alone makes it count as sent.
  const { sent } = timesOf({ order: { ...order, sendtime: '09:30', ...more }, ...reply })
  expect(!!sent).toBe(shows)
})
