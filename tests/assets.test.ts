/*
 * Checks what the asset screens offer a member: giving is open to one and closed to another, and
 * the release records start on the tab that the address's `type` stands for.
 */
import { expect, members, open, test, top } from './mall'

test('gifts are offered to whoever may give, and to nobody on the transfer blacklist', async ({ page }) => {
  for (const [home, records] of [
    ['xiaofei/index', '转赠明细'],
    ['fuel/fuel', '转赠记录'],
  ] as const) {
    await open(page, home, members.signed)
    await page.reload()
    await expect(page.getByText('转赠', { exact: true })).toBeVisible()
    await expect(page.getByText(records)).toBeVisible()

    // Waiting for the member's data first keeps the absence below from passing merely because
    // nothing had loaded.
    const asked = page.waitForResponse('**/*member.get_userinfo')
    await open(page, home, members.blocked)
    await page.reload()
    await asked
    await expect(page.getByText('释放记录')).toBeVisible()
    await expect(page.getByText('转赠')).toHaveCount(0)
  }
})

test('the releases of the zone that the member came from are a tap away', async ({ page }) => {
  await open(page, 'xiaofei/index?type=9', members.signed)
  await page.getByText('释放记录').click()
  await expect(top(page).getByRole('tab', { name: 'E购特区' })).toHaveAttribute('aria-selected', 'true')
})
