/*
 * Plays group buying from the session list through payment and draw to prizes and rewards, as a
 * logged-in member. Most cases disturb a moment in between: a reply is lost or held back, costs
 * change, a countdown ends or the member leaves the application. Requests are noted by listen and
 * compared at the end, since a payment or claim sent twice might not show on the screen. The
 * page's clock and the mall's are moved separately: page.clock has to be installed before the
 * screen opens, while advanceMall brings the draw about.
 */
import type { Page } from '@playwright/test'
import {
  advance,
  advanceMall,
  amend,
  answer,
  askMall,
  balanceOf,
  button,
  comeBack,
  confirmQuestion,
  doubleTap,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  HOUR,
  linkTo,
  listen,
  logIn,
  members,
  MINUTE,
  open,
  refuse,
  test,
  top,
} from '../support'

const goods = 'pingou/goods/goods?id=1001&playid=1'

const toast = (page: Page) => page.locator('.van-toast')
const radio = (page: Page, name: string) => top(page).getByRole('radio', { name })
/**
 * A name given as a string matches in part, so the size of the group in front of these characters
 * doesn't matter.
 */
const buyButton = (page: Page) => top(page).getByRole('button', { name: '人团）' })
const addressBox = (page: Page) => top(page).getByRole('button', { name: '联系人：' })

// The popup of the sample reward would cover the home.
test.beforeEach(async ({ page }) => {
  // The login comes first because the reward is claimed for the member whose session the page
  // holds.
  await logIn(page, members.signed)
  await askMall(page, 'groupbuy.order.order_bonus_get')
})

test('a member joins with another address and the second payment entry, wins, and picks the prize up', async ({
  page,
}) => {
  const [joins, pickups] = [listen(page, 'groupbuy.pay.buy'), listen(page, 'groupbuy.order.take_submit')]
  await open(page, 'tabbar/index')
  await top(page).getByText('拼购', { exact: true }).last().click()
  const vouchers = await balanceOf(page, 'credit_xfj')
  await button(page, '立即拼购').first().click()
  await buyButton(page).click()
  await expect(radio(page, '余额支付')).toBeChecked()
  // The entry is changed from the preselected one before the address is chosen, so that the return
  // from the address list could be seen to reset it.
  await radio(page, '消费券支付').click()
  await addressBox(page).click()
  await top(page).getByText('林妈妈').click()

  await expect(addressBox(page)).toContainText('林妈妈')
  await expect(radio(page, '消费券支付')).toBeChecked()
  await expect(top(page).getByRole('heading', { name: '实付' })).toContainText('消费券')
  await button(page, '确认').click()
  await enterTradePassword(page)
  await expect(top(page).getByText('恭喜您拼购订单支付成功')).toBeVisible()
  // The whole request is compared, so that both choices are known to reach the mall: address 302
  // and the voucher entry as pay_type.
  expect(joins).toEqual([
    {
      session_id: '1',
      goods_id: '1001',
      buy_num: '1',
      pay_pass: '123456',
      address_id: '302',
      remark: '',
      pay_type: 'credit_xfj',
    },
  ])
  expect(await balanceOf(page, 'credit_xfj')).toBeLessThan(vouchers)

  await advanceMall(page, MINUTE)
  await button(page, '确认').click()
  await top(page).getByRole('button', { name: '中奖库' }).click()
  const prizes = top(page).getByRole('article')
  await expect(prizes).toHaveCount(3)
  await expect(prizes.first()).toContainText('自动发货倒计时：')
  await button(page, '我要提货').first().click()
  await button(page, '确认提货').click()
  // Without a channel the member is stopped before the password is asked for, and no pickup is
  // sent; the list at the end would show a third one.
  await expect(toast(page)).toHaveText('请选择提货通道')
  await radio(page, '提货并领取拼购贡献值').click()
  // Just the first pickup gets lost. The second turn of the loop repeats the same steps and goes
  // through.
  await drop(page, 'groupbuy.order.take_submit', 1)
  for (const outcome of ['请先核对是否已经成功', '提货提交成功']) {
    await button(page, '确认提货').click()
    await enterTradePassword(page)
    await expect(toast(page)).toContainText(outcome)
    await flush(page)
  }
  await expect(prizes).toHaveCount(2)
  await top(page).getByRole('tab', { name: '已完成' }).click()
  await expect(prizes.first()).toContainText(/消费券.*提货时间：/)
  // Two equal requests: the retry after the loss keeps the chosen channel and the same prize.
  expect(pickups).toEqual(Array(2).fill({ id: '60011', type: '2', pay_pass: '123456' }))
})

test('the chosen payment entry stays, also after a lost payment, until it can no longer pay', async ({ page }) => {
  await open(page, goods)
  await buyButton(page).click()
  await radio(page, '购物券支付').click()
  // Choosing an address and coming back loads the costs again, which lets each amended answer
  // below take effect once.
  const leaveAndReturn = async () => {
    await addressBox(page).click()
    await top(page).getByText('林妈妈').click()
  }

  // The chosen voucher entry is the last one, and reversing moves it to the front with a new
  // price. A choice remembered by position would now point to another entry.
  await amend(page, 'groupbuy.pay.buy_detail', ({ pay_list }) => (pay_list.reverse()[0].pay_str = '7.00购物券'), 1)
  await leaveAndReturn()
  await expect(top(page).getByRole('heading', { name: '实付' })).toContainText('7.00购物券')
  await expect(top(page).getByRole('radio', { checked: true })).toHaveText('购物券支付')

  await amend(page, 'groupbuy.pay.buy_detail', ({ pay_list }) => (pay_list[2].err = '购物券不足'), 1)
  await leaveAndReturn()
  // An entry with an error is named after it. Tapping it shows the reason and chooses nothing, so
  // confirming afterwards asks for a way to pay.
  await radio(page, '购物券不足').click()
  await expect(toast(page)).toHaveText('购物券不足')
  await button(page, '确认').click()
  await expect(toast(page)).toHaveText('请选择支付方式')

  await radio(page, '消费券支付').click()
  await dropReply(page, 'groupbuy.pay.buy')
  await button(page, '确认').click()
  // Listening starts after the earlier loads, so the count of 1 stands for the reload that follows
  // the lost payment.
  const previews = listen(page, 'groupbuy.pay.buy_detail')
  await enterTradePassword(page)
  await expect(toast(page)).toContainText('网络不给力')
  await expect.poll(() => previews.length).toBe(1)
  await expect(top(page).getByText('拼购成功')).toBeHidden()
  await buyButton(page).click()
  await expect(radio(page, '消费券支付')).toBeChecked()
})

test('a lost draw is paid back, and its reward is claimed once', async ({ page }) => {
  const [joins, claims] = [listen(page, 'groupbuy.pay.buy'), listen(page, 'groupbuy.order.order_bonus_get')]
  await open(page, 'pingou/order/confirm?goodsid=1001&playid=1&total=2')
  // The sample mall lets a member win the first draw and lose the second.
  await askMall(page, 'groupbuy.pay.buy', {
    session_id: 1,
    goods_id: 1016,
    buy_num: 1,
    address_id: 300,
    pay_pass: '123456',
  })
  // Read after the setup purchase above, so the comparisons below concern this order alone.
  const before = await balanceOf(page, 'credit2')
  await top(page).getByLabel('买家留言').fill('周末送')
  await button(page, '提交订单').click()
  for (const password of ['1', '123456']) {
    await top(page).getByPlaceholder('请输入支付密码').fill(password)
    await button(page, '立即支付').click()
    await expect(page.getByText(password === '1' ? '交易密码错误' : '恭喜您拼购订单支付成功')).toBeVisible()
  }
  // Index 0 holds the attempt with the wrong password 1, and the setup purchase isn't among the
  // page's requests. Unlike the joins from the goods page, an order carries no pay_type.
  expect(joins[1]).toEqual({
    session_id: '1',
    goods_id: '1001',
    buy_num: '2',
    pay_pass: '123456',
    address_id: '300',
    remark: '周末送',
  })

  await advanceMall(page, MINUTE)
  // Equal to the balance before paying, so the whole price came back. This has to be read before
  // the reward is claimed, which raises it.
  expect(await balanceOf(page, 'credit2')).toBe(before)
  await button(page, '确认').click()
  await expect(top(page).getByText('未拼中奖励')).toBeVisible()
  await doubleTap(button(page, '确认收下'))
  await expect(toast(page)).toHaveText('恭喜您，领取成功')
  await expect(button(page, '确认收下')).toBeHidden()
  // The double tap must not claim twice; the success message alone would look the same.
  expect(claims).toHaveLength(1)
  expect(await balanceOf(page, 'credit2')).toBeGreaterThan(before)

  await top(page).getByText('参与', { exact: true }).click()
  await expect(top(page).getByRole('article').first()).toContainText(/拼购失败.*原路退回：￥/)
  await top(page).getByText('凑单', { exact: true }).click()
  await expect(top(page).getByText('凑单完成后，自动生成发货单')).toBeVisible()
})

test('a further reward can be claimed although the balances got lost after the first', async ({ page }) => {
  const claims = listen(page, 'groupbuy.order.order_bonus_get')
  await answer(page, 'groupbuy.order.order_bonus_get', {})
  // The mall keeps reporting a reward after each claim, so the popup has something to offer for
  // the second turn.
  await answer(page, 'groupbuy.order.order_bonus_caution', { sen_status: 1, list: ['中奖奖励'] })
  await open(page, 'pingou/index')
  await expect(top(page).getByText('中奖奖励')).toBeVisible()
  await expect(button(page, '立即拼购').first()).toBeVisible() // the home has loaded all the rest
  await drop(page, 'groupbuy.get_userinfo')
  // The second claim shows that the failed load of the balances after the first didn't leave the
  // button blocked.
  for (const count of [1, 2]) {
    await button(page, '确认收下').click()
    await expect.poll(() => claims.length).toBe(count)
  }
})

test('an order that takes from wallets shows them before the password', async ({ page }) => {
  await open(page, 'pingou/order/confirm?goodsid=1061&playid=1')
  const before = await balanceOf(page, 'e_credit')
  await button(page, '提交订单').click()
  await expect(top(page).getByText('预计消耗如下表所示：')).toBeVisible()
  await button(page, '立即支付').click()
  await enterTradePassword(page)
  await expect(top(page).getByText('恭喜您拼购订单支付成功')).toBeVisible()
  expect(await balanceOf(page, 'e_credit')).toBeLessThan(before)
})

test('after a lost reply a payment is not repeated unasked, nor on costs that have changed since', async ({ page }) => {
  const payments = listen(page, 'groupbuy.pay.buy')
  const previews = listen(page, 'groupbuy.pay.buy_detail')
  const question = '上次支付没有收到回复，可能已经支付成功，确认再次支付？'
  await open(page, 'pingou/order/confirm?goodsid=1001&playid=1')
  await button(page, '提交订单').click()
  // Placed after the order is submitted and limited to one request, so the later payment reaches
  // the mall.
  await drop(page, 'groupbuy.pay.buy', 1)
  await top(page).getByPlaceholder('请输入支付密码').fill('123456')
  await button(page, '立即支付').click()
  await expect(toast(page)).toContainText('请先核对是否已经成功')
  // The costs were loaded once for the order and once more after the lost reply. Waiting for the
  // second load keeps it from picking up the changed costs set next.
  await expect.poll(() => previews.length).toBe(2)
  await flush(page)

  await amend(page, 'groupbuy.pay.buy_detail', (preview) => (preview.loss_cquota_credit = '5.00'))
  // Coming back to the application loads the costs again. Held back here, they are still on their
  // way when the member confirms, and the payment has to wait for them.
  const release = await hold(page, 'groupbuy.pay.buy_detail')
  await button(page, '立即支付').click()
  await expect(page.getByText(question)).toBeVisible()
  await comeBack(page)
  await confirmQuestion(page, question)
  await release()
  await expect(toast(page)).toContainText('请核对费用后再次提交')
  await expect(top(page).getByText('消耗额度：')).toBeVisible()
  // The member agreed to pay again, but not at the new costs, so the count is still that of the
  // lost attempt.
  expect(payments).toHaveLength(1)

  await button(page, '立即支付').click()
  await confirmQuestion(page, question)
  await expect(top(page).getByText('恭喜您拼购订单支付成功')).toBeVisible()
  expect(payments).toHaveLength(2)
})

test('nobody joins at a price that has changed while the password was asked for', async ({ page }) => {
  await page.clock.install()
  const joins = listen(page, 'groupbuy.pay.buy')
  await open(page, goods)
  await buyButton(page).click()
  await button(page, '确认').click()
  await amend(page, 'groupbuy.pay.buy_detail', ({ pay_list }) => (pay_list[0].pay_str = '￥880.00'))
  // The costs on the screen have become too old after two minutes, so they are loaded again before
  // the join is sent and the new price comes to light.
  await page.clock.fastForward(2 * MINUTE)
  await enterTradePassword(page)
  await expect(toast(page)).toHaveText('请核对费用后再次提交')
  await expect(top(page).getByRole('heading', { name: '实付' })).toContainText('￥880.00')
  expect(joins).toHaveLength(0)
  await button(page, '确认').click()
  await enterTradePassword(page)
  await expect(top(page).getByText('拼购成功')).toBeVisible()
  expect(joins).toHaveLength(1)
})

test('a phase that ends while a join is on its way does not cover the success', async ({ page }) => {
  await page.clock.install()
  const detail = 'groupbuy.session.get_session_goods_detail'
  // The field holds a moment in seconds since 1970, not a duration. Set 50 seconds ahead, it is
  // reached by the jump of 50,000 ms below.
  const left_time = (await page.evaluate(() => Math.floor(Date.now() / 1000))) + 50
  await amend(page, detail, (result) => (result.detail.left_time = left_time))
  await open(page, goods)
  await buyButton(page).click()
  await button(page, '确认').click()
  // Refused after the screen has loaded, so the message could come from the reload at the end of
  // the phase. It must stay away from the success screen.
  await refuse(page, detail, '本场已结束')
  const release = await hold(page, 'groupbuy.pay.buy')
  await enterTradePassword(page)
  await page.clock.fastForward(50_000)
  await expect(top(page).getByRole('timer')).toBeHidden()
  await release()
  await expect(top(page).getByText('恭喜您拼购订单支付成功')).toBeVisible()
  await expect(page.getByText('本场已结束')).toBeHidden()
})

test('the countdown is right after the phone has slept, and its end reloads once, on the first session', async ({
  page,
}) => {
  const loads = listen(page, 'groupbuy.session.get_session_list')
  await page.clock.install()
  await open(page, 'pingou/index')
  const tabs = top(page).getByRole('tablist').first().getByRole('tab')
  // The name is kept because this session should move to the first place once the current one has
  // ended.
  const next = (await tabs.nth(1).textContent())!
  await tabs.nth(1).click()
  const countdown = top(page).getByText('距离拼购开售还有').getByRole('timer')
  const secondsLeft = async () =>
    (await countdown.textContent())!.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)
  const before = await secondsLeft()

  await advance(page, 10 * MINUTE)
  await expect.poll(secondsLeft).toBeLessThanOrEqual(before - 600)
  // Ten minutes take off at least 600 seconds. The further 60 allow for the time that the test
  // itself needs, while a countdown that stood still during the sleep would fail the check above.
  expect(await secondsLeft()).toBeGreaterThan(before - 660)
  expect(loads).toHaveLength(1)

  await advance(page, 1.5 * HOUR)
  await expect(tabs.first()).toHaveText(next)
  await expect(top(page).getByText('距离拼购结算还有')).toBeVisible()
  await expect(button(page, '立即拼购').first()).toBeEnabled()
  await flush(page)
  // One load on opening and one at the end of the countdown, both for the first page. A timer that
  // fired again on its way would add a third.
  expect(loads).toEqual([{ page: '1' }, { page: '1' }])
})

test('sessions that are still to begin when their countdown ends are asked for again, and the chosen one stays', async ({
  page,
}) => {
  const sessions = 'groupbuy.session.get_session_list'
  const loads = listen(page, sessions)
  await page.clock.install()
  const left_time = Math.ceil(Date.now() / 1000) + 60
  let open_status = 1
  // The function runs for each answer and reads open_status at that moment, so the 2 assigned
  // later reaches the third load.
  await amend(page, sessions, ({ list }) => Object.assign(list[0], { left_time, open_status }))
  await open(page, 'pingou/index')
  const strip = top(page).getByRole('tablist').first()
  const tabs = strip.getByRole('tab')
  await expect(top(page).getByRole('timer')).toBeVisible()
  await strip.evaluate((element) => (element.scrollLeft = 100))
  await page.clock.fastForward(MINUTE)
  await expect.poll(() => loads.length).toBe(2)
  await flush(page)
  // The second load must not move the strip under the member's finger.
  expect(await strip.evaluate((element) => element.scrollLeft)).toBe(100)

  await tabs.nth(1).click()
  open_status = 2
  // One more second is enough for the next attempt, as the second answer still had the countdown
  // at its end.
  await page.clock.fastForward(1000)
  await expect.poll(() => loads.length).toBe(3)
  await flush(page)
  await expect(tabs.nth(1)).toHaveAttribute('aria-selected', 'true')
  await tabs.first().click()
  await expect(top(page).getByText('距离拼购结算还有')).toBeVisible()
})

test('a failed page of sessions is asked for again, and late goods do not fill another session', async ({ page }) => {
  const loads = listen(page, 'groupbuy.session.get_session_list')
  // Just the goods of session 1 are held back. They arrive after the member has moved to the
  // second session, where their buttons would stand out as ready to buy.
  const release = await hold(page, 'groupbuy.session.get_session_goods_list', ({ session_id }) => session_id === '1')
  await open(page, 'pingou/index')
  const strip = top(page).getByRole('tablist').first()
  await strip.getByRole('tab').nth(1).click()
  await expect(button(page, '即将开售').first()).toBeDisabled()
  await release()
  await expect(button(page, '立即拼购')).toHaveCount(0)

  await refuse(page, 'groupbuy.session.get_session_list', '系统繁忙', 1)
  await strip.evaluate((element) => (element.scrollLeft = element.scrollWidth))
  await expect.poll(() => loads.length).toBeGreaterThan(1)
  await flush(page)
  // The refused page isn't asked for again by itself here. A small scroll near the end is enough
  // to do so, and page 2 appears twice in the requests.
  await strip.evaluate((element) => (element.scrollLeft -= 5))
  await expect(strip.getByRole('tab')).toHaveCount(12)
  expect(loads.map((fields) => fields.page)).toEqual(['1', '2', '2'])
  await expect(page.getByText('系统繁忙')).toBeHidden()
  await strip.getByRole('tab').last().click()
  await expect(top(page).getByText('拼购已结束，敬请期待！')).toBeVisible()
})

test('a visitor who cancels the login prompt lands on the home tab', async ({ page }) => {
  // Undoes the login made before each test.
  await page.context().clearCookies()
  await open(page, 'pingou/index')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page).toHaveURL(/tabbar\/index/)
})

test('back on the success of a group buy leads to the zone, and from there to where the member came from', async ({
  page,
}) => {
  await open(page, 'tabbar/index')
  // Entering by a link puts the home tab beneath the order in the history, which the second step
  // back has to reach.
  await (await linkTo(page, 'pingou/order/confirm?goodsid=1001&playid=1')).click()
  await button(page, '提交订单').click()
  await top(page).getByPlaceholder('请输入支付密码').fill('123456')
  await button(page, '立即支付').click()
  await expect(top(page).getByText('恭喜您拼购订单支付成功')).toBeVisible()
  await page.goBack()
  // The first step back must not return to the order, where the member could pay again.
  await expect(top(page)).toHaveAttribute('data-path', '/pages/pingou/index')
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-path', '/pages/tabbar/index')
})

test('the password opens though the member looks into another application while the costs load again', async ({
  page,
}) => {
  await page.clock.install()
  await open(page, goods)
  await buyButton(page).click()
  await expect(button(page, '确认')).toBeVisible()
  // Two minutes make the costs too old, so confirming has to load them before the password can
  // open.
  await advance(page, 2 * MINUTE)
  const previews = listen(page, 'groupbuy.pay.buy_detail')
  const release = await hold(page, 'groupbuy.pay.buy_detail')
  await button(page, '确认').click()
  await expect.poll(() => previews.length).toBe(1)
  await comeBack(page)
  // The return starts a second load while the first is still held. The tap on confirm must survive
  // that and open the password once the answers come.
  await expect.poll(() => previews.length).toBe(2)
  await release()
  await expect(page.locator('.trade-password.open')).toBeVisible()
})
