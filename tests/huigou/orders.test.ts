/*
 * Checks that orders of the dezo kind stay on their own screens, from the list to the receipt and
 * from the progress of a refund to its return form. Both tests change an order on the server and
 * then look at where the member ends up.
 */
import { button, confirmQuestion, expect, listen, members, open, test, top } from '../support'

test('the dezo list holds only its own orders, and one of them is received on its own screen', async ({ page }) => {
  await open(page, 'huigou/order/index?cur=3', members.signed)
  const orders = top(page).locator('.order')
  await expect(orders).toHaveCount(2)
  await expect(orders.filter({ hasText: '护眼台灯' })).toContainText('×2￥169.10') // all pieces together
  await orders.getByText('护眼台灯').click()
  // The list showed the sum for both pieces, 2 × 84.55 = 169.10, while the detail names the price
  // of one.
  await expect(top(page).getByText('￥84.55')).toBeVisible()
  await expect(top(page).getByText('快递公司：')).toHaveCount(3)
  await button(page, '确认收货').click()
  await confirmQuestion(page, '确认收货当前订单？')
  await expect(button(page, '删除订单')).toBeVisible()
  await expect(button(page, '立即评价')).toBeHidden()
  await page.goBack()
  // The received order no longer belongs to this tab, so the list must be one shorter when the
  // member returns to it.
  await expect(orders).toHaveCount(1)
})

test('the dezo progress screen leads to its own return form, and withdraws an application once', async ({ page }) => {
  const withdrawn = listen(page, 'order.refund.cancel')
  await open(page, 'huigou/order/progress?id=39002', members.signed)
  await top(page).getByText('需填写快递单号').click()
  await expect(page).toHaveURL(/huigou\/order\/express\?id=39002/)
  await top(page).locator('footer').getByRole('button', { name: '返回' }).click()
  await button(page, '取消申请').click()
  await confirmQuestion(page, '确认取消售后申请？')
  await expect(page.getByText('取消申请成功')).toBeVisible()
  // After the withdrawal neither the progress screen nor another order screen may stay open, and
  // the single request shows that it was sent once.
  await expect(page).not.toHaveURL(/huigou\/order/)
  expect(withdrawn).toEqual([{ id: '39002' }])
})
