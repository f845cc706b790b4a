/*
 * Follows a member through the shop as a whole: once from the search to a paid order and back
 * again, and once through the tiles of the shop's home before and after a logout. Both tests
 * compare the screen with what the server itself reports, through balanceOf and askMall, rather
 * than with fixed amounts.
 */
import {
  askMall,
  balanceOf,
  button,
  enterTradePassword,
  expect,
  labelled,
  listen,
  members,
  open,
  test,
  top,
} from '../support'

test('from the search box of the home tab to a paid order, and back never returns to the cashier', async ({ page }) => {
  const title = top(page).getByRole('heading', { level: 1 })
  const payments = listen(page, 'f_shop.order.pay')
  await open(page, 'tabbar/index', members.signed)
  const before = await balanceOf(page, 'e_credit')
  await button(page, '搜索关键词').click()
  await page.getByPlaceholder('搜索商品').fill('T恤')
  // No Enter is pressed here, so the count of one waits until the typed keyword has narrowed the
  // list; a click before that could hit other goods.
  await expect(top(page).getByRole('article')).toHaveCount(1)
  await top(page).getByRole('article').click()
  for (const name of ['白色', '2XL', '加入购物车']) await button(page, name).click()
  await expect(page.getByText('添加成功')).toBeVisible()
  await labelled(page, '购物车').click()
  await button(page, '结算').click()
  await expect(title).toHaveText('确认订单')
  await expect(top(page).getByText(/白色.*2XL/)).toBeVisible()
  await top(page).getByRole('button', { name: '确认' }).click()

  await top(page).getByRole('button', { name: 'E仓单支付' }).click()
  await expect(top(page).getByRole('cell', { name: /^QB/ }).first()).toBeVisible()
  await button(page, '确认').click()
  await enterTradePassword(page)
  await expect(page.getByText('快递正在打包中…')).toBeVisible()
  expect(payments).toEqual([{ id: expect.any(String), type: 'e_credit', pay_pass: '123456' }])
  expect(await balanceOf(page, 'e_credit')).toBeLessThan(before)

  // The screens are listed from the newest to the oldest. Order form and cashier would have to
  // come before the cart if they were still in the history, so the first step back already proves
  // that they are gone.
  for (const screen of ['fshop/cart', 'fshop/goods/goods', 'fshop/goods/search', 'tabbar/index']) {
    await page.goBack()
    await expect(top(page)).toHaveAttribute('data-path', `/pages/${screen}`)
  }
})

test('the tiles unfold, go with the member who logs out, and then ask for the login', async ({ page }) => {
  const tile = (label: string) => top(page).getByRole('button', { name: new RegExp(`^${label}`) })
  await open(page, 'fshop/index', members.signed)
  const { userinfo } = await askMall(page, 'f_shop.get_userinfo')
  await expect(tile('F积分')).toContainText(userinfo.f_point)
  await expect(tile('兑换值')).toHaveCount(0)
  await button(page, '更多').click()
  await expect(tile('兑换值')).toContainText(userinfo.exchange_credit)

  // The application learns of the logout when it comes to the foreground.
  await askMall(page, 'account.logout')
  // The logout went straight to the server, so the open page still shows the member until this
  // event makes it ask again.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(tile('F积分')).toHaveText('F积分0.00')
  await tile('F积分').click()
  await expect(page.getByText('您当前还未登录,去登录？')).toBeVisible()
})
