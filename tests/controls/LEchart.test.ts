/*
 * Opens a chart, taps its middle to read a price, and resizes the window to see the drawing
 * follow.
 */
import { expect, openControl, test } from '../support'

test('a chart fills its place, also after the phone is turned, and tells the price under the finger', async ({
  page,
}) => {
  await openControl(page, 'LEchart')
  const drawing = page.locator('.place svg')
  await expect(drawing.getByText('初始价')).toBeVisible()
  await drawing.tap()
  await expect(page.getByText('1.09', { exact: true })).toBeVisible()

  // The drawing was made for another width and has to be redrawn at 320.
  await page.setViewportSize({ width: 320, height: 500 })
  await expect(drawing).toHaveAttribute('width', '320')
})
