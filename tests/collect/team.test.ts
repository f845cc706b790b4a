/*
 * Places one member under another in the team screens, and checks that the member to be placed is
 * the one picked in the list, whatever a link says.
 */
import { button, enterTradePassword, expect, listen, members, open, test, top } from '../support'

test('a member is placed under a node after the password', async ({ page }) => {
  const requests = listen(page, 'member.p_agent_edit')
  const row = (name: string) => top(page).locator('article', { hasText: name })
  await open(page, 'collect/team', members.signed)
  await row('苏晚晴').getByRole('button', { name: '渠道安置' }).click()
  await expect(row('阿禾').getByRole('button', { name: '不可安置' })).toBeDisabled()
  await row('糖糖妈').getByRole('button', { name: '确认安置' }).click()
  await expect(page.getByText('您确认将用户苏晚晴安置给用户糖糖妈吗？')).toBeVisible()
  await button(page, '确认').click()
  await enterTradePassword(page)

  await row('苏晚晴').getByRole('button', { name: '查看详情' }).click()
  await expect(page.getByText('安置会员：糖糖妈')).toBeVisible()
  // The member being moved is 100 and the new parent is 104; swapping the two would turn the
  // placement round.
  expect(requests).toEqual([{ change_user_id: '100', agent_user_id: '104', pay_pass: '123456' }])
  // The remembered choice must be gone after the placement. A missing entry reads as an empty
  // string, which passes as well.
  expect(await page.evaluate(() => localStorage.getItem('TeamAssignUser') ?? '')).not.toContain('苏晚晴')
})

test('nobody is placed whom only a link names', async ({ page }) => {
  await open(page, 'collect/team', members.signed)
  await button(page, '渠道安置').first().click()
  await expect(page).toHaveURL(/assign\?id=100/)
  // 105 was not picked in the list, so the screen returns to 100, the choice made before.
  await open(page, 'collect/team/assign?id=105')
  await expect(page).toHaveURL(/assign\?id=100/)
  await button(page, '确认安置').first().click()
  await expect(page.getByText('您确认将用户苏晚晴安置给用户老赵的茶铺吗？')).toBeVisible()
})
