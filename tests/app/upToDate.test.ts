/*
 * Checks what a screen shows when it loads again after a return, a change of tab or member input,
 * and the mall is out of reach, refuses or has new figures. The first load is let through and
 * awaited, and the failure is laid on the route afterwards, so that there is something old to keep
 * or to drop. Listeners that are emptied or added midway count just the requests from that moment
 * on.
 */
import {
  amend,
  answer,
  button,
  confirmQuestion,
  drop,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  linkTo,
  listen,
  members,
  open,
  pullDown,
  refuse,
  test,
  top,
} from '../support'

/**
 * The shared prefix `old-` lets one text lookup count how many of these rows still stand.
 */
const rows = Array.from({ length: 10 }, (_, i) => ({ id: i + 1, order_sn: `old-${i + 1}`, title: '新米' }))

const route = 'ryb.order.sale_order_list'
// After a return all 10 rows stay beside a notice. Rows of one tab would be wrong under another,
// so there 0 are left and the error takes their place. The failing helper is itself a column and
// is compared by identity below.
for (const [change, failure, rowsLeft, told] of [
  ['a return', drop, 10, '未能更新，点击重试'],
  ['a return', refuse, 10, '未能更新，点击重试'],
  ['another tab', drop, 0, '重新加载'],
  ['another tab', refuse, 0, '系统繁忙'],
] as const)
  test(`a list after ${change} that the mall does not ${failure === drop ? 'hear of' : 'allow'}`, async ({ page }) => {
    await answer(page, route, { total: 10, list: rows })
    await open(page, 'pinxuan/sale/index', members.signed)
    const orders = top(page).getByText('old-')
    await expect(orders).toHaveCount(10)
    const rules = await linkTo(page, 'pinxuan/rule')
    // Set after the ten rows have come, so it is the next load that fails.
    await (failure === drop ? drop(page, route) : refuse(page, route, '系统繁忙'))
    if (change === 'another tab') await top(page).getByRole('tab', { name: '已完成' }).click()
    else {
      await rules.click()
      await expect(page).toHaveURL(/rule/)
      await page.goBack()
    }
    await expect(top(page).getByText(told)).toBeVisible()
    await expect(orders).toHaveCount(rowsLeft)
  })

test('whoever has read on in the home of E购特区 finds all rows again, and a pull-down begins anew', async ({
  page,
}) => {
  const asked = listen(page, 'goods.get_list')
  // The counter runs on from reply to reply, so rows of later pages get ids of their own.
  let id = 0
  const goods = () => ({ id: ++id, title: '新米', thumb: '/static/images/avatar.png' })
  await amend(page, 'goods.get_list', (result) =>
    Object.assign(result, { total: 30, list: Array.from({ length: 10 }, goods) }),
  )
  await open(page, 'egtequ/index', members.signed)
  const shown = top(page).getByText('新米')
  // Scrolling to the end brings the next ten: 10, 20, 30. At 30 the total is reached.
  for (const count of [10, 20, 30]) {
    await expect(shown).toHaveCount(count)
    await top(page)
      .locator('.scroller')
      .evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
  }
  // Emptied in place, because the listener goes on pushing into this very array.
  asked.length = 0
  await (await linkTo(page, 'pinxuan/rule')).click()
  await expect(page).toHaveURL(/rule/)
  await page.goBack()
  await expect(page).toHaveURL(/egtequ/)
  await flush(page)
  expect(asked).toEqual([])
  await expect(shown).toHaveCount(30)
  await top(page)
    .locator('.scroller')
    .evaluate((scroller) => scroller.scrollTo(0, 0))
  await pullDown(top(page).getByText('推荐商品'))
  // The optional chaining bridges the polls before a request has come. Form values are strings,
  // hence '1'.
  await expect.poll(() => asked[0]?.page).toBe('1')
})

test('a refused gift tells why, closes its password where the fee has changed, and leaves what was typed', async ({
  page,
}) => {
  let fee = '0.20'
  // The callback reads `fee` whenever a reply is amended, so the assignment further down changes
  // later replies without another amendment.
  await amend(page, 'auction.fuel.detail', ({ info }) => Object.assign(info, { fee }))
  await open(page, 'fuel/gift', members.signed)
  await page.getByLabel('转赠用户').fill(members.verified)
  await enterAmount(page, '转赠数量', '10')
  await button(page, '确认转赠').click()
  await confirmQuestion(page, '您确认转赠燃料吗？')
  fee = '0.50'
  await refuse(page, 'auction.fuel.fuel_transfer', '手续费已变动')
  await enterTradePassword(page)
  await expect(page.getByText('手续费已变动 请核对费用后再次提交')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toBeHidden()
  await expect(top(page).locator('.costs')).toContainText('0.50')
  await expect(page.getByLabel('转赠用户')).toHaveValue(members.verified)
})

test('after a refusal whose new costs the mall refuses too, no password pays before newer ones are seen', async ({
  page,
}) => {
  const costs = 'member.unlock_green_credit_info'
  const posts = listen(page, 'member.unlock_green_credit')
  await open(page, 'wallet/green/unlock?id=30', members.signed)
  await enterAmount(page, '解锁数量', '12')
  await expect(top(page).getByText('￥0.24')).toBeVisible()
  await button(page, '确认解锁').click()
  await confirmQuestion(page, '解锁')
  // The member has agreed at 0.24; costs that are loaded from here on say 9.99.
  await amend(page, costs, ({ info }) => Object.assign(info, { fee: '9.99' }))
  // The route added last is asked first. A body without `num=` falls back to the amendment above,
  // one with it is refused. Both use up `times`, so the form loads, its costs fail, and the next
  // costs arrive with 9.99.
  await page.route(
    (url) => url.searchParams.get('r') === costs,
    (request) =>
      request.request().postData()!.includes('num=')
        ? request.fulfill({ json: { status: 0, result: { message: '系统繁忙' } } })
        : request.fallback(),
    { times: 2 }, // the form, and then its costs
  )
  await refuse(page, 'member.unlock_green_credit', '手续费已变动', 1)
  await enterTradePassword(page)
  await expect(page.getByText('手续费已变动')).toBeVisible()
  await flush(page)
  // This password may only bring the new costs into view. The single post counted below is the
  // refused one.
  await enterTradePassword(page)
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  expect(posts).toHaveLength(1)
})

test('one notice asks for all that could not be updated, tells why the mall refuses, and stays until it has come', async ({
  page,
}) => {
  const [balances, sessions] = ['ryb.index_detail', 'ryb.session.get_session_log_list']
  await open(page, 'pinxuan/index', members.signed)
  // The tiles are compared word for word later, so the first loads must have settled.
  await page.waitForLoadState('networkidle')
  const before = await top(page).locator('.tiles').innerText()
  const rules = await linkTo(page, 'pinxuan/rule')
  await rules.click()
  await expect(page).toHaveURL(/rule/)
  for (const lost of [balances, sessions]) await drop(page, lost, 1)
  await page.goBack()
  const notice = top(page).getByText('未能更新，点击重试')
  await expect(notice).toHaveCount(1)

  // Added after the losses, these count the retries alone. The first tap asks for both, and the
  // balances are refused; the second asks for the balances again: 2 and 1.
  const asked = [listen(page, balances), listen(page, sessions)]
  await refuse(page, balances, '系统繁忙', 1)
  await notice.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  expect(await top(page).locator('.tiles').innerText()).toBe(before)
  await notice.click()
  await expect(notice).toBeHidden()
  expect(asked.map((requests) => requests.length)).toEqual([2, 1])
})

test('whoever comes back to a screen that a busy mall refuses may stay with what stands there', async ({ page }) => {
  await open(page, 'credit/credit', members.signed)
  const balance = top(page).getByRole('definition').first()
  await expect(balance).toHaveText(/\d/)
  await refuse(page, 'member.get_userinfo', '系统繁忙', 1)
  await (await linkTo(page, 'pinxuan/rule')).click()
  await expect(page).toHaveURL(/rule/)
  await page.goBack()
  // The text of a dialog runs together: the refusal, then the labels of its two buttons.
  await expect(page.getByRole('dialog')).toContainText('系统繁忙返回留在本页')
  await button(page, '留在本页').click()
  await expect(balance).toHaveText(/\d/)
  // The single refusal is used up, so this retry gets its answer and the notice goes.
  await button(page, '未能更新，点击重试').click()
  await expect(button(page, '未能更新，点击重试')).toBeHidden()
})
