/*
 * Checks what happens to an order after it is paid: tracking, a request for a refund, and the
 * receipt of the goods. The parameters collected by listen show which calls a screen makes, and
 * the texts show what the member learns from the replies. The orders are fixed ones, addressed by
 * the ends of their numbers or by their ids.
 */
import {
  button,
  choose,
  confirmQuestion,
  dropReply,
  expect,
  listen,
  members,
  open,
  pickFiles,
  test,
  top,
} from '../support'

test('a split shipment opens the tracking of its third package', async ({ page }) => {
  const asked = listen(page, 'f_shop.order.order_express')
  await open(page, 'fshop/order/index', members.signed)
  await top(page)
    .locator('.order', { hasText: /FS\d{12}50004/ })
    .getByRole('button', { name: '查看物流' })
    .click()
  await top(page).getByText('包裹C').click()
  await expect(top(page).getByText('包裹C内商品')).toBeVisible()
  await expect(top(page).getByText('快递公司：圆通速递')).toBeVisible()
  // The first request names only the order. Choosing a package adds its send_type and bundle, so
  // exactly two requests may appear.
  expect(asked).toEqual([{ order_id: '50004' }, { order_id: '50004', send_type: '3', bundle: '67' }])
})

test('an application with a picture comes back filled under 修改申请', async ({ page }) => {
  const applications = listen(page, 'f_shop.refund.submit')
  await open(page, 'fshop/order/detail?id=50005', members.signed)
  await button(page, '申请售后').click()
  await choose(page, '处理方式', '退货退款')
  await choose(page, '退货原因', '其它')
  await top(page).getByLabel('退货说明').fill('颜色不对')
  await top(page).getByLabel('退款金额').fill('1.50')
  await pickFiles(button(page, '最多9张'), 'proof.png')
  await button(page, '提交申请').click()

  await button(page, '查看进度').click()
  await expect(top(page).getByText('等待商家处理')).toBeVisible()
  await button(page, '修改申请').click()
  await expect(top(page).getByLabel('退货说明')).toHaveValue('颜色不对')
  await expect(top(page).getByText('1/9')).toBeVisible()
  await button(page, '修改申请').click()
  // The second application is sent without a message to wait for, so its arrival is polled before
  // the two are compared.
  await expect.poll(() => applications.length).toBe(2)
  expect(applications[0]).toMatchObject({
    rtype: '1',
    reason: '其它',
    price: '1.50',
    images: expect.stringMatching(/png/),
  })
  // The form must come back complete: the second application repeats every field of the first,
  // picture included, and adds only the refundid.
  expect(applications[1]).toEqual({ ...applications[0], refundid: '550005' })
})

test('after a lost reply to a receipt the member is told to check, and sees the order as it is', async ({ page }) => {
  await dropReply(page, 'f_shop.order.order_finish')
  await open(page, 'fshop/order/detail?id=50004', members.signed)
  await button(page, '确认收货').click()
  await confirmQuestion(page, '确认收货当前订单？')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // The server did finish the order although its reply got lost, so the screen has to show the
  // state as loaded afresh and not the one before the tap.
  await expect(top(page).getByRole('heading', { name: '已完成' })).toBeVisible()
})
