/*
 * Buys goods of the points shop in a browser and pays for them by password, by balance or by a QR
 * code. The tests concentrate on interrupted payments: lost replies, detours, reloads and leaving
 * the cashier. Recorded calls prove how many orders and payments went out, apart from what the
 * screen shows. Faults such as hold, refuse and dropReply are set just before the step they should
 * hit, and where a response is awaited, the waiting begins before the action that causes it.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  balanceOf,
  button,
  comeBack,
  confirmQuestion,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

const result = (page: Page) => top(page).getByText('快递正在打包中…')
const qrMethod = (page: Page) => top(page).getByRole('radio', { name: '微信支付 安全支付' })

/** Taps the QR method, and returns the URL that the code leads to. */
async function showCode(page: Page): Promise<string> {
  // Waiting starts before the tap, because a reply that came in earlier would be missed.
  const reply = page.waitForResponse(/credit_shop_send_to_shopz/)
  await qrMethod(page).click()
  await expect(page.getByText('打开微信扫码支付')).toBeVisible()
  return (await (await reply).json()).result.pay_url
}

test('an order without money is settled by the password, which can not be typed while its costs load', async ({
  page,
}) => {
  const orders = listen(page, 'creditshop.create.order')
  const payments = listen(page, 'creditshop.detail.lottery')
  await open(page, 'pointsmall/index', members.signed)
  const points = await balanceOf(page, 'shop_credit')
  await top(page).getByText('高原娃娃菜').click()
  await expect(button(page, '兑换中心')).toBeVisible()
  await button(page, '立即购买').click()
  const quantity = top(page).getByRole('textbox', { name: '数量' })
  await quantity.fill('999')
  // The quantity is checked against the bound of 135 when the field loses focus, so the blur is
  // needed to bring up the message.
  await quantity.blur()
  await expect(page.getByText('最多可选135件')).toBeVisible()
  await quantity.fill('2')
  await button(page, '确认').click()

  await expect(top(page).getByText('￥0.00')).toBeVisible()
  await button(page, '提交订单').click()
  await confirmQuestion(page, '预计消耗如下表所示')
  // A wrong password uses up a payment call but keeps the order. Hence two payments and one order
  // at the end.
  await enterTradePassword(page, '111111')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  // Holds back the costs that are loaded again when the member returns. The six digits typed
  // meanwhile must be ignored; otherwise a third payment would be recorded.
  const release = await hold(page, 'creditshop.create.uni')
  await comeBack(page)
  await page.keyboard.type('123456')
  await release()
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
  expect(payments).toHaveLength(2)
  expect(orders).toEqual([{ id: '1015', addressid: '300', optionsid: '0', num: '2' }])
  expect(payments.at(-1)).toEqual({ logid: '83006', num: '2', pay_pwd: '123456' })
  // Two pieces cost 25.80 points and the balance counts in hundredths, so 2580 goes off.
  expect(points - (await balanceOf(page, 'shop_credit'))).toBe(2580)
  await button(page, '查看订单').click()
  await expect(top(page).getByRole('heading', { name: '待发货' })).toBeVisible()
})

test('an order that waits for its password is settled by the next tap, though it took the last piece', async ({
  page,
}) => {
  const orders = listen(page, 'creditshop.create.order')
  const payments = listen(page, 'creditshop.detail.lottery')
  const popup = top(page).locator('.trade-password')
  // Several overlays can exist in the document at once; only the visible one can be tapped.
  const shade = top(page).locator('.van-overlay:visible')
  await open(page, 'pointsmall/order/confirm?goodsid=1015&optionid=0&total=2', members.signed)
  await button(page, '提交订单').click()
  await confirmQuestion(page, '预计消耗如下表所示')
  await expect(popup).toContainText('合计25.8积分')
  // The next preview reports no stock, as it would once the member's own order has taken the last
  // piece. Just one call is refused.
  await refuse(page, 'creditshop.create.uni', '商品库存不足', 1)
  await button(page, '忘记密码?').click()
  await expect(page).toHaveURL(/tradepwd/)
  // Registered before going back, since the preview is requested as soon as the screen returns.
  const preview = page.waitForResponse(/create\.uni/)
  await page.goBack()
  await preview
  await flush(page)
  // A click lands in the middle by default; the position moves it to the upper left, onto the bare
  // overlay.
  await shade.click({ position: { x: 10, y: 100 } })
  await expect(popup).toBeHidden()
  // This tap must bring back the password for the waiting order. One recorded order shows that
  // none was added.
  await button(page, '提交订单').click()
  await expect(popup).toContainText('运费￥0.00')
  await shade.click({ position: { x: 10, y: 100 } })
  expect(orders).toHaveLength(1)

  // With another address the waiting order no longer fits, so the next submission creates a second
  // one. The address ids 300 and 302 show both, and only the second is paid.
  await top(page).getByText('林晓禾').click()
  await top(page).getByText('林妈妈').click()
  await expect(button(page, '提交订单')).toBeVisible()
  await button(page, '提交订单').click()
  await confirmQuestion(page, '预计消耗如下表所示')
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
  expect(orders.map(({ addressid }) => addressid)).toEqual(['300', '302'])
  expect(payments).toHaveLength(1)
})

test('a payment that got lost is not repeated unasked by a new order, after the phone has dropped the page', async ({
  page,
}) => {
  const payments = listen(page, 'creditshop.detail.lottery')
  async function pay() {
    await button(page, '提交订单').click()
    await confirmQuestion(page, '预计消耗如下表所示')
    await enterTradePassword(page)
  }
  await open(page, 'pointsmall/order/confirm?goodsid=1015&optionid=0&total=2', members.signed)
  // The first payment is sent but its reply gets lost, so the page cannot tell whether it
  // succeeded.
  await dropReply(page, 'creditshop.detail.lottery', 1)
  await pay()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // The reload wipes the page's memory. The doubt about the payment has to survive it for the
  // question below to appear.
  await page.reload()
  await pay()
  const question = page.getByRole('dialog').filter({ hasText: '可能已经成功，确认再次提交？' })
  await question.getByRole('button', { name: '取消' }).click()
  // Declining closes the password as well, and the count stays at the one payment that got lost.
  await expect(page.getByLabel('交易密码')).toBeHidden()
  expect(payments).toHaveLength(1)
})

test('only a combination that exists is bought, and its QR payment opens the result once', async ({
  page,
  request,
}) => {
  const results = listen(page, 'creditshop.detail.pay_success')
  await open(page, 'pointsmall/goods/goods?id=1110', members.signed)
  await button(page, '立即购买').click()
  // Exact, because L is also part of 2XL.
  const tap = (item: string) => top(page).getByText(item, { exact: true }).click()
  for (const item of ['黑色', 'M']) await tap(item)
  await expect(page.getByText('当前所选规格库存不足')).toBeVisible()
  // 2XL and 雾蓝 do not form a valid pair, so the confirmation still asks for a choice. Tapping L
  // completes it with 雾蓝, which was kept.
  for (const item of ['2XL', '雾蓝']) await tap(item)
  await button(page, '确认').click()
  await expect(page.getByText('请选择商品规格')).toBeVisible()
  await tap('L')
  await button(page, '确认').click()
  await expect(top(page).getByText('雾蓝+L')).toBeVisible()
  await expect(top(page).getByText('运费￥6.00')).toBeVisible()
  await button(page, '提交订单').click()
  await confirmQuestion(page, '预计消耗如下表所示')

  await showCode(page)
  await page.goBack()
  // The code is left and shown again before it is paid, so two visits to it have been started. The
  // request plays the phone that scanned it, and the result may open only once.
  await request.post(await showCode(page))
  await expect(result(page)).toBeVisible()
  await page.goBack()
  await expect(button(page, '立即购买')).toBeVisible()
  expect(results).toHaveLength(1)
})

test('a choice outlasts the start of a sale, also where the new options get lost', async ({ page }) => {
  await page.clock.install()
  // The time is in seconds and rounded up, 600 ahead, so the sale does not begin before the
  // options are chosen.
  const sale = { timestate: 1, timeend: Math.ceil(Date.now() / 1000) + 600 }
  await amend(page, 'creditshop.detail.uni', ({ goods }) => Object.assign(goods, sale))
  await open(page, 'pointsmall/goods/goods?id=1110', members.signed)
  await button(page, '立即购买').click()
  for (const item of ['雾蓝', 'L']) await top(page).getByText(item, { exact: true }).click()

  // The amended answer reads this same object, so changing it in place alters what later loads
  // receive: the sale is now running and ends 600 seconds after its start.
  Object.assign(sale, { timestate: 2, timeend: sale.timeend + 600 })
  await drop(page, 'creditshop.detail.option', 2)
  // Ten minutes are the 600 seconds until the start. The first confirmation then meets the lost
  // options; a later one loads them, and the choice must still be there.
  await page.clock.fastForward('10:00')
  await expect(top(page).getByText('距离限时购结束')).toBeVisible()
  await button(page, '确认').click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  await button(page, '确认').click()
  await expect(top(page).getByText('库存：181')).toBeVisible()
  await button(page, '确认').click()
  await expect(top(page).getByText('雾蓝+L')).toBeVisible()
})

test('a code that is paid after the cashier was left opens nothing', async ({ page, request }) => {
  const polls = listen(page, 'creditshop.detail.orderstatus')
  await page.clock.install()
  // Here the entry is absent altogether, and the QR method is still offered. This differs from an
  // entry with success set to false, which hides the method in the next test.
  await amend(page, 'creditshop.create.unipay', (offer) => delete offer.shopz_pay)
  await open(page, 'pointsmall/order/list', members.signed)
  await button(page, '支付订单').click()
  const code = await showCode(page)
  // Polling must have begun, or its end further down would prove nothing.
  await expect.poll(() => polls.length).toBeGreaterThan(0)
  await page.goBack()
  await button(page, '返回').click()
  await expect(button(page, '支付订单')).toBeVisible()

  await request.post(code)
  // Counted after leaving and paying. Five seconds of timers then run without one more status
  // call.
  const before = polls.length
  await page.clock.runFor(5000)
  await flush(page)
  expect(polls).toHaveLength(before)
  await expect(page).toHaveURL(/order\/list/)
})

test('the balance pays at the cashier, where a method that is switched off is not offered', async ({ page }) => {
  const payments = listen(page, 'creditshop.detail.lottery')
  await amend(page, 'creditshop.create.unipay', (offer) => (offer.shopz_pay = { success: false }))
  await open(page, 'pointsmall/pay/pay?id=83005', members.signed)
  // An array asks for exactly these methods in this order, so the QR method must be missing.
  await expect(top(page).getByRole('radio')).toHaveText([/余额支付/, /微信安全支付/])
  await top(page).getByRole('radio', { name: '余额支付' }).click()
  await confirmQuestion(page, '预计消耗如下表所示')
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
  expect(payments).toEqual([{ logid: '83005', pay_pwd: '123456' }])
})

test('too few points stop the order, and an unpaid order has no look of a success', async ({ page }) => {
  const orders = listen(page, 'creditshop.create.order')
  // At 12.90 points a piece, 130 pieces cost 1677.00. The quantity is under the bound of 135, so
  // it is the points that stop the order.
  await open(page, 'pointsmall/order/confirm?goodsid=1015&optionid=0&total=130', members.signed)
  await expect(top(page).getByText('￥0.00')).toBeVisible()
  await button(page, '提交订单').click()
  await expect(page.getByText('购物积分不足')).toBeVisible()
  expect(orders).toEqual([])

  await open(page, 'pointsmall/pay/success?id=83005')
  await expect(top(page).getByRole('alert')).toHaveText('订单尚未支付')
  await expect(result(page)).toBeHidden()
})

test('a cancellation in one order list shows in the other', async ({ page }) => {
  const lists = listen(page, 'creditshop.log.getlist')
  // A locator is evaluated on each use, so the same one serves both lists.
  const newest = top(page).locator('article.order').first()
  await open(page, 'collect/points/list', members.signed)
  await button(page, '取消订单').click()
  await confirmQuestion(page, '确认取消当前选中订单？')
  await expect(newest).toContainText('已取消')
  // The first load asks for page 1 with no filter on status or shop.
  expect(lists[0]).toEqual({ page: '1', order_status: '', merchid: '' })

  await open(page, 'pointsmall/order/list')
  await expect(newest).toContainText(/已取消.*原价/)
  await expect(button(page, '支付订单')).toBeHidden()
})
