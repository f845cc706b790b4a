/*
 * Checks that exchanges and payments on the bid screens happen once and with the right amount,
 * also when a request or its reply is lost. The tests record the requests of a route, act through
 * the popups, then compare the requests and the balance with what was there before. Balances are
 * read in hundredths, so they are divided by 100 to match a text on screen.
 */
import {
  balanceOf,
  button,
  confirmQuestion,
  doubleTap,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  test,
  top,
} from '../support'

test('参与分红 is asked about first, keeps its amount after a lost request, and pays in once', async ({ page }) => {
  const joins = listen(page, 'auction.log.join_bonus_coin_event')
  await open(page, 'bid/exchange/exchange', members.signed)
  const before = await balanceOf(page, 'coin')
  await button(page, '参与分红').click()
  const amount = top(page).getByPlaceholder('1000起')
  // JavaScript would read 1e9 as a number, so the form has to check the notation and not just the
  // value.
  await amount.fill('1e9')
  await button(page, '参与分红').click()
  await expect(page.getByText('分红数量格式错误')).toBeVisible()

  await amount.fill('1000')
  await button(page, '参与分红').click()
  const question = page.getByRole('dialog').filter({ hasText: '一经参与，不可退。' })
  await expect(question).toContainText('分红数量1000')
  // Nothing may be sent before the question is confirmed.
  expect(joins).toEqual([])
  await drop(page, 'auction.log.join_bonus_coin_event', 1)
  // Starts waiting before the tap, so the reload that follows the lost request cannot slip by.
  const reloaded = page.waitForResponse('**/*r=auction.log.join_bonus_coin_info')
  await question.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await reloaded
  await flush(page)
  // Takes the lost attempt off the record, so the check below counts just what comes after it.
  joins.pop()

  // The amount is not filled in again: the 1000 must have survived the failure.
  await button(page, '参与分红').click()
  await doubleTap(question.getByRole('button', { name: '确认' }))
  await expect(top(page).locator('.entry').first()).toContainText('参与分红-1000.00')
  expect(joins).toEqual([{ coin: '1000' }])
  // 1000.00 is 100,000 hundredths, so a second payment from the double tap would show here as
  // 200,000.
  expect(before - (await balanceOf(page, 'coin'))).toBe(100_000)
})

for (const { screen, opener, summary, route, nothing, isLost } of [
  {
    screen: 'bid/exchange/exchange',
    opener: '兑置换金',
    summary: 'auction.log.get_coin_log',
    route: 'auction.log.unfreeze_coin',
    nothing: '暂无可兑换置换金',
  },
  {
    screen: 'bid/reward/reward',
    opener: '兑换余额',
    summary: 'auction.reward.get_reward',
    route: 'auction.reward.exchange',
    nothing: '暂无可兑换奖励金',
    isLost: true,
  },
])
  test(`after ${isLost ? 'a lost reply' : 'a success'} the popup of ${opener} waits for the new amounts`, async ({
    page,
  }) => {
    const exchanges = listen(page, route)
    await open(page, screen, members.signed)
    await expect(top(page).locator('.entry').first()).toBeVisible()
    if (isLost) await dropReply(page, route)
    // Set after the screen has loaded, so it holds the summary that is asked for again after the
    // exchange. Until release() the popup must show loading, not the old amount with a button to
    // exchange it twice.
    const release = await hold(page, summary)
    await button(page, opener).click()
    await button(page, '确认兑换').click()
    await expect(page.getByText(isLost ? '请先核对是否已经成功' : '兑换申请提交成功')).toBeVisible()

    await button(page, opener).click()
    await expect(top(page).getByRole('dialog').getByText('加载中...')).toBeVisible()
    await expect(button(page, '确认兑换')).toBeHidden()
    await release()
    await button(page, '确认兑换').click()
    await expect(page.getByText(nothing)).toBeVisible()
    expect(exchanges).toHaveLength(1)
  })

test('virtual points whose balance was not known before are asked for', async ({ page }) => {
  // With the balance unknown the card shows dashes, and the tap must still lead to the question
  // instead of a refusal for lack of points.
  await drop(page, 'auction.log.get_credit_log', 1)
  await open(page, 'bid/virtual/exchange', members.signed)
  await expect(top(page).locator('.asset-card')).toContainText('--')
  await button(page, '兑换').first().click()
  await expect(page.getByText('虚拟积分兑换当前已选中商品吗？')).toBeVisible()
})

test('virtual points buy goods that they cover, also while the balance is masked', async ({ page }) => {
  await open(page, 'bid/virtual/mine', members.signed)
  const before = await balanceOf(page, 'virtual_credit1')
  await expect(top(page).locator('.asset-card')).toContainText((before / 100).toFixed(2))
  // Masks the balance; the checks below must go by the real amount and not by the masked text.
  await top(page).getByRole('button', { name: '我的虚拟积分' }).click()
  await button(page, '兑换').click()
  await top(page).getByRole('tab', { name: '300-400' }).click()
  await button(page, '兑换').first().click()
  await expect(page.getByText('抱歉，您当前虚拟积分不足')).toBeVisible()

  await top(page).getByRole('tab', { name: '40-80' }).click()
  await button(page, '兑换').first().click()
  await confirmQuestion(page, '虚拟积分兑换当前已选中商品吗？')
  await enterTradePassword(page)
  const entry = top(page).locator('.entry', { hasText: '兑换商品：' })
  await expect(entry).toBeVisible()
  // Now minus before is negative, as the entry shows it: from 10,000 to 6,000 hundredths gives
  // -40.00.
  await expect(entry).toContainText((((await balanceOf(page, 'virtual_credit1')) - before) / 100).toFixed(2))
})
