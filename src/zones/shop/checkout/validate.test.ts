/*
 * Checks the order in which `validateOrder` and `validateInvoice` ask for things, the one-line
 * invoice text, and what `lineGains` says a line of goods brings. An empty string means that
 * nothing is left to ask.
 */
import { expect, test } from 'vitest'
import { validateOrder, validateInvoice, invoiceText, type Invoice } from './validate'
import { lineGains } from '@/families/shop/orderLine'

const whole = { address: '5', store: 2, realname: '林晓禾', mobile: '13800000003', gift: 1 }
// Drafts with several gaps prove the order, as only the first gap is named. A key that is absent
// is never asked for, so `{}` passes, while 0, '0' or '' under a present key fails.
test.each<[Parameters<typeof validateOrder>[0], string]>([
  [{ address: 0, store: 0, realname: '', mobile: '', gift: 0 }, '请先选择收货地址'],
  [{ ...whole, store: 0, realname: '' }, '请先选择核销门店'],
  [{ ...whole, realname: '', mobile: '' }, '请先填写联系人姓名'],
  [{ ...whole, mobile: '' }, '请先填写联系电话'],
  [{ ...whole, mobile: '1234' }, '请填写正确联系电话'],
  [{ ...whole, gift: '0' }, '请先选择赠品'],
  [whole, ''],
  [{ mobile: '13800000003' }, ''],
  [{}, ''],
])('an order with %j: %s', (draft, fault) => {
  expect(validateOrder(draft)).toBe(fault)
})

/**
 * The person keeps an identifier to show that the text leaves it out for type 2. Spaces inside the
 * title and the number are dropped.
 */
const person: Invoice = { material: 2, type: 2, invoice: '张 三', identifier: 'AB 12' }
const company: Invoice = { ...person, material: 1, type: 1, invoice: 'A B 公司' }
test.each<[Invoice, string]>([
  [person, '[电子] 张三 （个人）'],
  [company, '[纸质] AB公司 （单位: AB12）'],
])('an invoice in one line', (invoice, text) => {
  expect(validateInvoice(invoice)).toBe('')
  expect(invoiceText(invoice)).toBe(text)
})

test('an invoice asks for one thing after another', () => {
  // Each entry empties one field of the company, since a person would never be asked for the
  // identifier. `as const` keeps the zeros literal, as `Invoice` requires.
  const faults = [{ material: 0 }, { type: 0 }, { invoice: '' }, { identifier: '' }] as const
  expect(faults.map((open) => validateInvoice({ ...company, ...open }))).toEqual([
    '请先选择发票材质',
    '请先选择发票类型',
    '请先填写发票抬头',
    '请先填写纳税人识别号',
  ])
})

// Amounts keep their form, so '3.00' stays '3.00', and a zero amount is left out.
test.each([
  [{ credit1: 0, contribute: 5, fuel: '2' }, ['确认收货后可得:5贡献值、2燃料']],
  [{ credit1: '3.00' }, ['确认收货后可得:3.00T仓单']],
  [{ fuel: '0.00', give_e_contribution_num: 4 }, ['赠送:4贡献值']],
])('goods with %j give %j', (gains, texts) => {
  expect(lineGains({ goodsid: 1, thumb: '', title: '', total: 1, ...gains })).toEqual(texts)
})
