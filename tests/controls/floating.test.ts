/*
 * Checks where floating buttons start, how one is dragged, and that it stays reachable when the
 * window shrinks. Places are measured in window pixels, so the first test fixes the window size.
 */
import type { Locator } from '@playwright/test'
import { expect, openControl, test, top } from '../support'

const placeOf = async (button: Locator) => {
  const { x, y } = (await button.boundingBox())!
  return [x, y]
}

test('each floating button starts at its own place, inside the window', async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 667 })
  for (const [tab, name, ...place] of [
    ['Coudan', '凑单', 310, 451.25],
    ['Jiaoshou', '交收库', 293, 470.25],
    ['Zixun', '咨询', 287, 405],
    ['Menu', '交割支付', 310, 520],
    ['Menu', '新人专区', 310, 667 - 69],
  ] as const) {
    // The start places hold for a window of 375 by 667; the lowest button, for instance, sits at
    // 667 - 69 = 598.
    await openControl(page, `floating?tab=${tab}`)
    await expect.poll(() => placeOf(top(page).getByRole('button', { name }))).toEqual(place)
  }
  await expect(top(page).getByRole('button', { name: '新人专区' })).toHaveCount(1)
})

test('a floating button follows the finger, stays in the window, and takes no tap meant for the rows', async ({
  page,
}) => {
  await openControl(page, 'floating')
  const button = page.getByRole('button', { name: '凑单' })
  const said = page.locator('.van-cell__value')
  const { width, height } = page.viewportSize()!
  const drag = async (x: number, y: number) => {
    await button.hover()
    await page.mouse.down()
    // Moves in several steps, so the button sees a drag and not a single jump.
    await page.mouse.move(x, y, { steps: 4 })
    await page.mouse.up()
  }

  await drag(100, 300)
  // The button has left its first place, and the row must get the tap.
  await page.getByText('第3行').click()
  await expect(said).toHaveText('第3行')
  await button.click()
  await expect(said).toHaveText('Coudan')

  await drag(width + 50, height + 50)
  // Not quite the full area, which leaves room for fractions of a pixel at the edge.
  await expect(button).toBeInViewport({ ratio: 0.98 })
  await page.setViewportSize({ width: height, height: width })
  await expect(button).toBeInViewport({ ratio: 0.98 })

  // The keyboard opens.
  await page.evaluate((keyboard) => {
    // No real keyboard opens in the test. The visible height is overridden, and since that raises
    // no event, resize is sent by hand.
    Object.defineProperty(visualViewport, 'height', { value: innerHeight - keyboard })
    visualViewport!.dispatchEvent(new Event('resize'))
  }, 200)
  // The window was turned, so its height is now the old width. Less 200 for the keyboard and 40
  // for the button, that is the lowest place allowed.
  await expect.poll(async () => (await placeOf(button))[1]).toBeLessThan(width - 200 - 40)
})
