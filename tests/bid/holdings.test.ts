/*
 * Walks a member's holdings through resale, consignment, swap, delivery, split and mall listing,
 * in a browser. The tests act on the topmost screen and check both what it shows and, through the
 * arrays that `listen` fills, what was sent to the mall. `listen` therefore comes before the
 * action whose requests count, while `amend` and `answer` come at the moment from which the mall's
 * replies should differ. Several tests change a price between the member's consent and the
 * password, and expect the swap to stop.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  amend,
  answer,
  askMall,
  balanceOf,
  button,
  confirmQuestion,
  enterTradePassword,
  expect,
  listen,
  logIn,
  members,
  MINUTE,
  open,
  pressKeys,
  test,
  top,
} from '../support'

/**
 * Finds a row by its printed number, which is ZG, twelve digits and then the id. The backslash is
 * doubled because the pattern is built from a string.
 */
const holding = (page: Page, id: number) => top(page).locator('.numbered', { hasText: new RegExp(`ZG\\d{12}${id}`) })
/**
 * Without `exact` a role name also matches as part of a longer one, so a button whose label merely
 * contains `name` would be hit too.
 */
const move = (page: Page, id: number, name: string) =>
  holding(page, id).getByRole('button', { name, exact: true }).click()
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name }).click()
const pick = (page: Page, name: string) => top(page).getByRole('radio', { name }).click()

test('holdings are resold, consigned and swapped, and each leaves for its tab', async ({ page }) => {
  // Listening starts before the page opens, so the comparison at the end covers each resale sent
  // during the test.
  const resales = listen(page, 'auction.set_sale')
  await open(page, 'bid/sale', members.signed)
  await move(page, 90015, '转售')
  await pick(page, '夜市专场')
  await expect(page.getByText('该场次已满')).toBeVisible()
  // `nth` counts from zero, so this is the second day. The full session on the first day must not
  // leave a request behind, which the single entry in `resales` confirms.
  await top(page).locator('.day').nth(1).click()
  await pick(page, '星光专场')
  await button(page, '确认').click()
  // A row that has not loaded yet counts as hidden as well. Seeing 90014 first proves that the
  // list is there, and only then does the absence of 90015 mean something.
  await expect(holding(page, 90014)).toBeVisible()
  await expect(holding(page, 90015)).toBeHidden()
  expect(resales).toEqual([{ id: '90015', session_id: '12' }])

  await move(page, 90011, '寄售')
  await expect(page.getByText('请先下架特选区哦')).toBeVisible()
  await move(page, 90012, '寄售')
  await confirmQuestion(page, '确认将该订单寄售商城？')
  await expect(holding(page, 90012)).toBeHidden()

  // Read before the swap, since only the difference is checked. Balances come in hundredths, so
  // 1200.00 has to raise this one by 120000.
  const fuel = await balanceOf(page, 'fuel')
  await move(page, 90013, '一键置换')
  await confirmQuestion(page, '预计可获得1200.00个')
  await enterTradePassword(page)
  await expect(holding(page, 90013)).toBeHidden()
  expect((await balanceOf(page, 'fuel')) - fuel).toBe(120_000)

  await tab(page, '转售中')
  await expect(holding(page, 90015)).toContainText('已选日期：')
})

test('a holding is not swapped at a price that has changed while the password was asked for', async ({ page }) => {
  const swaps = listen(page, 'auction.fuel.fuel_barter')
  // The page's timers must run on the false clock from the start, so it is installed before the
  // page is opened.
  await page.clock.install()
  await open(page, 'bid/sale', members.signed)
  await move(page, 90013, '一键置换')
  await confirmQuestion(page, '预计可获得1200.00个')
  // The member has agreed to 1200.00 by now. Amended any earlier, the question itself would
  // already name 1.00 and there would be no change to notice.
  await amend(page, 'auction.get_grounding_goods', ({ list }) =>
    list.forEach((row: object) => Object.assign(row, { price: '1.00' })),
  )
  // Takes the page one second past a minute with the password still awaited, so the price agreed
  // to has aged when the password is entered.
  await page.clock.fastForward(MINUTE + 1000)
  await enterTradePassword(page)
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  // The notice alone would not prove that nothing was paid. The second round then names 1.00 and
  // brings the count to exactly one swap.
  expect(swaps).toEqual([])

  await move(page, 90013, '一键置换')
  await confirmQuestion(page, '预计可获得1.00个')
  await enterTradePassword(page)
  await expect(page.getByText('置换提交成功')).toBeVisible()
  expect(swaps).toHaveLength(1)
})

test('a password that was opened for one price pays no other that came while it was forgotten', async ({ page }) => {
  const swaps = listen(page, 'auction.fuel.fuel_barter')
  await open(page, 'bid/sale', members.signed)
  await move(page, 90013, '一键置换')
  await confirmQuestion(page, '预计可获得1200.00个')
  await amend(page, 'auction.get_grounding_goods', ({ list }) =>
    list.forEach((row: object) => Object.assign(row, { price: '1.00' })),
  )
  // Leaving for the password page and coming back takes the place of the clock used in the test
  // before: the new price is met on return, and the popup opened for 1200.00 must be gone.
  await page.getByText('忘记密码').click()
  await expect(page).toHaveURL(/tradepwd/)
  await page.goBack()
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()
  expect(swaps).toEqual([])
})

test('a holding far down the list is swapped, also after the password was forgotten', async ({ page }) => {
  const route = 'auction.get_grounding_goods'
  await page.clock.install()
  await logIn(page, members.signed)
  // The real rows are fetched first, because the stub below hands them out again as its third
  // page. The login has to precede this, as the list is the member's own.
  const { list } = await askMall(page, route, { page: 1, status: 1 })
  await page.route(`**/*${route}`, (request) => {
    const number = Number(new URLSearchParams(request.request().postData()!).get('page'))
    // Filler rows need ids that differ between pages: page 1 gives 11 to 14, page 2 gives 21 to
    // 24. Page 3 gives the real list, so 90013 turns up only after scrolling.
    const others = [1, 2, 3, 4].map((n) => ({ ...list[0], id: number * 10 + n }))
    return request.fulfill({ json: { status: 1, result: { total: 40, list: number === 3 ? list : others } } })
  })
  await open(page, 'bid/sale')
  // Scrolling to the last row makes the list load further, and one scroll is not enough to reach
  // page 3. The short timeout lets a failed try move on quickly to the next scroll.
  await expect(async () => {
    await top(page).locator('.numbered').last().scrollIntoViewIfNeeded()
    await expect(holding(page, 90013)).toBeVisible({ timeout: 100 })
  }).toPass()
  await move(page, 90013, '一键置换')
  await confirmQuestion(page, '预计可获得1200.00个')
  await page.getByText('忘记密码').click()
  await expect(page).toHaveURL(/tradepwd/)
  await page.goBack()
  // After two minutes the price is old again, yet the swap must go through for a row that did not
  // come with the first page.
  await page.clock.fastForward(2 * MINUTE)
  await enterTradePassword(page)
  await expect(page.getByText('置换提交成功')).toBeVisible()
})

test('a holding is delivered to another address, and its receipt completes the order', async ({ page }) => {
  await open(page, 'bid/sale', members.signed)
  await move(page, 90015, '提货')
  await top(page).getByText('五四路').click()
  await top(page).getByText('林妈妈').click()
  await expect(top(page).getByText('配送信息')).toBeVisible()
  await button(page, '确认').click()
  // Seeing the next holding shows that the member is back on the list before the mall's time is
  // moved.
  await expect(holding(page, 90014)).toBeVisible()

  await advanceMall(page, 2 * MINUTE)
  await top(page).getByText('订单', { exact: true }).click()
  // The order has a number of its own, ZT, twelve digits and 91005, so it can't be found by the
  // holding's id 90015.
  const order = top(page).locator('.order', { hasText: /ZT\d{12}91005/ })
  await order.getByRole('button', { name: '确认收货' }).click()
  await expect(page.getByText('确认收货当前订单？')).toBeVisible()
  await confirmQuestion(page, '确认收货当前订单？')
  await expect(order).toContainText('已完成')
  await order.click()
  await expect(top(page).getByText('福建省泉州市丰泽区东海街道滨海社区12栋502')).toBeVisible()
})

test('an address chosen for a delivery is not sent with goods that wait at the merchant’s', async ({ page }) => {
  const pickups = listen(page, 'auction.set_send_order')
  await open(page, 'bid/sale', members.signed)
  await move(page, 90015, '提货')
  await top(page).getByText('五四路').click()
  await top(page).getByText('林妈妈').click()
  await expect(top(page).getByText('林妈妈')).toBeVisible()
  // Goes back without confirming, so the chosen address has been picked but not sent. The next
  // answer then offers a pickup point, whose id 77 must be the one that goes out.
  await page.goBack()
  await answer(page, 'auction.get_send_address', { is_send: 0, address: { id: 77, title: '澜禾自提点' } })
  await move(page, 90015, '提货')
  await expect(top(page).getByText('澜禾自提点')).toBeVisible()
  await button(page, '确认').click()
  // The click does not wait for its request, so the array is polled until the request has arrived.
  await expect.poll(() => pickups).toEqual([{ id: '90015', addressid: '77' }])
})

test('a split exactly at the bound goes out, and one cent more does not', async ({ page }) => {
  const splits = listen(page, 'auction.split_order.apply_split')
  const overBound = page.getByText('抱歉，总金额不得超过1200.00')
  // Fills one line of the split from grade to price. The price comes last, so a sum over the bound
  // shows as soon as this returns.
  const fillLine = async (grade: string, price: string) => {
    await button(page, '选择档次').click()
    await pick(page, grade)
    await button(page, '选择商品').click()
    await expect(top(page).getByText('选择拆单商品')).toBeVisible()
    await top(page).getByRole('radio').first().click()
    await button(page, '选择金额').click()
    await pick(page, price)
  }
  await open(page, 'bid/split/apply?id=90013', members.signed)
  await fillLine('典藏档', '400.00')
  await button(page, '1件').click()
  await pressKeys(page, '.5')
  await expect(page.getByText('抱歉，数量只能是整数个，请重新输入')).toBeVisible()
  await top(page).locator('.van-key--delete').filter({ visible: true }).tap()
  // 25 pieces at 400.00 make 10000.00, far over 1200.00. After the confirmation the line stands at
  // 2 pieces, or 800.00.
  await pressKeys(page, '25')
  await expect(overBound).toBeVisible()
  await button(page, '确定').click()
  await expect(button(page, '2件')).toBeVisible()

  await top(page).getByText('添加商品').click()
  // The old notice has to go first, or the check after the next line could pass on a leftover.
  await expect(overBound).toBeHidden()
  await fillLine('典藏档', '400.01')
  await expect(overBound).toBeVisible()
  // 800.00 and 400.01 make 1200.01, one cent too much. The choice of prices is still open after
  // that, so 400.00 is picked directly and the sum is exactly 1200.00.
  await pick(page, '400.00')
  await button(page, '立即拆单').click()
  await enterTradePassword(page)
  await expect(page.getByText('申请提交成功')).toBeVisible()
  expect(splits).toHaveLength(1)
  // The lines travel as JSON text inside one form field. Only the named fields are compared, but
  // the number of lines must match.
  expect(JSON.parse(splits[0]!.goods_infos!)).toMatchObject([
    { grade_id: 5, price: '400.00', num: 2 },
    { grade_id: 5, price: '400.00', num: 1 },
  ])
})

test('a refused delivery is applied for again, and a mall listing ends on its result', async ({ page }) => {
  await open(page, 'bid/delivery?id=90010', members.signed)
  await expect(top(page).getByText('驳回理由：')).toBeVisible()
  await button(page, '提交申请').click()
  await expect(button(page, '审核中')).toBeDisabled()

  await open(page, 'bid/mall/confirm?id=90012')
  await button(page, '提交订单').click()
  await confirmQuestion(page, '请确认上架订单')
  await expect(top(page).getByText('下单成功！')).toBeVisible()
  await button(page, '返回').click()
  await expect(top(page).getByText('等待审核中')).toBeVisible()
})
