/*
 * Walks through the shop's home: login, balances, the daily release, the goods regions and the
 * ways to other screens. Several tests disturb a route on purpose, by refusing, holding or losing
 * its reply, and check that the screen still agrees with the mall. Expected balances are read from
 * the mall in hundredths and brought to the form of the tiles by shown.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  balanceOf,
  doubleTap,
  drop,
  dropReply,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

/**
 * The label has to begin the name and be followed by a digit, with at most one space between, so a
 * button that only starts with the same word is not taken for the tile.
 */
const tile = (page: Page, label: string) => top(page).getByRole('button', { name: new RegExp(`^${label} ?\\d`) })
const claim = (page: Page) => page.getByRole('button', { name: '一键领取' })
const region = (page: Page, name: string) => page.getByRole('region', { name, exact: true })
/**
 * 320 becomes 3.20, always with two decimals, as the tiles show it.
 */
const shown = (hundredths: number) => (hundredths / 100).toFixed(2)

test('a visitor is led to the login and comes back to the balances', async ({ page }) => {
  const asked = listen(page, 'e_shop.index_detail')
  await open(page, 'eshop/index')
  await page.getByRole('button', { name: '去登录' }).click()
  // Without a login the balances are not even asked for.
  expect(asked).toEqual([])

  await top(page)
    .getByPlaceholder(/手机号/)
    .fill(members.verified)
  await top(page).getByPlaceholder(/密码/).fill('123456')
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
  await expect(tile(page, '余额')).toBeVisible()
  await expect(tile(page, '余额')).toContainText(shown(await balanceOf(page, 'credit2')))
  // This member is verified but not signed, and is offered no release.
  await expect(claim(page)).toBeHidden()
})

test('cancelling the login prompt with nothing beneath leads to the home tab', async ({ page }) => {
  // The home is the first screen here, so cancelling has nothing to go back to.
  await open(page, 'eshop/index')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page).toHaveURL(/tabbar\/index/)
})

test('the daily release is claimed once, raises the tile and stays away', async ({ page }) => {
  const claims = listen(page, 'e_shop.e_credit_get')
  await open(page, 'eshop/index', members.signed)
  const before = await balanceOf(page, 'e_credit')
  await expect(page.getByText('当日释放E仓单：3.20个！')).toBeVisible()

  // Two quick taps and then a click sent straight to the button, without the usual check that it
  // can be reached, must together make one request.
  await doubleTap(claim(page))
  await expect(page.getByText('恭喜您，领取成功')).toBeVisible()
  await claim(page).dispatchEvent('click')
  await expect(tile(page, 'E仓单')).toContainText(shown(before + 320))
  expect(claims).toHaveLength(1)

  // Leaving and returning shows that the offer does not come back with the screen.
  await tile(page, '燃料').click()
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(tile(page, '燃料')).toBeVisible()
  await flush(page)
  await expect(claim(page)).toBeHidden()
})

test('a refused claim can be repeated, and after a lost reply the balances tell what happened', async ({ page }) => {
  await open(page, 'eshop/index', members.signed)
  const before = await balanceOf(page, 'e_credit')
  // Refused once only, so the next tap on the same button reaches the mall.
  await refuse(page, 'e_shop.e_credit_get', '结算中，请稍后', 1)
  await claim(page).click()
  await expect(page.getByText('结算中，请稍后')).toBeVisible()

  // The mall carries out the claim, but its answer is lost. The page can't know the result, so it
  // asks the member to check, and the balance, raised by 3.20, settles it.
  await dropReply(page, 'e_shop.e_credit_get')
  await claim(page).click()
  await expect(page.getByText('请先核对')).toBeVisible()
  await expect(tile(page, 'E仓单')).toContainText(shown(before + 320))
  await expect(claim(page)).toBeHidden()
})

test('refused balances close the home with the reason', async ({ page }) => {
  await refuse(page, 'e_shop.index_detail', '专区维护中')
  await open(page, 'eshop/index', members.signed)
  await expect(page.getByRole('dialog')).toContainText('专区维护中')
})

test('a region unfolds to ten goods at most, and opens them with its number', async ({ page }) => {
  await amend(page, 'goods.get_list', (result) => {
    // Twelve goods with the numbers 1001 to 1012 are more than the region may show: three while
    // folded, ten when unfolded.
    result.list = Array.from({ length: 12 }, (_, n) => ({ ...result.list[0], id: 1001 + n }))
  })
  await open(page, 'eshop/index', members.verified)
  const goods = region(page, 'T仓单兑换区').getByRole('article')
  await expect(goods).toHaveCount(3)
  await region(page, 'T仓单兑换区').getByText('展示更多').click()
  await expect(goods).toHaveCount(10)
  await goods.first().click()
  await expect(page).toHaveURL(/goods\/goods\?id=1001&qutype=4&eshop=1$/)
})

test('the goods of the balance region always belong to the marked tab', async ({ page }) => {
  await open(page, 'eshop/index', members.verified)
  const first = region(page, '余额区').getByRole('heading', { level: 3 }).first()
  const tab = (name: string) => page.getByRole('tab', { name })
  const regular = await first.innerText()

  // The reply for the special tab is held while the member goes back to the regular one. When it
  // arrives late, it must not put its goods under the wrong tab.
  const release = await hold(page, 'goods.get_list', ({ g_region_type }) => g_region_type === '1')
  await tab('特殊区').click()
  await tab('常规区').click()
  await expect(first).toHaveText(regular)
  await release()
  await expect(first).toHaveText(regular)

  // An answer with status 0 returns the mark to the regular tab, whose goods are still shown.
  await answer(page, 'goods.get_list', {}, { status: 0, times: 1 })
  await tab('特殊区').click()
  await flush(page)
  await expect(tab('常规区')).toHaveAttribute('aria-selected', 'true')

  // A lost request does the same, and also tells the member about the network.
  await drop(page, 'goods.get_list', 1)
  await tab('特殊区').click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  await expect(tab('常规区')).toHaveAttribute('aria-selected', 'true')

  // Both disturbances were for one request, so the third try succeeds and the goods change with
  // the tab.
  await tab('特殊区').click()
  await expect(first).not.toHaveText(regular)
  await region(page, '余额区').getByText('查看更多').click()
  await expect(page).toHaveURL(/eshop\/goods\/sort\?cur=1$/)
})

test('the cart leads back to this home only for a member who came from it', async ({ page }) => {
  const back = top(page).getByRole('button', { name: '返回' })
  await open(page, 'eshop/index', members.verified)
  await top(page).getByRole('button', { name: '购物车' }).click()
  await back.click()
  await expect(tile(page, '余额')).toBeVisible()

  // Opened by its address, the cart has no home to return to and shows no back button.
  await open(page, 'tabbar/cart')
  await expect(top(page).getByRole('heading', { name: '购物车' })).toBeVisible()
  await expect(back).toBeHidden()
})

test('the search grid tags goods that take shopping gold, and opens them in the region of its tab', async ({
  page,
}) => {
  // The coin amount is what the tag shows. Tab cur=1 of the search opens the goods with qutype=2.
  const goods = { id: 1002, thumb: '/static/images/logo.png', title: '蓝莓', coin: '5.00', is_e_shop: 1 }
  await answer(page, 'goods.get_list', { total: 1, list: [goods] })
  await open(page, 'eshop/goods/search?cur=1')
  await page.getByText('可用购物金 ￥5.00').click()
  await expect(page).toHaveURL(/goods\/goods\?id=1002&qutype=2&eshop=1$/)
})
