import type { Page } from '@playwright/test'
import { goods } from '../../mall/catalogue'
import { expect, openControl, test } from '../mall'

const card = (page: Page, title: string) => page.getByRole('article').filter({ hasText: title })

/** Scrolls down by so much a frame, and tells how long each frame took. */
const scroll = (page: Page, step: number) =>
  page.locator('.scroller').evaluate(async (scroller, step) => {
    const frames: number[] = []
    let last = await new Promise(requestAnimationFrame)
    for (let frame = 0; frame < 120; frame++) {
      scroller.scrollTop += step
      const now = await new Promise(requestAnimationFrame)
      frames.push(now - last)
      last = now
    }
    return frames
  }, step)

test('pictures of any shape come in without moving what the member looks at', async ({ page }) => {
  await page.addInitScript(() => {
    const shifts: unknown[] = []
    new PerformanceObserver((list) => shifts.push(...list.getEntries())).observe({
      type: 'layout-shift',
      buffered: true,
    })
    Object.assign(window, { shifts })
  })
  // Every third picture is slow.
  let asked = 0
  await page.route('**/*.svg', async (route) => {
    if (asked++ % 3 === 0) await new Promise((done) => setTimeout(done, 1000))
    await route.continue()
  })
  await openControl(page, 'uWaterfallGoods?rows=60')
  await expect(page.getByRole('article').first()).toBeVisible()
  await page.waitForTimeout(1500)
  await scroll(page, 40)
  expect(await page.evaluate(() => (window as unknown as { shifts: unknown[] }).shifts)).toEqual([])

  const heights = await page.locator('article img').evaluateAll((images) => images.map((image) => image.clientHeight))
  expect(new Set(heights).size).toBe(3)
})

test('2,000 goods open at once and scroll smoothly on a slow phone', async ({ page }) => {
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await openControl(page, 'uWaterfallGoods?rows=2000')
  await expect(page.getByRole('article').first()).toBeVisible()
  const frames = await scroll(page, 60)
  expect(frames.sort((a, b) => a - b)[frames.length / 2]).toBeLessThan(20)
})

test('a list replaced by another of the same length shows the new goods', async ({ page }) => {
  await openControl(page, 'uWaterfallGoods')
  await expect(card(page, goods[0]!.title)).toBeVisible()
  await page.getByText('换一批').click()
  await expect(card(page, goods[60]!.title)).toBeVisible()
  await expect(card(page, goods[0]!.title)).toHaveCount(0)
})

test('a goods opens in the zone that it belongs to', async ({ page }) => {
  const [ofMall, ofZone, ofEMall] = goods as [(typeof goods)[0], (typeof goods)[0], (typeof goods)[0]]
  const list = 'uWaterfallGoods?link=bid/goods&linkParam=special%3D3'
  const cases = [
    [ofMall.title, `goods/goods?id=${ofMall.id}&special=3`],
    [ofZone.title, `bid/goods?id=${ofZone.id}&special=3`],
    [ofEMall.title, `bid/goods?id=${ofEMall.id}&special=3&eshop=1&qutype=1`],
  ]
  for (const [title, address] of cases) {
    await openControl(page, list)
    await card(page, title!).click()
    await expect(page).toHaveURL(`/tests/controls/#/pages/${address}`)
  }
})
