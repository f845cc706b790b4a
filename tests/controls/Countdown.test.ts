/*
 * Checks two countdowns against a clock that the test moves, through sleep, reload and a covering
 * screen.
 */
import { expect, HOUR, MINUTE, openControl, test } from '../support'

test('a countdown is right after sleep, restarts with a reload, and ends once, when its screen shows', async ({
  page,
}) => {
  await page.clock.install()
  await openControl(page, 'Countdown')
  const timers = page.getByRole('timer')
  await expect(timers).toHaveCount(2)
  // Jumps ahead, firing each due timer at most once, as a sleeping phone does. A countdown that
  // subtracts one per tick would lag behind.
  await page.clock.fastForward(30 * MINUTE)
  await expect(timers).toHaveText([/^(29分|30分00秒)/, /^47:(29|30)/])

  await page.getByText('reload').click()
  await expect(timers.first()).toHaveText(/^(59分|01时)/)

  await page.getByText('cover').click()
  await expect(page).toHaveURL(/fuel/)
  await page.clock.fastForward(2 * HOUR)
  await expect(page.getByText('ended 0 times')).toBeAttached()
  await page.goBack()
  await expect(page.getByText('ended 1 times')).toBeVisible()
  // Here each tick does run, so a second ending would raise the count.
  await page.clock.runFor(5000)
  await expect(page.getByText('ended 1 times')).toBeVisible()
  await expect(timers).toHaveCount(1)
})
