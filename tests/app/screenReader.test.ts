/*
 * Uses the application without a finger: by bare click events and by keys. It checks where the
 * focus goes when a screen or a question opens and closes, that a key does one thing only, and
 * that tabs, calendar and wheels end on the right value. Several tests wait for a prompts request,
 * armed before the screen opens so that it cannot be missed.
 */
import { button, confirmQuestion, expect, listen, members, open, test, top } from '../support'

test('a gift goes out by clicks without a touch, as a screen reader sends them', async ({ page }) => {
  // dispatchEvent fires the click alone, with no touch or pointer events before it, so a button
  // that listens only to those would fail.
  const click = (name: string) => button(page, name).dispatchEvent('click')
  await open(page, 'fuel/gift', members.signed)
  await top(page).getByLabel('转赠用户').fill(members.blocked)
  await top(page).getByLabel('转赠数量', { exact: true }).click()
  // 7, 1 and 删除 leave 7 before 确认 takes it.
  for (const key of ['7', '1', '删除', '确认']) await click(key)
  await click('确认转赠')
  await confirmQuestion(page, '您确认转赠燃料吗？')
  await expect(top(page).getByText('请输入交易密码')).toBeVisible()
  for (const key of '123456') await click(key)
  await expect(page.getByRole('alert')).toHaveText('转赠提交成功')
})

test('a screen takes the focus, and on the way back what was tapped there does', async ({ page }) => {
  const prompts = page.waitForEvent('requestfinished', (request) => /prompts/.test(request.url()))
  await open(page, 'tabbar/index', members.signed)
  await prompts
  const screen = (name: string) => page.getByRole('region', { name, exact: true })
  await button(page, '新鲜水果').click()
  await expect(screen('新鲜水果')).toBeFocused()
  await button(page, '返回').click()
  await expect(button(page, '新鲜水果')).toBeFocused()

  await button(page, '我的').click()
  await expect(screen('我的')).toBeFocused()
  await button(page, '首页').click()
  await expect(screen('首页')).toBeFocused()
})

test('a question takes the focus and gives it back, and no second Enter answers it', async ({ page }) => {
  const removals = listen(page, 'member.cart.remove')
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'tabbar/cart', members.signed)
  await prompts
  await button(page, '管理').click()
  const remove = button(page, '删除')
  await remove.focus()
  // Down without up is a held key: the first press opens the question, and the two repeats must
  // neither answer nor close it.
  for (let repeats = 0; repeats < 3; repeats++) await page.keyboard.down('Enter')
  await expect(page.getByText('确认将选中商品移除购物车？')).toBeFocused()
  await button(page, '取消').click()
  await expect(remove).toBeFocused()
  expect(removals).toEqual([])
})

test('a newcomer reaches the agreement and its checkbox by keys, each by itself', async ({ page }) => {
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'user/reg')
  await prompts
  const box = top(page).getByRole('checkbox')
  await expect(box.getByRole('link')).toHaveCount(0) // an iPhone would not read them there
  await box.press('Space')
  await expect(page.getByRole('alert')).toHaveText('请您先仔细阅读用户注册服务协议')
  await top(page).getByRole('link', { name: '《注册服务协议》' }).press('Enter')
  await expect(page).toHaveURL(/pact\/pact/)
})

test('a key opens an order, and on one of its buttons does only what that says', async ({ page }) => {
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'order/order?cur=1', members.signed)
  await prompts
  const order = top(page).getByRole('article').first()
  // The button lies inside the order, so its Enter can bubble up there; the order must not open
  // along with the question.
  await order.getByRole('button', { name: '取消订单' }).press('Enter')
  await expect(page.getByRole('dialog')).toContainText('确认取消当前选中订单？')
  await button(page, '取消').click()
  await expect(page).toHaveURL(/order\/order/)
  await order.press('Enter')
  await expect(page).toHaveURL(/order\/detail/)
})

test('the tabs and the calendar of a ledger are used by keys alone', async ({ page }) => {
  const asked = listen(page, 'auction.log.get_credit_log')
  await open(page, 'tcangdan/records/index', members.signed)
  const tabTo = async (role: 'tab' | 'button', name: string) => {
    const target = top(page).getByRole(role, { name, exact: true })
    // Presses Tab at least once and goes on until the target has the focus; one that the keys
    // cannot reach ends in the test's timeout.
    do await page.keyboard.press('Tab')
    while (!(await target.evaluate((element) => element === document.activeElement)))
  }
  await tabTo('button', '筛选')
  await page.keyboard.press('Enter')
  await expect(page.getByText('日期选择')).toBeFocused()
  // Days 3 and 20 of the previous month lie in the past on whatever day the test runs; they give
  // the -03 and -20 below.
  for (const name of ['上个月', '3', '20', '确认']) {
    await tabTo('button', name)
    await page.keyboard.press('Enter')
  }
  await expect(page.getByRole('button', { name: ' 至 ' })).toBeFocused()

  await tabTo('tab', '全部')
  // Two steps right and one left from 全部 end one tab on, at 获得, which asks for type 1.
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowLeft']) await page.keyboard.press(key)
  await expect(page.getByRole('tab', { name: '获得', selected: true })).toBeFocused()
  expect(asked.at(-1)).toMatchObject({
    type: '1',
    start_time: expect.stringMatching(/-03$/),
    end_time: expect.stringMatching(/-20$/),
  })
})

test('the keys turn the wheels of a region, and each keeps what is chosen in its frame', async ({ page }) => {
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'address/edit', members.signed)
  await prompts
  await top(page).getByRole('button', { name: '选择地区' }).press('Enter')
  const chosen = (name: string) => top(page).getByRole('option', { name, selected: true })
  await expect(chosen('东城区')).toBeInViewport()
  await top(page).getByRole('listbox', { name: '省' }).press('ArrowDown')
  // The province goes from 北京市 by 天津市, 河北省 and 山西省 back to 河北省; Tab then moves to the city, where
  // one step down gives 唐山市.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'Tab', 'ArrowDown']) await page.keyboard.press(key)
  await expect(chosen('唐山市')).toBeInViewport()
  // Scrolling alone chooses nothing: the wheel has to return to 河北省, which stays chosen.
  await top(page).getByRole('option', { name: '福建省' }).scrollIntoViewIfNeeded() // as a screen reader does
  await expect(chosen('河北省')).toBeInViewport()
  await button(page, '确认').press('Enter')
  await expect(top(page).getByLabel('选择地区')).toHaveValue('河北省 唐山市 路南区')
})
