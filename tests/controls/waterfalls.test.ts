/*
 * Checks how goods cards are sized, replaced and opened in the waterfall lists. The cards are
 * found by their title from the mall's own catalogue, and only in the top screen, because lists
 * beneath stay in the document. The tap test walks a table of lists, goods and expected addresses.
 */
import type { Page } from '@playwright/test'
import { goods } from '../../mall/core/shop/catalogue'
import { expect, openControl, test, top } from '../support'

type Goods = (typeof goods)[number]
const card = (page: Page, title: string) => top(page).getByRole('article').filter({ hasText: title })

test('a picture that comes late takes its own proportions', async ({ page }) => {
  let release!: () => void
  // Picture requests hang on this promise until release is called, which gives time to look at the
  // card without its picture.
  const released = new Promise<void>((resolve) => (release = resolve))
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="300"/>'
  await page.route('**/*.svg', (route) => released.then(() => route.fulfill({ contentType: 'image/svg+xml', body })))
  // The load event waits for pictures, and these are held back, so the default wait of goto would
  // not end.
  await page.goto('/tests/controls/#/uWaterfallGoods', { waitUntil: 'domcontentloaded' })
  const firstCard = page.getByRole('article').first()
  const proportions = () => firstCard.locator('img').evaluate((image) => image.clientHeight / image.clientWidth)
  await expect(firstCard).toHaveCSS('opacity', '1')
  expect(await proportions()).toBe(1)
  release()
  // 300 / 200 gives 1.5; one digit of precision accepts less than 0.05 of difference, which leaves
  // room for whole-pixel sizes.
  await expect.poll(proportions).toBeCloseTo(1.5, 1)
})

test('a list replaced by another of the same length shows the new goods', async ({ page }) => {
  await openControl(page, 'uWaterfallGoods')
  await expect(card(page, goods[0]!.title)).toBeVisible()
  await page.getByText('换一批').click()
  await expect(card(page, goods[60]!.title)).toBeVisible()
  // The length is the same in both lists, so only the titles can tell that the old goods have
  // gone.
  await expect(card(page, goods[0]!.title)).toHaveCount(0)
})

test('a tap opens the goods where it is sold', async ({ page }) => {
  const [ofMall, ofZone, ofEMall] = goods as [Goods, Goods, Goods]
  const [onSale, soonOnSale] = goods.slice(27) as [Goods, Goods]
  const { id, marketprice: sale } = onSale
  // The encoded equals sign keeps special=3 together as the value of linkParam; it comes out as a
  // parameter of the opened address.
  const consigned = 'uWaterfallGoods?link=bid/goods&linkParam=special%3D3'

  // With a button name the tap goes to that button in the card, otherwise to the card itself. The
  // last two rows show that the same goods lead to different screens.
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
    // A string has to match the whole address, so a missing or surplus parameter fails too.
    await expect(page).toHaveURL(`/tests/controls/#/pages/${opened}`)
    // Covered lists stay alive: the next tap must not find its card in this one.
    await expect(top(page)).toHaveAttribute('data-path', /^\/pages\//)
  }

  await openControl(page, 'waterfalls?tab=Pinxuan')
  await expect(card(page, soonOnSale.title).getByRole('button')).toBeDisabled()
  // The disabled button is not enough: a tap on the card must stay on the list as well.
  await card(page, soonOnSale.title).click()
  await expect(page).toHaveURL(/waterfalls/)
})
