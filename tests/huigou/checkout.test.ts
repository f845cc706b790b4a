/*
 * Takes an order of huigou goods from the order form to its cashier, which asks for a type of
 * order first. The helper orderAs carries a test from the form to the cashier, and the changed
 * replies decide which accounts, ways to pay and prices the page gets to see. The last test stays
 * on the form and compares the total on the screen with the one that is sent.
 */
import type { Page } from '@playwright/test'
import { amend, answer, enterTradePassword, expect, listen, members, open, test, top } from '../support'

const goods = 'goodsid=1074&total=1'

const button = (page: Page, name: string) => top(page).getByRole('button', { name })

/**
 * Expects the order form to be open. The submit button only opens a dialog; the order is made by
 * 确认 inside it, and the address with the numeric id shows that the cashier was reached.
 */
async function orderAs(page: Page, submit: string, type: string) {
  await button(page, submit).click()
  await top(page).getByRole('radio', { name: type }).click()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page).toHaveURL(/huigou\/pay\/pay\?id=\d+$/)
}

test('an order of the type 优选区 is paid from the balance, by a member who signs on the way', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  const checks = listen(page, 'order.pay.check')
  await answer(page, 'member.info.get_member_account', {})
  await open(page, `huigou/order/confirm?${goods}`, members.signed)
  await expect(top(page).getByText(/赠送价值[\d.]+的T积分/)).toBeVisible()
  await orderAs(page, '确认提交', '优选区')
  expect(orders).toMatchObject([{ fromcart: '0', addressid: '300', carrierid: '0', hui_shop_type: '1' }])

  await button(page, '余额支付').click()
  await button(page, '去签约').click()
  expect(checks).toHaveLength(1)
  await expect(page).toHaveURL(/bank\/sign/)
  // This lifts the empty account reply from the start. Without it the member would still count as
  // one who has not signed, and the second 余额支付 would not get to the password.
  await page.unrouteAll()
  await page.goBack()
  await button(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(top(page).getByText('快递正在打包中…')).toBeVisible()
  await button(page, '查看订单').click()
  await expect(page).toHaveURL(/huigou\/order\/index$/)
})

test('an order of dezo goods from the main mall reaches this cashier, where assets alone are no way to pay', async ({
  page,
}) => {
  // Balance, WeChat and Alipay are all taken away, each with a different empty value. What else
  // the offer contains must not count as a way to pay by itself.
  await amend(page, 'order.pay.get_pay', (offer) => Object.assign(offer, { credit: false, wechat: [], alipay: null }))
  await open(page, `order/confirm?${goods}`, members.signed)
  await orderAs(page, '提交订单', '甄选区')
  await expect(top(page).getByText('暂无支付方式')).toBeVisible()
})

test('goods and fare add up to the total, also for another address than the proposed one', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  const preview = { goodsprice: '20.00', dispatch_price: '5.00', realprice: '25.00' }
  await amend(page, 'order.create.uni', (reply) => Object.assign(reply, preview))
  // The separate fare of 15.00 replaces the 5.00 of the preview, so the screen shows 20.00 + 15.00
  // = 35.00 and not the proposed 25.00.
  await amend(page, 'order.create.caculate', (fare) => (fare.price = '15.00'))
  await open(page, `huigou/order/confirm?${goods}`, members.signed)
  await expect(top(page).getByText('￥35.00')).toBeVisible()
  await button(page, '确认提交').click()
  await expect(top(page).getByText('订单金额：￥35.00')).toBeVisible()
  await top(page).getByRole('radio', { name: '优选区' }).click()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认' }).click()
  // The request carries the realprice of the preview as it came, 25.00, while the member sees
  // 35.00.
  await expect.poll(() => orders).toMatchObject([{ real_price: '25.00' }])
})
