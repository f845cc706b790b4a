/*
 * Exercises the exchange of goods in steps of 100 and the cost sheet that precedes the password.
 * Both tests start from a confirmed count of 5, shown as 500.
 */
import { enterAmount, expect, openControl, pressKeys, test, top } from '../support'

test.beforeEach(async ({ page }) => {
  await openControl(page, 'moveParts')
  await enterAmount(page, '兑换数量', '5')
})

test('a pad that counts steps reopens on the count that was confirmed, so confirming it again changes nothing', async ({
  page,
}) => {
  const amount = page.getByLabel('兑换数量', { exact: true })
  await expect(amount).toHaveValue('500')
  await amount.click()
  // This 7 is cancelled and must leave no trace in the count.
  await pressKeys(page, '7')
  await top(page).getByRole('button', { name: '取消' }).click()
  await enterAmount(page, '兑换数量', '')
  await expect(amount).toHaveValue('500')
  // The pad reopens on 5, so a 0 makes 50 steps, or 5000. Reopened on 500 it would give 50000.
  await enterAmount(page, '兑换数量', '0')
  await expect(amount).toHaveValue('5000')
})

test('only a confirmed cost sheet leads to the password', async ({ page }) => {
  const sheet = top(page).getByRole('dialog').filter({ hasText: 'QB88030' })
  await page.getByText('查看消耗情况').click()
  await expect(sheet).toContainText('提示')
  // Opened just to look, the sheet offers nothing to confirm.
  await expect(sheet.getByRole('button', { name: '确认' })).toHaveCount(0)
  await sheet.locator('.van-popup__close-icon').click()

  for (const answer of ['取消', '确认']) {
    await page.getByRole('button', { name: '确认兑换' }).click()
    // In the second round this also proves that cancelling did not lead to the password.
    await expect(page.getByText('请输入交易密码')).toBeHidden()
    await expect(sheet).toContainText('兑换数量：500')
    await sheet.getByRole('button', { name: answer }).click()
  }
  await expect(page.getByText('请输入交易密码')).toBeVisible()
})
