/*
 * Buys goods of the pinxuan contribution shop and checks when the result screen may speak of
 * success. The first test pays from the balance through the whole shop; the other two start at the
 * confirmation screen and vary how the payment and the order query turn out. The mall's answer
 * about the order decides the result, not the fact that the result screen was reached.
 */
import type { Page } from '@playwright/test'
import {
  askMall,
  balanceOf,
  button,
  comeBack,
  expect,
  flush,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

const purchase = 'pinxuan/contribute/order/confirm?goodsid=1002&total=2'
const method = (page: Page, name: string) => top(page).getByRole('button', { name })

/**
 * Returns right after the tap without waiting for an outcome, so the caller has to assert what
 * follows.
 */
async function confirmPassword(page: Page, password: string) {
  await top(page).getByPlaceholder('请输入交易密码').fill(password)
  await button(page, '确认支付').click()
}

test('goods of the contribution shop cost money and a fee, and give contribution value', async ({ page }) => {
  const payments = listen(page, 'ryb.pay.px_pay')
  await open(page, 'pinxuan/contribute/shop', members.signed)
  const before = { fee: await balanceOf(page, 'credit_px'), value: await balanceOf(page, 'credit_gx') }
  await top(page).getByRole('article').first().click()
  await button(page, '立即购买').click()
  await button(page, '确认').click()
  await expect(top(page).getByText(/^￥[\d.]+\+￥[\d.]+品宣手续费$/)).toBeVisible()
  await button(page, '确认提交').click()

  await method(page, '余额支付').click()
  await expect(top(page).getByText('支付品宣手续费：￥')).toBeVisible()
  // An empty password is stopped with a hint. Since payments holds a single entry at the end, this
  // attempt sent nothing.
  await confirmPassword(page, '')
  await expect(page.locator('.van-toast')).toHaveText('请输入交易密码')
  // The two digits are typed only to be lost: after the detour to the password screen the field
  // must be empty.
  await top(page).getByPlaceholder('请输入交易密码').fill('12')
  await button(page, '忘记密码').click()
  await expect(top(page).getByPlaceholder('设置新密码')).toBeVisible()
  await page.goBack()
  await expect(top(page).getByPlaceholder('请输入交易密码')).toHaveValue('')
  await confirmPassword(page, '123456')
  await expect(top(page).getByText('快递正在打包中…')).toBeVisible()
  // The order is created during the test, so its id is only checked to be digits.
  expect(payments).toEqual([{ order_id: expect.stringMatching(/^\d+$/), pay_pwd: '123456' }])
  expect(await balanceOf(page, 'credit_px')).toBeLessThan(before.fee)
  expect(await balanceOf(page, 'credit_gx')).toBeGreaterThan(before.value)
})

test('the chat app pays once after a password that is not sent, and a failed result is no success', async ({
  page,
}) => {
  const payments = listen(page, 'ryb.pay.px_pay')
  // The order query fails from the start, so the result screen cannot learn whether the order is
  // paid.
  await refuse(page, 'ryb.order.order_detail', '订单查询失败')
  await open(page, purchase, members.signed)
  await button(page, '确认提交').click()
  await method(page, '微信支付').click()
  await confirmPassword(page, 'x')
  // Submits the form again past the button. One dialog must remain, and payments stays empty
  // because this way of paying does not use the px_pay call.
  await top(page).locator('form').dispatchEvent('submit')
  await flush(page)
  await expect(page.locator('dialog')).toHaveCount(1)
  await page.getByRole('button', { name: '支付成功' }).click()

  await expect(top(page).getByRole('alert')).toHaveText('订单查询失败')
  await expect(top(page).getByText('快递正在打包中…')).toBeHidden()
  expect(payments).toEqual([])
})

test('the result of an order is no success while it is unpaid, and asks again when the member comes back', async ({
  page,
}) => {
  await open(page, purchase, members.signed)
  await button(page, '确认提交').click()
  await expect(page).toHaveURL(/order\/pay\?id=/)
  // The id of the new order is known only from the cashier's address. The same address then leads
  // straight to the result, skipping the payment.
  const [, order_id] = page.url().split('id=')
  await page.goto(page.url().replace('order/pay', 'order/success'))
  await expect(top(page).getByRole('alert')).toHaveText('暂未查询到支付结果，请在订单中查看')
  // Pays the order behind the page's back. The open result screen learns of it only when comeBack
  // makes it ask again.
  await askMall(page, 'ryb.pay.px_pay', { order_id: order_id!, pay_pwd: '123456' })
  await comeBack(page)
  await expect(top(page).getByText('快递正在打包中…')).toBeVisible()
})
