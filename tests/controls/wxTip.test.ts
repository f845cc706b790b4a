/*
 * Opens the same control with an ordinary browser and with the chat app's user agent, and compares
 * the hints.
 */
import { expect, openControl, test } from '../support'

test('whoever comes from the chat app is shown the way to a browser, and nobody else', async ({ page, browser }) => {
  await openControl(page, 'wxTip')
  await expect(page.getByText('下载应用')).toBeVisible()
  await expect(page.getByText('浏览器中打开')).toBeHidden()

  const userAgent = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) MicroMessenger/8.0.50'
  // The user agent is fixed when a page's context is made, so this visitor needs another page.
  const inChatApp = await browser.newPage({ userAgent, baseURL: new URL(page.url()).origin })
  await openControl(inChatApp, 'wxTip')
  await expect(inChatApp.getByText('请在浏览器中打开')).toBeVisible()
  await inChatApp.close()
})
