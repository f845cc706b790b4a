/*
 * Checks the supplier form's rules without a page: which missing value is asked for first, and how
 * a reply gets into the form and out again.
 */
import { expect, test } from 'vitest'
import { businessFields, emptyBusiness, fillBusiness, validateBusiness } from './forms'

test('a supplier is asked for one thing after the other, and blanks count as nothing', () => {
  const form = emptyBusiness()
  // The message is checked before the row's input is applied, so each input decides the message of
  // the next row. A place counts only once lat, lng and address are all there.
  for (const [message, input] of [
    ['请填写供应商名称', { merchname: ' \n' }],
    ['请填写供应商名称', { merchname: '禾田农业' }],
    ['请填写供应商简介', { shortname: '禾田' }],
    ['请添加公司图片', { logo: 'a.png' }],
    ['请填写经营范围', { salecate: '水果' }],
    ['请填写联系人', { realname: '何田' }],
    ['请填写联系电话', { mobile: '分机 12' }],
    ['请选择营业地址', { lat: 26, lng: 119 }],
    ['请选择营业地址', { address: '东街口', lng: '' }],
    ['请选择营业地址', { lng: 119 }],
    ['请填写公司介绍', { desc: '产地直发' }],
  ] as const) {
    expect(validateBusiness(form)).toBe(message)
    Object.assign(form, input)
  }
  expect(validateBusiness(form)).toBeUndefined()
})

test('a reply empties the texts that it lacks but keeps the picture, and only typed texts are sent trimmed', () => {
  const form = { ...emptyBusiness(), logo: 'a.png', desc: '旧的介绍' }
  // The number breaks the declared type on purpose: fillForm has to make it text, or trimming
  // would throw.
  fillBusiness(form, { merchname: ' 禾田 ', address: '东街口 ', mobile: 13800000003 as never })
  const fields = businessFields(form)
  expect(fields).toMatchObject({
    merchname: '禾田',
    address: '东街口 ',
    mobile: '13800000003',
    desc: '',
    company_img: '["a.png"]',
  })
  expect(fields).not.toHaveProperty('logo')
})
