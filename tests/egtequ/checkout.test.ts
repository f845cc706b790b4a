/*
 * Pays for one purchase with vouchers and checks the order of the steps before the money moves.
 * listen collects the requests of a route, so the tests can tell which steps were reached and
 * which were not. Changed or dropped replies are set up before the screen opens, as it asks for
 * the fare early.
 */
import type { Page } from '@playwright/test'
import { amend, balanceOf, drop, enterTradePassword, expect, flush, listen, members, open, test, top } from '../support'

const purchase = 'egtequ/order/confirm?goodsid=1016&total=1'

const button = (page: Page, name: string) => top(page).getByRole('button', { name })

test('vouchers pay after the check, the notice, the hint and the password', async ({ page }) => {
  await open(page, purchase, members.signed)
  const before = await balanceOf(page, 'credit_xfj')
  await button(page, '确认提交').click()
  await button(page, '消费券兑换').click()
  for (const text of ['不参与满减活动', '兑换后立即扣除']) {
    await expect(top(page).getByText(text)).toBeVisible()
    await button(page, '确认').click()
  }
  await enterTradePassword(page)
  const paid = await top(page)
    .getByText(/^[\d.]+消费券$/)
    .innerText()
  // Balances count hundredths. parseFloat stops at the unit behind the number, and rounding
  // repairs products such as 19.99 * 100, which gives 1998.9999999999998.
  expect(before - (await balanceOf(page, 'credit_xfj'))).toBe(Math.round(parseFloat(paid) * 100))
})

test('vouchers too need a signed account, which is asked for after the check', async ({ page }) => {
  const checks = listen(page, 'order.pay.check')
  const notices = listen(page, 'order.pay.pay_windows')
  await open(page, purchase, members.verified)
  await button(page, '确认提交').click()
  await button(page, '消费券兑换').click()
  await expect(page.getByText('您当前还未签约,去签约？')).toBeVisible()
  // The check was sent, but the question about signing came before the notice was asked for.
  expect([checks.length, notices.length]).toEqual([1, 0])
})

test('no order is made before the fare has been shown', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  await amend(page, 'order.create.caculate', (fare) => (fare.price = '18.00'))
  await drop(page, 'order.create.caculate', 1)
  await open(page, purchase, members.signed)
  // The first fare was lost, so this tap only brings the fare to the screen. The order waits for
  // the second tap.
  await button(page, '确认提交').click()
  await expect(top(page).getByText('￥18.00')).toBeVisible()
  await flush(page)
  expect(orders).toEqual([])
  await button(page, '确认提交').click()
  await expect(page).toHaveURL(/egtequ\/pay\/pay/)
})
