/*
 * Swipes the carousels by touch and by mouse, and reads the page count, the bright mark and the
 * address to tell which slide is shown. The swipes run through swipeOver, except in the mouse
 * test, which presses and moves the pointer itself.
 */
import type { Locator } from '@playwright/test'
import { expect, openControl, swipe, test } from '../support'

/** Over more than half of a part, a slow swipe counts too. */
async function swipeOver(part: Locator, distance: number) {
  const { x, y, width, height } = (await part.boundingBox())!
  // The swipe is centred on the part, so both ends stay inside it: at a width of 360, a distance
  // of 260 runs from 50 to 310, and -260 from 310 to 50.
  await swipe(part.page(), { x: x + (width - distance) / 2, y: y + height / 2 }, { dx: distance })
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
    await swipeOver(pictures, distance)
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
    await banners.hover({ position: { x: 300, y: 50 } }) // waits until the carousel has grown to its picture
    const { x, y } = (await banners.boundingBox())!
    await page.mouse.down()
    // The hover left the pointer at 300, so moving to 40 drags 260 to the left and lights the
    // second mark.
    await page.mouse.move(x + 40, y + 50, { steps: 10 })
    await page.mouse.up()
    await expect(banners.locator('.marks i').nth(1)).toHaveClass(/bright/)
    await expect(page).toHaveURL(/uSwiper$/)
    // A plain click does open the link, which shows that the unchanged address above was owed to
    // the drag.
    await banners.click()
    await expect(page).not.toHaveURL(/uSwiper$/)
  })
})

test('a carousel takes the height of its picture, and another list starts at its first slide', async ({ page }) => {
  await openControl(page, 'uSwiper')
  const banners = page.getByLabel('轮播')
  await expect(page.getByText('高 296.6')).toBeVisible()
  // Leaves the first slide, or the first mark would be bright without any reset.
  await swipeOver(banners, 260)
  await expect(banners.locator('.marks i').nth(2)).toHaveClass(/bright/)
  await page.getByText('换成两张').click()
  await expect(banners.locator('.marks i').first()).toHaveClass(/bright/)

  await banners.click()
  await expect(page).toHaveURL(/pages\/pinxuan\/index\?merchid=9$/)
})
