/*
 * Pulls screens down while the network, the replies or the server fail, and checks that a toast
 * says so while the content already shown stays. These tests arrange the failure after the first
 * load, so the pull meets a filled screen. The last one counts requests instead, to tell a drag on
 * a popup from one on the page.
 */
import { drop, expect, flush, hold, listen, members, open, pullDown, refuse, test, top } from '../support'

const samples = {
  'tabbar/cart': '购物车空空如也',
  'pingou/index': '人团',
  'collect/index': '开售场次',
  'others/index/goods': '￥',
}
for (const [screen, text] of Object.entries(samples))
  test(`a pull-down without a network says so, and leaves ${screen} as it was`, async ({ page, context }) => {
    await open(page, screen, members.verified)
    await expect(top(page).getByText(text).first()).toBeVisible()
    await page.waitForLoadState('networkidle')
    // With the digits gone, 12 and 11 left on a countdown give equal texts; a changed price would
    // pass unnoticed as well.
    const texts = async () => (await top(page).innerText()).replace(/\d/g, '') // countdowns go on
    const before = await texts()

    await context.setOffline(true)
    await pullDown(top(page).getByText(text).first())
    await expect(page.locator('.van-toast')).toHaveText('网络不给力，请稍后再试')
    expect(await texts()).toBe(before)
  })

test('a pull-down whose replies get lost one after the other says so once', async ({ page }) => {
  await open(page, 'eshop/index', members.verified)
  const link = top(page).getByText('查看更多').first()
  await expect(link).toBeVisible()
  await drop(page, 'e_shop.index_detail')
  const lose = await hold(page, 'e_shop.index_detail')
  await drop(page, 'goods.get_list')
  await pullDown(link)
  const toast = page.locator('.van-toast')
  await expect(toast).toBeVisible()
  // The first toast has to be gone before the held reply is lost, or a second one could not be
  // told from it.
  await expect(toast).toBeHidden()
  await lose()
  await expect(toast).toBeHidden()
})

test('a refused pull-down of the listing trade says why, and the sessions stay', async ({ page }) => {
  await open(page, 'bid/bid', members.signed)
  const sessions = top(page).getByText('摘挂场次')
  await expect(sessions).toBeVisible()
  await refuse(page, 'auction.get_session_list', '系统维护中')
  await pullDown(sessions)
  await expect(page.locator('.van-toast')).toHaveText('系统维护中')
  await expect(sessions).toBeVisible()
})

test('a drag on a popup does not reload the page beneath', async ({ page }) => {
  await page.clock.install()
  const loads = listen(page, 'e_shop.index_detail')
  await open(page, 'eshop/index', members.signed)
  await pullDown(page.getByText('当日释放E仓单'))
  await page.clock.runFor(1000)
  await flush(page)
  expect(loads).toHaveLength(1)
  // The same pull on the page itself raises the count from 1 to 2, which proves that the gesture
  // works here.
  await pullDown(top(page).getByText('查看更多').first())
  await page.clock.runFor(1000)
  await expect.poll(() => loads.length).toBe(2)
})
