/*
 * Shows the clearing account to a signed member and reads the clipboard back after the copy button
 * is tapped.
 */
import { expect, members, openControl, test } from '../support'

test('a signed member sees the clearing account and copies it', async ({ page, context }) => {
  // Without the permissions the page could not read the clipboard back.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openControl(page, 'uTradeAccount', members.signed)
  await expect(page.getByText('收款户名：林晓禾')).toBeVisible()
  await page.getByRole('button', { name: '复制账户' }).click()
  await expect(page.getByText('复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('6222023602899998371')
})
