/*
 * Tries a tab bar with four hooks, of which only the last lets the tab open.
 */
import { expect, flush, openControl, test } from '../support'

test('a tab opens only when its hook agrees', async ({ page }) => {
  await openControl(page, 'bars')
  await expect(page.locator('[aria-current=page]')).toHaveText('F商城')
  for (const hook of ['nothing', 'throws', 'rejects', 'resolves']) {
    // Checked at the start of each round, this shows that the hook before it kept the screen in
    // place.
    await expect(page).toHaveURL(/bars/)
    await page.getByText(`the hook: ${hook}`).click()
    await page.getByRole('button', { name: '我的订单' }).click()
    await flush(page)
  }
  await expect(page).toHaveURL(/fshop\/order\/index/)
})
