/*
 * Follows orders through cancelling, confirming receipt and switching tabs, and checks that the
 * list and the order's own screen agree with the mall. Requests are counted or slowed down on
 * their way, to show that repeated taps and late answers have no effect of their own.
 */
import { expect, members, open, test, top } from './mall'

test('an order cancelled on its own screen is closed in the list', async ({ page }) => {
  await open(page, 'order/order?cur=1', members.signed)
  // The locator is looked up anew at each use, so it serves for the list before the order is
  // opened and again after the return.
  const list = top(page).locator('.order')
  await list.getByText('丹东红颜草莓').click()
  await expect(top(page).getByText('待付款 订单金额￥134.61')).toBeVisible()
  await top(page).getByRole('button', { name: '取消订单' }).click()
  await page.getByRole('dialog').getByText('确认取消当前订单？').waitFor()
  await page.getByRole('button', { name: '确认' }).dblclick()
  await expect(page.getByText('取消成功')).toBeVisible()

  await expect(top(page).getByText('您还没有订单哦')).toBeVisible()
  await top(page).getByRole('tab', { name: '全部订单' }).click()
  await expect(list.first()).toContainText('已关闭')
  await expect(list.first().getByRole('button')).toHaveText(['删除订单'])
})

test('received goods are confirmed once, also where the order could not be loaded at once', async ({ page }) => {
  const confirmed: string[] = []
  page.on('request', (request) => request.url().endsWith('order.op.finish') && confirmed.push(request.postData()!))
  const confirm = async () => {
    await top(page).getByRole('button', { name: '确认收货' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '确认', exact: true }).click()
  }
  await open(page, 'order/detail?id=20028', members.signed)
  await expect(top(page).getByText('待收货')).toBeVisible()
  // The load that follows the first confirmation fails, so the screen keeps its old state and
  // still offers the button. The second confirmation then has to find the order finished without
  // posting again.
  await page.route('**/*order.getdetail', (route) => route.abort(), { times: 1 })
  await confirm()
  await expect(page.getByText('确认收货成功')).toBeVisible()
  await confirm()
  await expect(top(page).getByText('已完成')).toBeVisible()
  expect(confirmed).toEqual(['id=20028'])
})

test('of tabs tapped one after another, only the last one fills the list', async ({ page }) => {
  await open(page, 'order/order', members.signed)
  await page.route('**/*order.get_list', async (route) => {
    // The answer for status=3 is held for 600 ms, so it can come in after that of the tab tapped
    // later.
    if (route.request().postData()!.endsWith('status=3')) await new Promise((done) => setTimeout(done, 600))
    await route.continue()
  })
  await page.getByRole('tab', { name: '已完成' }).click()
  await page.getByRole('tab', { name: '待收货' }).click()
  // Longer than the 600 ms above, so the late answer has had its chance to overwrite the list
  // before the check.
  await page.waitForTimeout(900)
  await expect(top(page).locator('.order')).toHaveCount(1)
  await expect(top(page).locator('.order')).toContainText('轻弹缓震跑步鞋')
})
