/*
 * Covers the points of huigou: claiming, exchanging, giving away and unlocking them. A typical
 * test notes a balance, fills in a form, confirms the question and the trade password, and then
 * compares the new balance or the records with the expected costs. Amounts are counted in
 * hundredths, so 97_00 stands for 97.00. Held and refused previews show that a form never goes on
 * with figures it has not received.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  balanceOf,
  button,
  confirmQuestion,
  doubleTap,
  enterAmount,
  enterTradePassword,
  expect,
  hold,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

/**
 * The word is part of the prompt, and the two forms use different ones, 兑换 and 转增. The first
 * wallet in the table is taken.
 */
async function chooseWallet(page: Page, word: string) {
  await top(page).getByText(`请选择我的${word}钱包`).click()
  await top(page).locator('td').getByRole('radio').first().click()
}

test('the home lets a visitor look, and a member claim the release once', async ({ page }) => {
  await open(page, 'huigou/index')
  await expect(top(page).locator('article').first()).toBeVisible()
  await top(page).getByRole('button', { name: '红积分' }).click()
  await expect(page.getByText('您当前还未登录,去登录？')).toBeVisible()

  const claims = listen(page, 'e_shop.e_credit_get')
  await open(page, 'huigou/index', members.signed)
  await page.reload()
  // Two quick taps must lead to one claim, which the length of the list confirms after the button
  // has gone.
  await doubleTap(button(page, '一键领取'))
  await expect(page.getByText('恭喜您，领取成功')).toBeVisible()
  await expect(button(page, '一键领取')).toBeHidden()
  expect(claims).toHaveLength(1)
})

test('T points are exchanged on the second try of the password, then given, and their home follows', async ({
  page,
}) => {
  const exchanges = listen(page, 'member.f_expense_credit_to_credit1_submit')
  await open(page, 'huigou/fpoints/index', members.signed)
  const before = await balanceOf(page, 'f_expense_credit')

  await button(page, '兑换').click()
  await chooseWallet(page, '兑换')
  await enterAmount(page, '兑换T仓单', '2')
  await expect(top(page).getByText('￥0.10')).toBeVisible()
  await button(page, '申请兑换').click()
  await confirmQuestion(page, '您确认将T积分兑换为T仓单吗？')
  await enterTradePassword(page, '654321')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  // The right password is held on its way while keys are still pressed. They must neither change
  // the password that was sent nor send a third request.
  const release = await hold(page, 'member.f_expense_credit_to_credit1_submit')
  await enterTradePassword(page)
  await page.keyboard.press('Backspace')
  await page.keyboard.type('6')
  await release()
  // A balance of 100.00 would be 10000 in hundredths and show as 98.00 here: only the 2 exchanged
  // points leave this account, not the 0.10 named above.
  await expect(top(page).getByText(((before - 2_00) / 100).toFixed(2), { exact: true })).toBeVisible()
  expect(exchanges.map(({ num, pay_pwd }) => [num, pay_pwd])).toEqual([
    ['2', '654321'],
    ['2', '123456'],
  ])

  const previews = listen(page, 'member.bestow_detail')
  await button(page, '转赠').click()
  await chooseWallet(page, '转增')
  await page.getByLabel('转赠用户', { exact: true }).fill(members.blocked)
  await page.getByLabel('转赠用户钱包').fill('QB88040')
  await enterAmount(page, '转赠数量', '1')
  await button(page, '确认转赠').click()
  await confirmQuestion(page, '您确认转赠T积分吗？')
  // The empty form asks for no costs.
  expect(previews.filter(({ walletid }) => !walletid)).toEqual([{ bestow_type: 'f_expense_credit' }])
  await enterTradePassword(page)
  // The 3.05 are the 2.00 exchanged before, the 1.00 given away and 0.05 in costs, which are taken
  // from the same points.
  await expect(top(page).getByText(((before - 3_05) / 100).toFixed(2), { exact: true })).toBeVisible()
})

test('red points are unlocked into the balance up to the maximum of the chosen receipts, and a refused reload does not hide it', async ({
  page,
}) => {
  const unlocks = listen(page, 'hui_shop.red_point_release_submit')
  // Only the first reply gets the maximum of 50.00. The 100 typed below is possible because the
  // tab T仓单 brings its own preview with another maximum.
  await amend(page, 'hui_shop.red_point_release_page', (ofF) => (ofF.max = '50.00'), 1)
  await open(page, 'huigou/redpoints/unlock/apply', members.signed)
  await expect(top(page).getByText('最多可解锁50.00')).toBeVisible()
  const before = await balanceOf(page, 'credit2')
  // The tap on 确认解锁 comes while the preview is still held, so the sheet can open only with the
  // figures that arrive after the release.
  const release = await hold(page, 'hui_shop.red_point_release_page')
  await page.getByRole('tab', { name: 'T仓单' }).click()
  await page.getByLabel('解锁数量').fill('100')
  await button(page, '确认解锁').click()
  await release()
  const sheet = page.getByRole('dialog').filter({ hasText: '预计T仓单消耗如下：' })
  await expect(sheet).toContainText('获得余额：￥97.00')
  await expect(sheet).not.toContainText('分红值')
  await sheet.getByRole('button', { name: '确认', exact: true }).click()
  // The refusal is set before the password, so that it meets the reload after the unlock. The
  // message of success has to appear all the same.
  await refuse(page, 'hui_shop.red_point_release_page', '系统繁忙')
  await enterTradePassword(page)
  await expect(page.getByText('解锁申请已提交，请耐心等待')).toBeVisible()
  expect(unlocks).toEqual([{ num: '100', type: '2', pay_pass: '123456' }])
  // Of the 100 unlocked points 97.00 reach the balance, the same amount that the sheet promised.
  expect((await balanceOf(page, 'credit2')) - before).toBe(97_00)

  await button(page, '查看明细').click()
  await expect(top(page).getByRole('tab', { name: 'T仓单' })).toHaveAttribute('aria-selected', 'true')
  await expect(top(page).locator('article').first()).toContainText('获得余额：￥97.00')
})

test('an unlock whose preview was refused goes no further, and the next tap asks again', async ({ page }) => {
  await open(page, 'huigou/redpoints/unlock/apply', members.signed)
  // A maximum that begins with a digit above 0 shows that the first preview has arrived, so the
  // refusal set next can only meet a later one.
  await expect(top(page).getByText(/最多可解锁[1-9]/)).toBeVisible()
  await refuse(page, 'hui_shop.red_point_release_page', '分红值不足')
  await page.getByLabel('解锁数量').fill('10')
  await expect(top(page).getByRole('alert')).toHaveText('分红值不足')
  await button(page, '确认解锁').click()
  await expect(page.locator('.van-toast')).toHaveText('分红值不足')
  await expect(page.getByText('需消耗红积分：')).toBeHidden()
  await page.unrouteAll()
  // The quantity is not typed again; the tap itself has to ask for a new preview, now that the
  // refusal is lifted.
  await button(page, '确认解锁').click()
  await expect(page.getByText('需消耗红积分：')).toBeVisible()
})

test('a gift of red points names its fee above the password and stands in the records', async ({ page }) => {
  await open(page, 'huigou/redpoints/gift/apply', members.signed)
  await page.getByLabel('转赠用户').fill(members.verified)
  await page.getByLabel('转赠数量').fill('12.5')
  await button(page, '确认转赠').click()
  // The fee is 2 percent of the quantity: 12.5 × 0.02 = 0.25. It must be visible before the
  // password is entered.
  await expect(page.getByText('需支付手续费：￥0.25')).toBeVisible()
  await enterTradePassword(page)
  await button(page, '查看明细').click()
  await expect(top(page).locator('article').first()).toContainText('转赠数量：12.50手续费：￥0.25')
})
