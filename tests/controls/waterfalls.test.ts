import type { Page } from '@playwright/test'
import { goods } from '../../mall/core/shop/catalogue'
import { expect, openControl, test, watchShifts } from '../support'

type Goods = (typeof goods)[number]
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
  const shifts = await watchShifts(page)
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
  expect(await shifts()).toEqual([])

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

test('a tap opens the goods where it is sold', async ({ page }) => {
  const [ofMall, ofZone, ofEMall] = goods as [Goods, Goods, Goods]
  const [onSale, soonOnSale] = goods.slice(27) as [Goods, Goods]
  const { id, marketprice: sale } = onSale
  const consigned = 'uWaterfallGoods?link=bid/goods&linkParam=special%3D3'

  const taps: [list: string, goods: Goods, opened: string, button?: string][] = [
    [consigned, ofMall, `goods/goods?id=${ofMall.id}&special=3`],
    [consigned, ofZone, `bid/goods?id=${ofZone.id}&special=3`],
    [consigned, ofEMall, `bid/goods?id=${ofEMall.id}&special=3&eshop=1&qutype=1`],
    ['waterfalls?tab=Contribute', ofZone, `pinxuan/contribute/goods?id=${ofZone.id}`],
    ['waterfalls?tab=Points', ofZone, `pointsmall/goods/goods?id=${ofZone.id}`],
    ['waterfalls?tab=Egtequ', ofZone, `egtequ/goods/goods?id=${ofZone.id}`],
    ['waterfalls?tab=Huigou', ofZone, `huigou/goods/goods?id=${ofZone.id}`],
    ['waterfalls?tab=Exchange', ofZone, `pinxuan/exchange/goods?id=${ofZone.id}`, '提货'],
    ['waterfalls?tab=Pinxuan', onSale, `pinxuan/goods/goods?goodsid=${id}&id=703&sale=${sale}`],
    ['waterfalls?tab=Pinxuan', onSale, `pinxuan/order/confirm?id=703&goodsid=${id}&sale=${sale}&is_sub=0`, '立即抢购'],
  ]
  for (const [list, { title }, opened, button] of taps) {
    await openControl(page, list)
    await (button ? card(page, title).getByRole('button', { name: button }) : card(page, title)).click()
    await expect(page).toHaveURL(`/tests/controls/#/pages/${opened}`)
  }

  await openControl(page, 'waterfalls?tab=Pinxuan')
  await expect(card(page, soonOnSale.title).getByRole('button')).toBeDisabled()
  await card(page, soonOnSale.title).click()
  await expect(page).toHaveURL(/waterfalls/)
})
