/*
 * Checks that a message or a screen that falls due in the background still reaches the member on
 * return.
 */
import { button, comeBack, drop, expect, goAway, hold, listen, members, open, test, top } from '../support'

test('what is told while the member looks at another application is told on return', async ({ page }) => {
  await page.clock.install()
  await open(page, 'user/login')
  await expect(button(page, '登录')).toBeVisible()
  await page.clock.pauseAt(Date.now() + 60_000)
  await goAway(page)
  await button(page, '登录').click()
  // A toast whose time ran while nobody looked would have five seconds to vanish here.
  await page.clock.runFor(5000)
  await comeBack(page)
  await expect(page.locator('.van-toast')).toBeVisible()
})

test('what was opening as the phone went to sleep opens on return', async ({ page }) => {
  const loads = listen(page, 'auction.fuel.detail')
  await drop(page, 'auction.fuel.detail', 1)
  const cutOff = await hold(page, 'auction.fuel.detail')
  await open(page, 'fuel/gift', members.signed)
  await expect.poll(() => loads.length).toBe(1)
  await goAway(page)
  await cutOff()
  // The load that was cut off must not be repeated in the background; the second request belongs
  // to the return.
  expect(loads).toHaveLength(1)
  await comeBack(page)
  await top(page).getByLabel('转赠用户').click()
  await expect(top(page).getByText('可用燃料')).toBeVisible()
  expect(loads).toHaveLength(2)
})
