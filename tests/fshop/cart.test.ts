/*
 * Checks how the cart sends its changes one after another while the member goes on tapping, leaves
 * the page or loses the connection. Each test starts on the loaded cart, so whatever it sets on a
 * route affects later requests only. Typically `hold` keeps one change unanswered, more taps
 * follow, and the release lets the waiting ones go out. The arrays from `listen` then show what
 * was sent and in which order, while the ticks and quantities show what the member is left with.
 */
import type { Page } from '@playwright/test'
import { comeBack, drop, expect, flush, hold, listen, logIn, members, open, refuse, test, top } from '../support'

/**
 * Exact, because 删除 is also part of 确认删除 and 确认 is part of both confirmations; a name that fits
 * two buttons makes Playwright fail the click.
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })
const tick = (page: Page, name: string) => top(page).getByRole('checkbox', { name })

test.beforeEach(({ page }) => open(page, 'fshop/cart', members.signed))

test('what is changed while another change is on its way goes out next, of each line the last wish', async ({
  page,
}) => {
  const ticks = listen(page, 'f_shop.cart.select')
  const totals = listen(page, 'f_shop.cart.update')
  const release = await hold(page, 'f_shop.cart.select')
  // Only this first tick is sent at once. The next three taps wait: 龙虾 is ticked, 全选 then clears
  // everything, and 龙虾 is ticked again. The earlier tick of 龙虾 is overtaken, so just 'all: 0' and
  // '3: 1' follow.
  await tick(page, '滑板车').click()
  await tick(page, '龙虾').click()
  await tick(page, '全选').click()
  await tick(page, '龙虾').click()
  const first = top(page).getByRole('listitem').first()
  // Three taps take the quantity from 2 to 5, and since they wait as well, a single update with
  // the total 5 goes out.
  for (let n = 0; n < 3; n++) await first.getByRole('button', { name: '增加' }).click()

  // A cart that is opened meanwhile shows what the other is about to change.
  await page.goto('/#/pages/fshop/index')
  // Changing only the part after the # doesn't reload the document, so the waiting changes live on
  // while the cart is left and opened again.
  await expect(top(page).getByRole('button', { name: '购物车' })).toBeVisible()
  await page.goto('/#/pages/fshop/cart')
  await release()
  await expect(tick(page, '龙虾')).toBeChecked()
  await expect(tick(page, '滑板车')).not.toBeChecked()
  await expect(first.getByRole('status')).toHaveText('5')
  expect(ticks.map(({ id, select }) => `${id}: ${select}`)).toEqual(['2: 1', 'all: 0', '3: 1'])
  expect(totals.map(({ total }) => total)).toEqual(['5'])
})

test('whoever settles right after a change goes on with it, but never with other lines than seen', async ({ page }) => {
  const submits = listen(page, 'f_shop.cart.submit')
  // Taps 结算 while the tick is still unanswered, so settling has to wait for it; the release then
  // decides how it goes on.
  async function tickAndSettle(name: string) {
    const release = await hold(page, 'f_shop.cart.select')
    await tick(page, name).click()
    await button(page, '结算').click()
    await release()
  }
  await tickAndSettle('滑板车')
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect(top(page).getByText('滑板车')).toBeVisible()

  await page.goBack()
  await expect(tick(page, '滑板车')).toBeChecked()
  // The tick is set by now, so the next tap clears it, and that change is lost. The member saw a
  // cart without the line while the server still has it, so settling stops and the tick comes
  // back.
  await drop(page, 'f_shop.cart.select', 1)
  await tickAndSettle('滑板车')
  await expect(page.getByText('请核对购物车后再次结算')).toBeVisible()
  await expect(tick(page, '滑板车')).toBeChecked()
  // Only the first settling was submitted; the second ended at the hint.
  expect(submits).toHaveLength(1)
})

test('an unanswered change does not hold up the cart of another zone', async ({ page }) => {
  // The release is deliberately left unused: the change stays open for the whole test, and the
  // other zone's cart has to load regardless.
  await hold(page, 'f_shop.cart.select')
  await tick(page, '滑板车').click()
  await page.goto('/#/pages/huigou/cart')
  await expect(top(page).getByRole('listitem').first()).toBeVisible()
})

test('a change without an answer does not hold up the cart of the next member', async ({ page }) => {
  const ticks = listen(page, 'f_shop.cart.select')
  const release = await hold(page, 'f_shop.cart.select')
  await tick(page, '滑板车').click()
  // Waits behind the held tick. It belongs to the first member and must be dropped at the change
  // of member, or it would alter the cart of the next one.
  await tick(page, '全选').click()
  await logIn(page, members.verified)
  await comeBack(page)
  await page.goto('/#/pages/fshop/index')
  await expect(top(page).getByRole('button', { name: '购物车' })).toBeVisible()
  await page.goto('/#/pages/fshop/cart')
  await expect(top(page).getByText('暂无数据')).toBeVisible()
  // Even the late answer must not set the waiting change free, so the count stays at one.
  await release()
  expect(ticks).toHaveLength(1)
})

test('each change has an answer of its own, and none goes out after a lost one', async ({ page }) => {
  const ticks = listen(page, 'f_shop.cart.select')
  await refuse(page, 'f_shop.cart.remove', '暂时不能移除', 1)
  // With the removal unanswered, the tick below has to wait. A refusal is still an answer, so the
  // tick goes out after it, and the message belongs to the removal alone.
  const answerRemoval = await hold(page, 'f_shop.cart.remove')
  await top(page).getByRole('button', { name: '编辑' }).click()
  await button(page, '删除').click()
  await button(page, '确认删除').click()
  await tick(page, '滑板车').click()
  await answerRemoval()
  await expect(page.getByText('暂时不能移除')).toBeVisible()
  await expect(button(page, '删除')).toBeEnabled()
  await expect.poll(() => ticks.length).toBe(1)

  await drop(page, 'f_shop.cart.update', 1)
  const loseUpdate = await hold(page, 'f_shop.cart.update')
  await top(page).getByRole('listitem').first().getByRole('button', { name: '增加' }).click()
  // This tap would clear the tick, but it waits behind an update whose answer is lost. What the
  // server has is then unknown, so it is discarded: the line stays ticked and no second request is
  // sent.
  await tick(page, '滑板车').click()
  await loseUpdate()
  await expect(page.getByText('网络不给力')).toBeVisible()
  await expect(tick(page, '滑板车')).toBeChecked()
  expect(ticks).toHaveLength(1)
})

test('a typed quantity out of bounds is corrected in the open dialog, and posted only when confirmed', async ({
  page,
}) => {
  const posted = listen(page, 'f_shop.cart.update')
  const scooter = top(page).getByRole('listitem').filter({ hasText: '滑板车' })
  await scooter.getByRole('button', { name: '减少' }).click()
  await expect(page.getByText('最少可选1件')).toBeVisible()
  await scooter.getByRole('status').click()
  const field = page.getByRole('textbox', { name: '输入数量' })
  // 9 is above the limit of 2. The first confirmation only puts 2 into the field and leaves the
  // dialog open, so the member sees the corrected number before it is posted by the second.
  await field.fill('9')
  await button(page, '确认').click()
  await expect(page.getByText('最多可选2件')).toBeVisible()
  await expect(field).toHaveValue('2')
  expect(posted).toEqual([])

  await button(page, '确认').click()
  await expect(field).toBeHidden()
  await flush(page)
  expect(posted).toEqual([{ id: '2', total: '2', optionid: '110100', type: '1' }])
})

test('ticked lines go after a question, and nothing is settled or removed without a tick', async ({ page }) => {
  await expect(top(page).getByText('商品已售罄，暂时无法购买')).toBeVisible()
  // One refusal without a message of its own: the first round has to fall back on 移除失败, and the
  // second succeeds with the lines still ticked.
  await refuse(page, 'f_shop.cart.remove', '', 1)
  await top(page).getByRole('button', { name: '编辑' }).click()
  for (const message of ['移除失败', '移除成功']) {
    await button(page, '删除').click()
    await button(page, '确认删除').click()
    await expect(page.getByText(message)).toBeVisible()
  }
  await expect(top(page).getByRole('listitem')).toHaveCount(2)

  // The ticked lines are gone, so the two that are left have no tick, and both settling and
  // removing must stop with a message.
  await button(page, '结算').click()
  await expect(page.getByText('请选择结算商品')).toBeVisible()
  await top(page).getByRole('button', { name: '编辑' }).click()
  await button(page, '删除').click()
  await expect(page.getByText('请选择删除商品')).toBeVisible()
})

test('the cart stays in use after a checkout, also where it could not be loaded again', async ({ page }) => {
  await button(page, '结算').click()
  await expect(page).toHaveURL(/fshop\/order\/confirm\?cart=1$/)
  // Loses the reload on the way back. The cart has to keep the lines it had and let the member
  // settle again.
  await drop(page, 'f_shop.cart.get_list', 1)
  await page.goBack()
  await expect(top(page).getByText('网络不给力')).toBeVisible()
  await button(page, '结算').click()
  await expect(page).toHaveURL(/fshop\/order\/confirm\?cart=1$/)
})
