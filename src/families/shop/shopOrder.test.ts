/*
 * Checks how a payment reads: the price while pay_e_credit isn't above 0, else that amount with
 * its unit, after any money.
 */
import { expect, test } from 'vitest'
import { paidText } from './shopOrder'

test.each([
  [{ price: '35.50', pay_e_credit: '0.00' }, '￥35.50'],
  [{ pay_e_credit: '20.00', pay_credit2: '0.00', paytype: 111 }, '20.00E仓单'],
  [{ pay_e_credit: '20.00', pay_credit2: '10.00', paytype: '144' }, '￥10.00+20.00T仓单'],
  [{ pay_e_credit: '20.00', paytype: 9 }, '20.00'],
  [{}, '￥0.00'],
])('%o was paid with %s', (order, text) => expect(paidText(order)).toBe(text))
