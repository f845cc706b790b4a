import { button, confirmQuestion, expect, listen, members, open, test, top } from '../support'

test('a gift goes out by clicks without a touch, as a screen reader sends them', async ({ page }) => {
  const click = (name: string) => button(page, name).dispatchEvent('click')
  await open(page, 'fuel/gift', members.signed)
  await top(page).getByLabel('转赠用户').fill(members.blocked)
  await top(page).getByLabel('转赠数量', { exact: true }).click()
  for (const key of ['7', '1', '删除', '确认']) await click(key)
  await click('确认转赠')
  await confirmQuestion(page, '您确认转赠燃料吗？')
  await expect(top(page).getByText('请输入交易密码')).toBeVisible()
  for (const key of '123456') await click(key)
  await expect(page.getByRole('alert')).toHaveText('转赠提交成功')
})

test('a question takes the focus and gives it back, and no second Enter answers it', async ({ page }) => {
  const removals = listen(page, 'member.cart.remove')
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'tabbar/cart', members.signed)
  await prompts
  await button(page, '管理').click()
  const remove = button(page, '删除')
  await remove.focus()
  for (let repeats = 0; repeats < 3; repeats++) await page.keyboard.down('Enter')
  await expect(page.getByText('确认将选中商品移除购物车？')).toBeFocused()
  await button(page, '取消').click()
  await expect(remove).toBeFocused()
  expect(removals).toEqual([])
})
