/*
 * Opens the order screens of the zones and taps through two status tabs on each. The label of a
 * tab is also the text that its orders must carry, so a screen with another wording, such as 已收货,
 * needs its own label here.
 */
import { expect, members, open, test, top } from '../support'

for (const [screen, ...tabs] of [
  ['order/order', '待收货', '已完成'],
  ['eshop/order/index', '待收货', '已完成'],
  ['eshop/tihuo/order/index', '待收货', '已完成'],
  ['fshop/order/index', '待收货', '已完成'],
  ['huigou/order/index', '待收货', '已完成'],
  ['pingou/order/index', '待收货', '已完成'],
  ['pinxuan/order/index', '待收货', '已收货'],
  ['bid/order', '待收货', '已完成'],
  ['pointsmall/order/list', '待收货', '已完成'],
  ['collect/points/list', '待收货', '已完成'],
] as const)
  test(`a tab shows the orders of its status, and no other: ${screen}`, async ({ page }) => {
    await open(page, screen, members.signed)
    const orders = top(page).locator('.order')
    for (const status of tabs) {
      await top(page).getByRole('tab', { name: status, exact: true }).click()
      // At least one order has to appear first, as an empty list would pass the next check.
      await expect(orders.filter({ hasText: status })).not.toHaveCount(0)
      await expect(orders.filter({ hasNotText: status })).toHaveCount(0)
    }
  })
