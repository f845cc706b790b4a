import { button, enterAmount, enterTradePassword, expect, listen, members, open, refuse, test, top } from '../support'

test('a bound member is not told to bind when the balance fails to load, and then sends out', async ({ page }) => {
  const requests = listen(page, 'member.send_hxq_stock')
  await open(page, 'collect/integral', members.blocked)
  await expect(top(page).getByText('历史熔断')).toBeVisible()
  await refuse(page, 'member.get_userinfo', '系统繁忙', 1)
  await button(page, '兑出').click()
  await expect(button(page, '重新加载')).toBeVisible()
  await expect(top(page).getByText('还没有绑定账户')).toHaveCount(0)

  await button(page, '重新加载').click()
  await enterAmount(page, '兑出数量', '9')
  await refuse(page, 'gather.credit1_detail', '系统繁忙')
  await button(page, '申请兑出').click()
  await enterTradePassword(page)
  await expect(top(page).locator('.entry').first()).toContainText('T仓单兑出至岑衡所-9.00')
  // A refused reload of the card doesn't put the member out of the ledger, but marks what may be out of date.
  await expect(top(page).getByText('未能更新')).toBeVisible()
  await expect(page.getByText('系统繁忙')).toBeHidden()
  expect(requests).toEqual([{ amount: '9', password: '123456' }])
})
