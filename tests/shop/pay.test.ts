/*
 * Plays payments from the order to the result, with replies that are lost, late, replaced or never
 * given, and checks how often and with what the server was really asked to pay. Tests that need
 * just an unpaid order open the cashier of order 20031, while others place an order first. From
 * there a way to pay is tapped, the trade password typed where it is asked for, and the outcome
 * read from the page. A disturbance has to be in place before the tap or the digit that sends the
 * request it is meant for.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  chatAppAsked,
  comeBack,
  confirmQuestion,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  holdReply,
  listen,
  members,
  MINUTE,
  open,
  refuse,
  silenceChatApp,
  test,
  top,
} from '../support'

const cashier = 'pay/pay?id=20031'

/**
 * Asked before a further payment whenever an earlier one in the chat app has been left open.
 */
const mayBePaid = '该订单可能已用微信支付成功，确认再次支付？'
/**
 * Playwright matches the name as a part of the label, so a radio that also carries a sum or a note
 * is still found.
 */
const way = (page: Page, name: string) => top(page).getByRole('radio', { name })
const result = (page: Page) => top(page).getByRole('heading', { name: '支付成功' })

test('goods from the shelf are ordered, paid once from the balance, and found again', async ({ page }) => {
  const payments = listen(page, 'order.pay.complete')
  await open(page, 'goods/goods?id=1084', members.signed)
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await top(page).getByRole('button', { name: '提交订单' }).click()

  await top(page).getByRole('switch', { name: 'T仓单抵扣' }).click()
  // This button appears only after a first try at the balance, which is why it is hidden here and
  // tapped after the wrong password.
  const payAgain = top(page).getByRole('button', { name: '余额支付 ￥' })
  await expect(payAgain).toBeHidden()
  await way(page, '余额支付').click()
  await enterTradePassword(page, '654321')
  await expect(page.getByText('交易密码错误，请重新输入')).toBeVisible()
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()

  // A text such as 余额支付 ￥12.00 is split at its space, which leaves ￥12.00. The password sheet, the
  // result and the order list must all show this same sum.
  const sum = (await payAgain.textContent())!.trim().split(' ')[1]!
  await payAgain.click()
  const password = top(page).locator('.trade-password')
  await expect(password).toBeVisible()
  await expect(password).toContainText(sum)
  await expect(password).toContainText(/T仓单抵扣￥[\d.]+/)
  // One digit more than a password has: 123456 completes it and sends the payment, and the surplus
  // 6 must neither spoil it nor pay again.
  await page.keyboard.type('1234566')
  await expect(result(page)).toBeVisible()
  await expect(top(page).getByText(sum)).toBeVisible()
  // One request had the wrong password and one the right one.
  expect(payments).toHaveLength(2)

  await top(page).getByRole('button', { name: '查看订单' }).click()
  await expect(top(page).getByText('T仓单抵扣：')).toBeVisible()
  await page.goBack()
  // Two steps back from the order reach the goods, so neither the order form nor the cashier may
  // stay in the history, where they could be used again.
  await page.goBack()
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  await open(page, 'order/order?cur=2')
  await expect(top(page).locator('.order').first()).toContainText(`待发货`)
  await expect(top(page).locator('.order').first()).toContainText(sum)
})

test('the balance pays only for a member with a signed account, who can go on as soon as it is', async ({ page }) => {
  const checks = listen(page, 'order.pay.check')
  await answer(page, 'member.info.get_member_account', {})
  await open(page, cashier, members.signed)
  await way(page, '余额支付').click()
  await expect(page.getByText('您当前还未签约,去签约？')).toBeVisible()
  // The missing signature is noticed before the order is even checked with the server.
  expect(checks).toEqual([])
  await page.getByRole('button', { name: '去签约' }).click()
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeHidden()
  // Takes the empty account away again, so that the cashier can learn of the signed one without
  // being opened anew.
  await page.unrouteAll()
  await page.goBack()
  await way(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
})

test('a code is paid on another phone, also after a try that was given up, and the result shows once', async ({
  page,
  request,
}) => {
  // The clock has to be replaced before the page loads, or its timers would run on the real one
  // and could not be stepped.
  await page.clock.install()
  await open(page, 'order/confirm?goodsid=1064&total=1', members.signed)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  // Keeps the first answer, although it is read only near the end. The address paid there is thus
  // that of the code that was given up, not of a later one.
  const payment = page.waitForResponse('**/*send_to_shopz')
  const states = listen(page, 'order.pay.orderstatus')
  await way(page, '微信支付').click()
  await expect(page.getByText('打开微信扫码支付')).toBeVisible()
  // The clock can only be paused at a moment still ahead of the page's own time, hence the minute
  // of margin.
  await page.clock.pauseAt(Date.now() + 60_000)
  while (states.length < 101) {
    // The wait is set up before the clock moves, or a quick answer could be missed. Finishing each
    // answer before the next second lets the page set its next timer, so the count rises step by
    // step. The name hides the imported helper inside this loop.
    const answer = page.waitForResponse('**/*orderstatus')
    await page.clock.runFor(1000)
    await (await answer).finished()
  }
  // Asking has ended once three more seconds bring no request. The retry allows for one that was
  // still on its way.
  await expect(async () => {
    const before = states.length
    await page.clock.runFor(3000)
    expect(states.length).toBe(before)
  }).toPass()

  await page.clock.resume()
  // A tap beside the code closes it, which gives up the try and makes the ways to pay reachable
  // again.
  await page.mouse.click(10, 100)
  await way(page, '微信支付').click()
  await expect(page.getByText('打开微信扫码支付')).toBeVisible()
  await request.post((await (await payment).json()).result.pay_url)
  await expect(result(page)).toBeVisible()
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeHidden()
})

test('the chat app may give up or fail, and pays at the next try', async ({ page }) => {
  await open(page, 'order/confirm?goodsid=1016&total=1', members.signed)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  // All three rounds use the same order. That the next round can tap 微信支付 again shows that the
  // cashier stayed usable after the first two outcomes.
  for (const outcome of ['取消支付', '支付失败', '支付成功']) {
    await way(page, '微信支付').click()
    await page.getByRole('button', { name: outcome }).click()
  }
  await expect(result(page)).toBeVisible()
})

test('the chat app opens once the payment code is saved, or could not be', async ({ page }) => {
  const opened: string[] = []
  let finishSaving: ((saved: boolean) => void) | undefined
  await page.exposeFunction('openApp', (name: string) => opened.push(name))
  // The promise stays open until the test calls finishSaving, which holds the page in the middle
  // of saving.
  await page.exposeFunction('savePicture', () => new Promise((answer) => (finishSaving = answer)))
  await open(page, 'order/confirm?goodsid=1064&total=1', members.signed)
  // Given as a string, this runs in the page, where shell and the two exposed functions are
  // globals. It must follow the opening, since a newly loaded document would have its own shell
  // again.
  await page.evaluate('Object.assign(shell, { openApp, savePicture })')
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await way(page, '微信支付').click()
  await page.getByText('打开微信扫码支付').click()
  await confirmQuestion(page, '确认保存二维码并打开微信？')
  // Only once the page has asked for the saving does the empty list below prove that the app waits
  // for it.
  await expect.poll(() => finishSaving).toBeTruthy()
  await flush(page)
  expect(opened).toEqual([])
  // A failed saving is reported, yet the app opens all the same.
  finishSaving!(false)
  await expect(page.getByRole('alert')).toHaveText('保存失败,请重试')
  await expect.poll(() => opened).toEqual(['com.tencent.mm'])
})

test('after a payment without an answer the order itself tells how it stands', async ({ page }) => {
  await open(page, cashier, members.signed)
  // Here the request itself is lost and the order stays unpaid, so the same cashier can try again.
  // With dropReply further down the mall does take the payment and only its answer is lost, so the
  // order turns out to be paid. The 1 limits each of them to a single request.
  await drop(page, 'order.pay.complete', 1)
  await way(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(page.getByText('请先核对订单是否已支付')).toBeVisible()
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()

  await dropReply(page, 'order.pay.complete', 1)
  await way(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(page.getByText('该订单已支付')).toBeVisible()
})

test('nothing is paid at costs that are minutes old, and new ones are shown first', async ({ page }) => {
  const payments = listen(page, 'order.pay.complete')
  const hint = page.getByText('请核对费用后再次提交')
  const password = top(page).locator('.trade-password')
  await page.clock.install()
  await open(page, cashier, members.signed)
  await way(page, '余额支付').click()
  await expect(password).toBeVisible()
  // The password sheet is already open when the costs grow old, so the check has to come after the
  // password and before the payment.
  await page.clock.fastForward(2 * MINUTE)
  // Changed only after the cashier has loaded: the page still shows the old costs and meets 988.00
  // at its next request.
  await amend(page, 'order.pay.get_pay', ({ payinfo }) => Object.assign(payinfo, { money: '988.00', pack_deducts: 0 }))
  await enterTradePassword(page)
  await expect(hint).toBeVisible()
  await expect(password).toBeHidden()

  // Lets the hint go and the costs grow old a second time. Now the tap itself must fetch them: the
  // refused request opens no password sheet, and the next one opens it with 988.00.
  await page.clock.fastForward(2 * MINUTE)
  await expect(hint).toBeHidden()
  await refuse(page, 'order.pay.get_pay', '系统繁忙', 1)
  await way(page, '余额支付').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await way(page, '余额支付').click()
  await expect(password).toContainText('￥988.00')
  expect(payments).toEqual([])
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
})

test('an offer that comes late brings no old price back', async ({ page }) => {
  await open(page, cashier, members.signed)
  await way(page, '余额支付').click()
  await amend(page, 'order.pay.get_pay', ({ payinfo }) => (payinfo.money = '988.00'))
  const release = await holdReply(page, 'order.pay.get_pay')
  await enterTradePassword(page, '654321')
  await expect(page.getByText('交易密码错误，请重新输入')).toBeVisible()
  await way(page, '余额支付').click()
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  // The held offer arrives after a newer one has already brought 988.00, so the order of arrival
  // must not decide which price stays.
  await release()
  await expect(top(page).getByText('￥988.00').first()).toBeVisible()
})

test('whoever presses back while a payment runs hears of it, and finds the order paid', async ({ page }) => {
  const release = await hold(page, 'order.pay.complete')
  await open(page, 'order/order?cur=1', members.signed)
  const payButtons = top(page).getByRole('button', { name: '支付订单' })
  await expect(payButtons.first()).toBeVisible()
  // count() does not wait, so the first button has to be visible before it. With three unpaid
  // orders here, two must remain at the end.
  const unpaid = await payButtons.count()
  await payButtons.last().click()
  await way(page, '余额支付').click()
  // Set up before the password, because its last digit sends the payment. Waiting for it makes
  // sure that the step back falls into the running payment.
  const sent = page.waitForRequest('**/*order.pay.complete')
  await enterTradePassword(page)
  await sent
  await page.goBack()
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  await release()
  await expect(result(page)).toBeVisible()
  await page.goBack()
  await expect(payButtons).toHaveCount(unpaid - 1)
})

test('whoever leaves an order unpaid hears where it is, but not over the list that it stands in', async ({ page }) => {
  const hint = page.getByText('订单已生成，请在订单列表中查看')
  await open(page, 'goods/goods?id=1016', members.signed)
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  // Opened on top of the goods page, so that leaving the cashier leads to a page that does not
  // list the order.
  await open(page, 'order/confirm?goodsid=1016&total=1')
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await expect(way(page, '余额支付')).toBeVisible()
  // After a reload the cashier must still know that the order was only just made, or the step back
  // would bring no hint.
  await page.reload()
  await expect(way(page, '余额支付')).toBeVisible()
  await page.goBack()
  await expect(hint).toBeVisible()
  // The hint has to be gone before the second half, which would otherwise find this one.
  await expect(hint).toBeHidden()

  await open(page, 'order/order?cur=1')
  const payButton = top(page).getByRole('button', { name: '支付订单' }).first()
  await payButton.click()
  await expect(way(page, '余额支付')).toBeVisible()
  await page.goBack()
  await expect(payButton).toBeVisible()
  await flush(page)
  // Looks at this very moment. An expectation that waits for the hint to be hidden would also pass
  // once a wrongly shown one had faded.
  expect(await hint.isVisible()).toBe(false)
})

test('an order whose sum is unknown is not free', async ({ page }) => {
  await amend(page, 'order.pay.get_pay', ({ payinfo }) => delete payinfo.money)
  await open(page, cashier, members.signed)
  await expect(page.getByText('页面异常')).toBeVisible()
})

test('a deduction that the member has switched off stays off after a lost reply', async ({ page }) => {
  const payments = listen(page, 'order.pay.complete')
  await open(page, cashier, members.signed)
  const deduction = top(page).getByRole('switch', { name: '红包抵扣' })
  // Waits for the loaded state, so that the click below surely switches the deduction off and not
  // on.
  await expect(deduction).toBeChecked()
  await deduction.click()

  await drop(page, 'order.pay.complete', 1)
  await way(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(page.getByText('请先核对订单是否已支付')).toBeVisible()
  await way(page, '余额支付').click()
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()
  // The first entry is the lost request and the second the one that paid. Going back to the
  // default after the loss would show another value there.
  expect(payments.map(({ user_pack_credit }) => user_pack_credit)).toEqual(['0', '0'])
})

for (const [title, json, outcome] of [
  ['a payment that is answered with a bare status has succeeded', { status: 1 }, '支付成功'],
  ["a gateway's answer in place of the mall's refuses no payment", { code: 504, message: '网关超时' }, '该订单已支付'],
] as const)
  test(title, async ({ page }) => {
    await page.route('**/*order.pay.complete', async (route) => {
      // The mall really takes the payment, and only its answer is replaced. Without this call the
      // second case could not end with an order that is found paid.
      await route.fetch()
      await route.fulfill({ json })
    })
    await open(page, cashier, members.signed)
    await way(page, '余额支付').click()
    await enterTradePassword(page)
    await expect(page.getByText(outcome).first()).toBeVisible()
  })

test('receipts pay after their wallet table, and say so when there are none', async ({ page }) => {
  // The way is offered, but false stands where the list of wallets would be, and it must be read
  // as an empty list.
  await amend(page, 'order.pay.get_pay', (offer) => (offer.e_credit = { success: 1, wallets_list: false }))
  await open(page, cashier, members.signed)
  await way(page, 'E仓单兑换').click()
  await expect(page.getByText('暂无可用于支付的E仓单')).toBeVisible()

  await way(page, 'T仓单兑换').click()
  // Leaving the table must not lead on to the password, which comes only after 确认.
  await top(page).getByRole('button', { name: '取消' }).click()
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()
  await way(page, 'T仓单兑换').click()
  await expect(top(page).getByText('预计消耗T仓单如下表所示：')).toBeVisible()
  await top(page).getByRole('button', { name: '确认' }).click()
  await enterTradePassword(page)
  await expect(top(page).getByText(/^[\d.]+T仓单$/)).toBeVisible()
})

test('no second payment starts while the chat app has not answered', async ({ page }) => {
  const checks = listen(page, 'order.pay.check')
  await open(page, 'order/confirm?goodsid=1016&total=1', members.signed)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await way(page, '微信支付').click()
  await expect(page.getByRole('button', { name: '取消支付' })).toBeVisible()
  // An ordinary click would wait until nothing covers the radio, which the open question of the
  // chat app does. The event goes straight to the element, found by its attribute, and so tests
  // the page's own guard.
  await top(page).locator('[role=radio]', { hasText: '微信支付' }).dispatchEvent('click')
  await flush(page)
  expect(checks).toHaveLength(1)
})

test('a payment that the chat app never answers frees the cashier, and still counts when it is paid later', async ({
  page,
}) => {
  await page.clock.install()
  await open(page, cashier, members.signed)
  await expect(way(page, '余额支付')).toBeVisible()
  const answer = await silenceChatApp(page)
  await way(page, '微信支付').first().click()
  // The app must have been asked before the clock stops, or there would be no payment to wait for.
  await chatAppAsked(page)
  await page.clock.pauseAt(Date.now() + 60_000)
  await comeBack(page)
  await way(page, '余额支付').click()
  await expect(page.getByText('正在等待微信支付的结果')).toBeVisible()

  // On coming back the cashier waits a while for the result. Within three seconds it gives up and
  // asks for a new offer, which marks the moment from which another way may be tried.
  const offer = page.waitForRequest('**/*order.pay.get_pay')
  await page.clock.runFor(3000)
  await offer
  await page.clock.resume()
  await way(page, '余额支付').click()
  await confirmQuestion(page, mayBePaid)
  await expect(top(page).getByText('请输入交易密码')).toBeVisible()
  // The late answer arrives while the password for the balance is being asked for, and still leads
  // to the result of the chat app's payment.
  await answer('paid')
  await expect(page).toHaveURL(/pay\/success\?id=20031&type=wechat/)
})

test('what the chat app may have paid is paid again only after a yes, at any cashier', async ({ page }) => {
  await open(page, cashier, members.signed)
  await expect(way(page, '余额支付')).toBeVisible()
  await silenceChatApp(page)
  await way(page, '微信支付').click()
  await chatAppAsked(page)
  // The open payment has to be remembered beyond the page's memory, as the question comes after
  // this reload too.
  await page.reload()
  await way(page, '微信支付').click()
  await confirmQuestion(page, mayBePaid)
  // Cancelling the second try settles nothing about the first, so the other cashier of the same
  // order must ask again.
  await page.getByRole('button', { name: '取消支付' }).click()
  await open(page, 'huigou/pay/pay?id=20031')
  await top(page).getByRole('button', { name: '余额支付' }).click()
  await confirmQuestion(page, mayBePaid)
  await enterTradePassword(page)
  await expect(result(page)).toBeVisible()

  await open(page, 'order/confirm?goodsid=1064&total=1')
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await way(page, '微信支付').click()
  await expect(page.getByText('打开微信扫码支付')).toBeVisible()
  // A code that was shown may have been paid as well, so closing it after coming back leaves the
  // same question.
  await comeBack(page)
  await page.mouse.click(10, 100)
  await way(page, '余额支付').click()
  await expect(page.getByText(mayBePaid)).toBeVisible()
})

test('a way to pay that the application does not have says so', async ({ page }) => {
  await amend(page, 'order.pay.get_pay', (offer) => (offer.alipay = { success: 1 }))
  await open(page, cashier, members.signed)
  await way(page, '支付宝支付').click()
  await expect(page.getByText('暂不支持该支付方式')).toBeVisible()
})

for (const screen of ['pay/success', 'huigou/pay/success', 'egtequ/pay/success'])
  test(`${screen} does not look like a success while the order is unpaid`, async ({ page }) => {
    await open(page, `${screen}?id=20031&type=credit`, members.signed)
    // The type in the address proves no payment. Waiting for this alert first also keeps the
    // checks for hidden texts from passing on a page that is still empty.
    await expect(top(page).getByRole('alert')).toHaveText('订单尚未支付')
    await expect(top(page).getByText(/支付成功|快递正在打包中/)).toBeHidden()
    await expect(top(page).locator('.van-icon-passed')).toBeHidden()
    await expect(top(page).getByRole('button', { name: /查看订单|返回首页|商城/ })).toHaveCount(2)
  })
