/*
 * Follows members through the sale sessions, from the entry check and the goods to payment,
 * pre-order, acquiring and the mall area. Replies are refused, changed, held back or lost with the
 * shared helpers, and the arrays filled by `listen` then show which requests went out and with
 * what fields. That nothing was sent is checked only after a `flush` or a visible outcome, because
 * an absence can't be waited for. The order of steps matters throughout: a reply is tampered with
 * after the screen has shown the state that is to become outdated.
 */
import type { Page } from '@playwright/test'
import {
  advance,
  amend,
  answer,
  askMall,
  balanceOf,
  button,
  choose,
  comeBack,
  confirmQuestion,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  HOUR,
  listen,
  members,
  MINUTE,
  open,
  pressKeys,
  refuse,
  switchMember,
  test,
  top,
} from '../support'

/**
 * This member still has an unpaid earlier order, 590001, which stands in the way of a new
 * purchase.
 */
const debtor = '13800000211'
/**
 * This member has neither a default address nor the qualification to buy, so both prompts can be
 * met in turn.
 */
const newcomer = '13800000212'

/**
 * Gives the button in the session's card, whose text is also the session's state, such as 进行中 or
 * 已结束.
 */
const session = (page: Page, title: string) => top(page).locator('.session', { hasText: title }).getByRole('button')
/**
 * The swiper keeps neighbouring pages in the document and marks them `inert`. Leaving them out
 * makes counts and positions refer to the page in view.
 */
const tiles = (page: Page) => top(page).locator('.van-swipe-item:not([inert]) .tile')
const deliveryPrompt = '您当前需前往幸运专场购买1单交割商品'

test('the hub asks for no session before the signing, and who owes a delivery enters only that session', async ({
  page,
}) => {
  const lists = listen(page, 'auction.get_session_list')
  const entries = listen(page, 'auction.check_auction')
  await open(page, 'bid/bid', members.verified)
  await expect(page.getByText('您当前还未签约,去签约？')).toBeVisible()
  // Gives requests still on their way the time to show up, as an empty array right after the
  // prompt would prove little.
  await flush(page)
  expect(lists).toEqual([])

  await switchMember(page, members.blocked, 'bid/bid')
  // Only the first entry check is refused, so the same member can try again without a change of
  // set-up.
  await refuse(page, 'auction.check_auction', '入场人数较多', 1)
  await confirmQuestion(page, deliveryPrompt)
  await expect(page.getByText('入场人数较多')).toBeVisible()
  await session(page, '臻选专场').click()
  await confirmQuestion(page, deliveryPrompt)
  await expect(tiles(page)).toHaveCount(5)
  // The second tap was on 臻选专场, yet both checks name session 5: the owed delivery decides where
  // the member gets in, not the card that was tapped.
  expect(entries.map(({ sessionid }) => sessionid)).toEqual(['5', '5'])

  await button(page, '返回').click()
  await expect(page.getByText(deliveryPrompt)).toBeVisible()
})

test('at any hour a member takes goods, and the replacement fund lowers what is paid', async ({ page }) => {
  const purchases = listen(page, 'auction.pay.buy')
  await page.clock.install()
  await open(page, 'bid/bid', members.signed)
  await expect(session(page, '臻选专场')).toHaveText('进行中')
  // Nine hours on, the first session has ended, and the purchase is made from another one. The
  // balances are read after the jump, right before anything is bought.
  await advance(page, 9 * HOUR)
  await expect(session(page, '臻选专场')).toHaveText('已结束')
  const before = { balance: await balanceOf(page, 'credit2'), coin: await balanceOf(page, 'coin') }

  await session(page, '星光专场').click()
  await tiles(page).first().click()
  await button(page, '立即购买').click()
  await expect(top(page).getByText('置换金抵扣')).toBeVisible()
  // The price and the deduction are asked from the mall rather than written down, so the expected
  // total follows the test data.
  const { now_price, coin_cost } = (await askMall(page, 'auction.check_order', { id: 2001 })).goods
  const total = (now_price - coin_cost).toFixed(2)
  await button(page, '提交订单').click()
  await confirmQuestion(page, `￥${total}`)

  await expect(top(page).getByText('下单成功！')).toBeVisible()
  await expect(top(page).getByText(`￥${total}`)).toBeVisible()
  expect(purchases).toEqual([{ id: '2001', addressid: '300', coin: coin_cost, sale: '0', special_session_source: '0' }])
  // Balances are in hundredths, and a product such as 1.15 * 100 comes out slightly below 115 in
  // floating point. Rounding gives a whole number to compare.
  expect(before.balance - (await balanceOf(page, 'credit2'))).toBe(Math.round(+total * 100))
  expect(before.coin - (await balanceOf(page, 'coin'))).toBe(Math.round(coin_cost * 100))
  await button(page, '订单详情').click()
  await expect(button(page, '去出售')).toBeVisible()
})

test('an unpaid earlier order leads to its cashier, and goods that may be bought already are not bought again', async ({
  page,
}) => {
  const payments = listen(page, 'auction.pay.pay_order')
  const purchases = listen(page, 'auction.pay.buy')
  const buy = async () => {
    await button(page, '提交订单').click()
    await confirmQuestion(page, '请确认摘挂订单')
  }
  await open(page, 'bid/confirm?id=21001&type=2', debtor)
  await buy()
  await button(page, '去支付').click()
  await expect(top(page).getByRole('timer')).toContainText('距离订单支付结束')
  await button(page, '立即支付 ￥68.00').click()
  // The first digit must not be zero, so a question that opened before its amount had loaded would
  // fail here.
  await expect(page.getByRole('dialog')).toContainText(/订单金额￥[1-9]/)
  expect(payments).toEqual([])
  await confirmQuestion(page, '确认支付当前摘挂订单？')
  await expect(top(page).getByText('下单成功！')).toBeVisible()
  // The payment names the earlier order, not the goods 21001 that the member set out to buy.
  expect(payments).toEqual([{ id: '590001', special_session_source: '2' }])

  await button(page, '返回').click()
  // Here the purchase reaches the mall and only its answer is lost, so the goods are gone although
  // the page never heard of a success.
  await dropReply(page, 'auction.pay.buy')
  await buy()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '提交订单').click()
  // The toast joins the mall's refusal and the advice to check the orders. The `s` flag lets the
  // dot match a line break between them.
  await expect(page.locator('.van-toast')).toHaveText(/该商品已被摘走.*请先核对是否已经成功/s)
  await expect(button(page, '提交订单')).toBeEnabled()
  // The last tap ended in a notice without any question to confirm, and the number of purchases
  // stays at two.
  expect(purchases).toHaveLength(2)
})

test('whoever is refused since the replacement fund has changed buys with the new deduction', async ({ page }) => {
  const purchases = listen(page, 'auction.pay.buy')
  await open(page, 'bid/confirm?id=21001&type=2', members.signed)
  await top(page).getByRole('tab', { name: '配送信息' }).click()
  await button(page, '提交订单').click()
  // Set up while the question is about to be answered: this one purchase is refused, and the costs
  // loaded from then on carry the new deduction of 1.23.
  await refuse(page, 'auction.pay.buy', '置换金有变动', 1)
  await amend(page, 'auction.check_order', ({ goods }) => (goods.coin_cost = '1.23'))
  await confirmQuestion(page, '请确认摘挂订单')
  await expect(top(page).getByText('-￥1.23')).toBeVisible()
  await button(page, '提交订单').click()
  await confirmQuestion(page, '-￥1.23')
  // The last entry is the one that counts, because the refused purchase is in the array too and
  // was sent with the old deduction.
  await expect.poll(() => purchases.at(-1)).toMatchObject({ coin: '1.23', sale: '1' })
})

test('a purchase that was confirmed while its costs load again goes on if they stay the same', async ({ page }) => {
  const purchases = listen(page, 'auction.pay.buy')
  await open(page, 'bid/confirm?id=21001&type=2', members.signed)
  await button(page, '提交订单').click()
  await expect(page.getByText('请确认摘挂订单')).toBeVisible()
  // The costs are held only once the question is open, as the question could not appear without
  // them. `comeBack` then starts the load that stays pending.
  const release = await hold(page, 'auction.check_order')
  await comeBack(page)
  await confirmQuestion(page, '请确认摘挂订单')
  await flush(page)
  // The yes has been given, but nothing may be paid while the costs are unknown. After the release
  // the purchase goes on without a second question.
  expect(purchases).toEqual([])
  await release()
  await expect(top(page).getByText('下单成功！')).toBeVisible()
})

test('after a lost payment one question names what the next one takes, and a yes counts only for that', async ({
  page,
}) => {
  const purchases = listen(page, 'auction.pay.buy')
  const question = '可能已经支付成功，确认再次支付？'
  await open(page, 'bid/confirm?id=21001&type=2', members.signed)
  await button(page, '提交订单').click()
  // Loses the first purchase only, so a later one can succeed.
  await drop(page, 'auction.pay.buy', 1)
  await confirmQuestion(page, '请确认摘挂订单')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()

  await button(page, '提交订单').click()
  await expect(page.getByRole('dialog').filter({ hasText: question })).toContainText(/置换金抵扣.*合计/)
  // Just one load gets the changed deduction. It arrives while the question with the old costs is
  // still open, which makes the yes that follows outdated.
  await amend(page, 'auction.check_order', ({ goods }) => (goods.coin_cost = '1.23'), 1)
  await comeBack(page)
  // Narrowed to `main` so that the text is looked for on the screen itself, behind the open
  // question.
  await expect(top(page).locator('main').getByText('-￥1.23')).toBeVisible()
  await confirmQuestion(page, question)
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  // The one entry is the lost purchase; the outdated yes has added none.
  expect(purchases).toHaveLength(1)

  // The amendment is used up, so this load brings the original costs back. The question has to be
  // asked again even so, as the earlier yes is not kept.
  await comeBack(page)
  await expect(top(page).getByText('-￥1.23')).toBeHidden()
  await button(page, '提交订单').click()
  await confirmQuestion(page, question)
  await expect(top(page).getByText('下单成功！')).toBeVisible()
})

test('a session’s goods come page by page, and a late page never fills a search', async ({ page }) => {
  const requests = listen(page, 'auction.get_session_goods')
  await open(page, 'bid/list?id=1', members.signed)
  await session(page, '臻选专场').click() // without an entry check the list gives way to the hub
  await expect(tiles(page).nth(4)).toBeDisabled()
  await button(page, '更多页').click()
  await expect(tiles(page)).toHaveCount(5)
  // The labels of pages 5 to 12 run together without spaces when read as text.
  await expect(top(page).getByLabel('页码')).toHaveText('56789101112')

  // The `page` in the callback is the field of the request, which is text, and not the browser
  // page. Only the load of page 11 is held.
  const release = await hold(page, 'auction.get_session_goods', ({ page }) => page === '11')
  await button(page, '11').click()
  await top(page).getByPlaceholder('搜索商品').fill('没有这种商品')
  await expect(top(page).getByText('没有更多摘挂商品哦')).toBeVisible()
  await release()
  // Once released, the late goods must not take the place of the empty search result. The list of
  // requests shows that the search began at page 1 again.
  await expect(top(page).getByText('没有更多摘挂商品哦')).toBeVisible()
  expect(requests.map(({ page }) => page)).toEqual(['1', '12', '11', '1'])
})

test('a newcomer is sent for an address and for the qualification, and is never shown a claim that failed', async ({
  page,
}) => {
  await open(page, 'bid/bid', newcomer)
  await expect(page.getByText('检测到您当前暂无默认收货地址')).toBeVisible()
  // One address in the answer is enough to get past the first prompt after the reload, so the
  // missing qualification comes up next.
  await answer(page, 'member.address.get_list', { list: [{ id: 1 }] })
  await page.reload()
  await session(page, '臻选专场').click()
  await confirmQuestion(page, '您还没有摘挂资格')
  await expect(top(page).getByText('销量：').first()).toBeVisible()
  await button(page, '返回').click()
  await expect(session(page, '臻选专场')).toBeVisible()

  // The claim fails once, and the page must show the reason instead of 已领取. After the reload the
  // same claim goes through.
  await refuse(page, 'auction.new_user', '活动暂未开放', 1)
  await open(page, 'bid/new')
  await expect(top(page).getByRole('alert')).toHaveText('活动暂未开放')
  await expect(top(page).getByText('已领取')).toBeHidden()
  await page.reload()
  await button(page, '领取').click()
  await expect(button(page, '已领取')).toBeDisabled()
})

test('a pre-order freezes an amount that its records show', async ({ page }) => {
  const preorders = listen(page, 'auction.subsession.subSession')
  await open(page, 'bid/bid', members.signed)
  const before = await balanceOf(page, 'credit2')
  await session(page, '星光专场').click()
  await top(page).getByRole('tab', { name: '80-120' }).click()
  await button(page, '确认预购').click()
  await confirmQuestion(page, '80-120区间')
  await enterTradePassword(page)
  await expect(button(page, '已预购')).toBeDisabled()
  // `goods_infos` is compared as text, so the order of its keys and the empty `goods_id` count as
  // well.
  expect(preorders.map(({ goods_infos }) => goods_infos)).toEqual([
    '[{"goods_grade_id":2,"goods_id":"","goods_num":1}]',
  ])

  // The frozen amount is taken from the drop in the balance and turned from hundredths into the
  // two decimals of the record.
  const frozen = (before - (await balanceOf(page, 'credit2'))) / 100
  await open(page, 'bid/reserve/records')
  await expect(top(page).locator('.entry').first()).toContainText(`优选档-${frozen.toFixed(2)}余额`)
})

test('the end of the countdown closes the password popup of a pre-order, and the chosen grade stays', async ({
  page,
}) => {
  const preorders = listen(page, 'auction.subsession.subSession')
  await page.clock.install()
  await open(page, 'bid/reserve/apply?id=2', members.signed)
  await top(page).getByRole('tab', { name: '120-200' }).click()
  await button(page, '确认预购').click()
  await confirmQuestion(page, '120-200区间')
  // Five of six digits are in, so a single key more would complete the password.
  await pressKeys(page, '12345')
  await advance(page, 45 * MINUTE)
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()
  // The last digit comes after the popup has closed and must not complete anything; the empty
  // array after the `flush` confirms it.
  await page.keyboard.press('6')
  await expect(top(page).getByText('距离预购结束')).toBeHidden()
  await expect(top(page).getByRole('tab', { name: '120-200' })).toHaveAttribute('aria-selected', 'true')
  await flush(page)
  expect(preorders).toEqual([])
})

test('acquiring asks first, a lost reply leaves what was typed, and a success brings the saved settings back', async ({
  page,
}) => {
  const runs = listen(page, 'auction.acquiring.buy')
  await open(page, 'bid/acquiring?id=1', members.signed)
  const amount = top(page).getByPlaceholder('请输入收单金额')
  // One cent more than the member has: a balance of 100000 hundredths gives 1000.01.
  await amount.fill(((await balanceOf(page, 'credit2')) / 100 + 0.01).toFixed(2))
  await button(page, '手动收单').click()
  await expect(page.getByText('账户余额不足')).toBeVisible()
  await amount.fill('500')
  await button(page, '完成').click()
  await confirmQuestion(page, '确认保存自动收单？')
  await expect(page.getByText('保存收单成功')).toBeVisible()
  await expect(button(page, '手动收单')).toBeEnabled()

  // From here 500 is the saved amount and 100 only a typed one, so the field tells later which of
  // the two the page has kept.
  await amount.fill('100')
  await choose(page, '设定收单顺序：', '价格从高到低')
  await drop(page, 'auction.acquiring.buy', 1)
  // Starts after the save, so the loads counted here belong to the two runs below.
  const settings = listen(page, 'auction.acquiring')
  for (const [question, outcome] of [
    ['确认立即收单？', '请先核对是否已经成功'],
    ['可能已经支付成功，确认再次支付？', '收单成功'],
  ] as const) {
    await button(page, '手动收单').click()
    await confirmQuestion(page, `${question}收单总额￥100.00收单顺序价格从高到低`)
    await expect(page.getByText(outcome)).toBeVisible()
    // The settings have been asked for again before the second round starts. Its question still
    // says 100.00, which shows that a load after a lost reply does not overwrite what was typed.
    await expect.poll(() => settings.length).toBeGreaterThan(0)
  }
  await expect(amount).toHaveValue('500')
  expect(runs).toEqual(Array(2).fill({ amount: '100', sort: '2', session_id: '1' }))
})

test('the mall area searches by keyword and price, and its goods are asked for as that area’s', async ({ page }) => {
  const searches = listen(page, 'auction.special_goods.get_list')
  const details = listen(page, 'auction.get_session_goods_detail')
  await open(page, 'bid/mall/mall', members.signed)
  await button(page, '价格').click()
  await top(page).getByRole('searchbox').fill('大米')
  await expect(top(page).locator('figure')).toHaveCount(1)
  await top(page).locator('figure').click()
  await expect(button(page, '立即购买')).toBeVisible()
  // The sorting and the typing can each cause a search of their own, so only the last one has to
  // carry both.
  expect(searches.at(-1)).toEqual({
    page: '1',
    order: 'now_price',
    by: 'asc',
    keyword: '大米',
    page_size: '20',
    special_type: '2',
  })
  // The source 3 goes with the goods of this area; the purchases in the tests above carry 0 or 2.
  expect(details).toEqual([{ id: '22001', special_session_source: '3' }])
})
