/*
 * Walks through the pingou shop, its orders, the exchange shop and the contribution screens in a
 * browser, acting through the buttons a member sees. The arrays that listen returns fill up with
 * the payloads of one mall call while a test runs, so they are made before the screen opens and
 * compared near the end. Balances are read before and after an action and compared by difference,
 * which keeps the tests independent of the starting amount. Several tests tap or type twice on
 * purpose and then expect exactly one call.
 */
import type { Page } from '@playwright/test'
import {
  balanceOf,
  button,
  confirmQuestion,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  labelled,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

const toast = (page: Page) => page.locator('.van-toast')
/**
 * A string name matches as a substring, so a row whose accessible name also holds a description or
 * a value is still found.
 */
const method = (page: Page, name: string) => top(page).getByRole('button', { name })

test('contribution goods are ordered once, paid at the cashier, and stand in the order', async ({ page }) => {
  const [orders, payments] = [listen(page, 'groupbuy.order.create'), listen(page, 'groupbuy.order.pay')]
  await open(page, 'pingou/contribute/shop', members.signed)
  const before = await balanceOf(page, 'pg_contribution')
  await top(page).getByRole('article').first().click()
  await button(page, '立即购买').click()
  // One tap on the stepper makes the quantity 2, which is the goods_num expected in the order
  // below.
  await button(page, '增加').click()
  await button(page, '确认').click()
  await expect(top(page).getByText('赠送拼购贡献值：')).toBeVisible()

  // The clock stands still, so the second tap falls between the success and the cashier.
  await page.clock.install()
  // A trial click waits until the button could be clicked but does not click it. The dispatched
  // clicks below skip that wait, so it has to happen before the clock stops.
  await button(page, '确认提交').click({ trial: true })
  // The target is taken from the clock of the test process. The extra minute keeps it ahead of the
  // page's clock, which can only be paused at a later moment.
  await page.clock.pauseAt(Date.now() + 60_000)
  await button(page, '确认提交').dispatchEvent('click')
  await expect(toast(page)).toHaveText('恭喜您，创建订单成功')
  await button(page, '确认提交').dispatchEvent('click')
  await page.clock.resume()

  await method(page, '支付宝支付').click()
  // Comparing the whole array proves two things: the payload is right, and the second tap created
  // no second order.
  expect(orders).toEqual([{ id: '1003', goods_num: '2', address_id: '300', remark: '' }])
  await expect(toast(page)).toHaveText('暂不支持该支付方式')
  await method(page, '购物券支付').click()
  // The wrong password comes first, to show that the form stays usable after a refusal.
  for (const password of ['1', '123456']) {
    await top(page).getByPlaceholder('请输入交易密码').fill(password)
    await button(page, '确认支付').click()
    await expect(page.getByText(password === '1' ? '交易密码错误' : '快递正在打包中…')).toBeVisible()
  }
  // Index 1 is the call with the right password, so exactly one payment call went out before it.
  expect(payments[1]).toEqual({ id: '60011', type: 'coupon', pay_pass: '123456' })
  await expect(page).toHaveURL(/success\?id=60011&type=credit/)
  expect(await balanceOf(page, 'pg_contribution')).toBeGreaterThan(before)
  await button(page, '查看订单').click()
  await expect(top(page).getByRole('heading', { name: '待发货' })).toBeVisible()
})

test('an unpaid order is paid once in the chat app, and a shipped one is tracked and received', async ({ page }) => {
  await open(page, 'pingou/order/index', members.signed)
  await top(page).getByRole('tab', { name: '待付款' }).click()
  await button(page, '支付订单').click()
  await method(page, '微信支付').click()
  // The second tap is dispatched because an ordinary click would wait for a button that the open
  // dialog may cover. The count of one dialog below shows that this tap started nothing.
  await top(page).locator('button', { hasText: '微信支付' }).dispatchEvent('click')
  await flush(page)
  await expect(page.locator('dialog')).toHaveCount(1)
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(top(page).getByText('快递正在打包中…')).toBeVisible()
  await page.goBack()
  // The tab was left while it still held the order, so an empty list means that going back shows
  // the paid state.
  await expect(top(page).getByText('当前暂无任何订单记录')).toBeVisible()

  await top(page).getByRole('tab', { name: '待收货' }).click()
  await top(page).getByText('订单编号：').click()
  await method(page, '快递公司：').click()
  await expect(top(page).getByText('商家已发货，等待快递员揽收')).toBeVisible()
  await page.goBack()
  await button(page, '确认收货').click()
  await confirmQuestion(page, '确认收货当前订单？')
  await expect(top(page).getByRole('heading', { name: '已完成' })).toBeVisible()
  await expect(button(page, '确认收货')).toBeHidden()
})

test('an order cancelled on its own screen returns to the list', async ({ page }) => {
  await open(page, 'pingou/order/index', members.signed)
  await top(page).getByText('订单编号：').first().click()
  await expect(top(page).getByRole('heading', { name: '拼购订单详情' })).toBeVisible()
  await button(page, '取消订单').click()
  await confirmQuestion(page, '确认取消当前订单？')
  await expect(top(page).getByRole('article').first()).toContainText('已取消')
  await expect(button(page, '支付订单')).toBeHidden()
})

test('in the exchange shop a typed 8 becomes the bound of 3, and the goods reach the prize store', async ({ page }) => {
  const exchanges = listen(page, 'groupbuy.order.dh_pay')
  await open(page, 'pingou/exchange/goods?id=1010', members.signed)
  await labelled(page, '数量').click()
  const field = top(page).getByRole('textbox', { name: '输入数量' })
  // 8 is above the bound, so the field falls back to 3. The same 3 must then appear in the prize
  // store and as goods_num in the call.
  await field.fill('8')
  await expect(toast(page)).toContainText('最多可选3')
  await expect(field).toHaveValue('3')
  await button(page, '确认').click()
  await button(page, '立即兑换').click()
  await button(page, '确认兑换').click()
  await enterTradePassword(page)
  await button(page, '查看中奖库').click()
  await expect(top(page).getByRole('article').first()).toContainText(/x3.*提货券/)
  expect(exchanges).toEqual([{ id: '1010', goods_num: '3', remark: '', address_id: '300', pay_pass: '123456' }])
})

test('contribution value is given once, also where the last digit is typed again', async ({ page }) => {
  const gifts = listen(page, 'auction.pg_contribution.pg_contribution_transfer')
  await open(page, 'pingou/contribute/gift/apply', members.signed)
  const before = await balanceOf(page, 'pg_contribution')
  // The spaces around the number are deliberate: transfer_mobile below is expected without them.
  await top(page).getByLabel('转赠用户').fill(` ${members.verified} `)
  await enterAmount(page, '转赠数量', '50')
  // Giving 50 costs 51.00, that is 1.00 on top. The balance counts in hundredths, hence the drop
  // of 5100 at the end.
  await expect(top(page).getByText('51.00')).toBeVisible()
  await button(page, '确认转赠').click()
  await confirmQuestion(page, '您确认转赠拼购贡献值吗？')
  await enterTradePassword(page)
  // Erasing the last digit and typing it again completes the password a second time while the gift
  // is under way. That must not send a second gift.
  await page.keyboard.press('Backspace')
  await page.keyboard.press('6')
  await expect(toast(page)).toHaveText('转赠提交成功')
  await flush(page)
  expect(gifts).toEqual([{ transfer_mobile: members.verified, transfer_num: '50', pay_pwd: '123456' }])
  expect(before - (await balanceOf(page, 'pg_contribution'))).toBe(5100)
})

test('an exchange for F rights tells of its success though the reload is refused', async ({ page }) => {
  await open(page, 'pingou/contribute/index', members.signed)
  const before = await balanceOf(page, 'f_right')
  await method(page, '兑换F权益').first().click()
  await top(page).getByLabel('兑换数量', { exact: true }).fill('10')
  await expect(top(page).getByText('￥10.00')).toBeVisible()
  await button(page, '确认兑换').click()
  await expect(top(page).getByText('获得F权益：5.00个')).toBeVisible()
  // Set only after the screen has loaded and just before the password, so that the refusal hits
  // the reload after the exchange and not the first load.
  await refuse(page, 'groupbuy.pg_contribution_to_f_right_page', '系统维护中')
  await enterTradePassword(page)
  // The error only has to be in the document; the message that must be visible to the member is
  // the success below.
  await expect(top(page).getByText('系统维护中')).toBeAttached()
  await expect(top(page).getByText('恭喜您，兑换成功！')).toBeVisible()
  await button(page, '查看明细').click()
  await expect(top(page).getByText('5.00个').first()).toBeVisible()
  // 10 of contribution value give 5.00 rights, which is 500 in hundredths.
  expect((await balanceOf(page, 'f_right')) - before).toBe(500)

  // Removes the page's route handlers, so that the exchange screen can load again. The second
  // amount keeps the same rate: 20 gives 10.00.
  await page.unrouteAll()
  await page.goBack()
  await top(page).getByLabel('兑换数量', { exact: true }).fill('20')
  await button(page, '确认兑换').click()
  await expect(top(page).getByText('获得F权益：10.00个')).toBeVisible()
})
