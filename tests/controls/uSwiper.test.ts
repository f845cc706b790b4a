import type { Locator } from '@playwright/test'
import { expect, openControl, test } from '../support'

/** Draws a finger over a part of the page. Over more than half of it, a slow swipe counts too. */
async function swipe(part: Locator, distance: number) {
  const { x, y, width, height } = (await part.boundingBox())!
  const phone = await part.page().context().newCDPSession(part.page())
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', moved: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + (width - distance) / 2 + moved, y: y + height / 2 }],
    })
  await touch('touchStart', 0)
  for (let step = 1; step <= 5; step++) await touch('touchMove', (distance * step) / 5)
  await touch('touchEnd', distance)
}

test('the page count follows each swipe, round to the other end', async ({ page }) => {
  await openControl(page, 'uSwiper')
  const pictures = page.locator('.carousel').first()
  for (const [distance, count] of [
    [-260, '2/4'],
    [260, '1/4'],
    [260, '4/4'],
    [-260, '1/4'],
  ] as const) {
    await swipe(pictures, distance)
    await expect(pictures).toContainText(count)
  }
})

test.describe('on a computer', () => {
  test.use({ isMobile: false, hasTouch: false })

  test('a mouse swipes the pictures too: the browser neither drags them away nor opens their link', async ({
    page,
  }) => {
    await openControl(page, 'uSwiper')
    const banners = page.getByLabel('轮播')
    await expect(page.getByText('高 296.6')).toBeVisible()
    const { x, y } = (await banners.boundingBox())!
    await page.mouse.move(x + 300, y + 50)
    await page.mouse.down()
    await page.mouse.move(x + 40, y + 50, { steps: 10 })
    await page.mouse.up()
    await expect(banners.locator('.marks i').nth(1)).toHaveClass(/bright/)
    await expect(page).toHaveURL(/uSwiper$/)
    await banners.click()
    await expect(page).not.toHaveURL(/uSwiper$/)
  })
})

test('a carousel takes the height of its picture, and another list starts at its first slide', async ({ page }) => {
  await openControl(page, 'uSwiper')
  const banners = page.getByLabel('轮播')
  await expect(page.getByText('高 296.6')).toBeVisible()
  await swipe(banners, 260)
  await expect(banners.locator('.marks i').nth(2)).toHaveClass(/bright/)
  await page.getByText('换成两张').click()
  await expect(banners.locator('.marks i').first()).toHaveClass(/bright/)

  await banners.click()
  await expect(page).toHaveURL(/pages\/pinxuan\/index\?merchid=9$/)
})
