/*
 * Drives the pages for the store, pick-up, exchange, purchase and gift in a browser and checks
 * what the member reads, what is posted and how balances move. The tests share only the three
 * locators below and open their pages as `members.signed`. `listen` runs before the taps, so that
 * its array holds what goes out on one route. `amend`, `refuse` and `hold` are set at the point in
 * the flow where the next reply should differ, since set sooner they could act on an earlier load.
 * Entering the trade password is what sends a submit, so a change made just before it reaches the
 * page with a sheet already open.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  amend,
  balanceOf,
  button,
  dropReply,
  enterTradePassword,
  expect,
  hold,
  listen,
  members,
  MINUTE,
  open,
  refuse,
  test,
  top,
} from '../support'

/**
 * A string matches as a part of the element's text, so tests can pass a fragment; a regular
 * expression is used where the wording has to be anchored or excluded.
 */
const text = (page: Page, shown: string | RegExp) => top(page).getByText(shown)
/**
 * Names match by substring unless `exact` is set, and then 'T仓单' would also find a tab called
 * 'T仓单兑换'.
 */
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name, exact: true })
/**
 * The placeholder names a different asset on each form, so only its beginning and end are matched.
 */
const amountField = (page: Page) => top(page).getByPlaceholder(/^请输入.*数量$/)

test('the store is cleared out once, also while a list reply comes in between', async ({ page }) => {
  const posts = listen(page, 'f_shop.clear_submit')
  await open(page, 'fshop/cdprice/index', members.signed)
  const before = await balanceOf(page, 'credit2')
  await expect(button(page, '清仓')).toBeEnabled()
  await button(page, '清仓').click()
  await expect(button(page, '确认清仓')).toBeVisible()
  // Both holds wait until the confirmation is open, because the first list reply has to arrive for
  // 清仓 to be enabled at all.
  const releaseList = await hold(page, 'f_shop.credit_warehouse')
  const release = await hold(page, 'f_shop.clear_submit')
  // Reaching the last row makes the page ask for more rows, and that request is the one held, so
  // its reply can land in the middle of the clear-out.
  await top(page).getByRole('row').last().scrollIntoViewIfNeeded()
  await button(page, '确认清仓').click()
  await enterTradePassword(page)
  await releaseList()
  // The submit is still unanswered here. A list reply that offers the clear-out must not enable
  // the button again, or a second one could be sent.
  await expect(button(page, '清仓')).toBeDisabled()
  // Set before the submit is released, so that a reload of the list afterwards fails and the
  // success message has to appear without it.
  await refuse(page, 'f_shop.credit_warehouse')
  await release()

  // Balances are counted in hundredths: a rise of 5 is a subsidy of 0.05. Taking the amount from
  // the balance ties the message to what was really credited.
  const subsidy = ((await balanceOf(page, 'credit2')) - before) / 100
  await expect(text(page, `清仓完成，获得${subsidy.toFixed(2)}元清仓补贴！`)).toBeVisible()
  expect(posts).toEqual([{ pay_pass: '123456' }])
})

test('a clear-out that is no longer offered when it is tapped says so, over the rows that there are now', async ({
  page,
}) => {
  await open(page, 'fshop/cdprice/index', members.signed)
  await expect(button(page, '清仓')).toBeEnabled()
  // The page keeps showing the old offer after this, so the tap has to find out by itself that the
  // server has withdrawn it.
  await amend(page, 'f_shop.credit_warehouse', (store) =>
    Object.assign(store, { show_clear: false, list: false, total: 0 }),
  )
  await button(page, '清仓').click()
  await expect(page.getByText('当前已不可清仓')).toBeVisible()
  await expect(button(page, '清仓')).toBeHidden()
  await expect(text(page, '暂无任何持仓')).toBeVisible()
})

test('nothing is cleared out for a subsidy that is minutes old, and a new one is asked about first', async ({
  page,
}) => {
  const posts = listen(page, 'f_shop.clear_submit')
  const hint = page.getByText('请核对费用后再次提交')
  // Makes the figure on screen two minutes old, then has the server offer another one, so a page
  // that trusts what it shows would be caught with the wrong amount.
  const ageTo = async (bonus: string) => {
    await page.clock.fastForward(2 * MINUTE)
    await amend(page, 'f_shop.credit_warehouse', (store) => Object.assign(store, { bonus }))
  }
  // The clock has to be replaced before the page loads, so that the page's own times and timers
  // run on it and `fastForward` can age them.
  await page.clock.install()
  await open(page, 'fshop/cdprice/index', members.signed)
  await button(page, '清仓').click()
  await expect(button(page, '确认清仓')).toBeVisible()
  await ageTo('0.05')
  // First place where age counts: the tap on the confirmation brings the new 0.05 and a hint where
  // the password prompt would have come.
  await button(page, '确认清仓').click()
  await expect(hint).toBeVisible()
  await expect(text(page, '预计获得补贴：￥0.05。')).toBeVisible()

  await button(page, '确认清仓').click()
  await expect(text(page, '请输入交易密码')).toBeVisible()
  // Second place: now the figure ages while the prompt is open. Entering the password closes the
  // prompt and shows 0.03, and the empty `posts` proves that neither attempt got through.
  await ageTo('0.03')
  await enterTradePassword(page)
  await expect(text(page, '预计获得补贴：￥0.03。')).toBeVisible()
  await expect(text(page, '请输入交易密码')).toBeHidden()
  expect(posts).toEqual([])
})

test('the next page has the prices that were searched, and a flag of "0" hides its button', async ({ page }) => {
  const asked = listen(page, 'f_shop.credit_warehouse')
  // The string '0' is truthy in JavaScript, so a plain truth test on this flag would show the
  // button.
  await amend(page, 'f_shop.credit_warehouse', (store) => (store.show_clear = '0'))
  await open(page, 'fshop/cdprice/index', members.signed)
  // Waiting for 提货 proves that the page has loaded; without it the count of 0 below would also
  // pass on an empty page.
  await expect(button(page, '提货')).toBeVisible()
  await expect(button(page, '清仓')).toHaveCount(0)
  await top(page).getByLabel('最高价').fill('4.5')
  await button(page, '搜索').click()
  await expect(top(page).getByRole('cell').first()).toHaveText('4.50')
  // Typed but not searched. The request for page 2 must still carry the empty `min_price` of the
  // last search, or the list would mix rows of two filters.
  await top(page).getByLabel('最低价').fill('4')
  await top(page)
    .locator('.scroller')
    .evaluate((list) => list.scrollTo(0, list.scrollHeight))
  await expect.poll(() => asked.at(-1)).toEqual({ page: '2', min_price: '', max_price: '4.5' })
})

test('F receipts are picked up in the quantity that there is now, and the form says when none are left', async ({
  page,
}) => {
  await open(page, 'fshop/cdprice/index', members.signed)
  const before = await balanceOf(page, 'f_credit')
  // Changes one reply only: the form shows 77.00, while the sheet gets the real quantity from the
  // next one.
  await amend(page, 'f_shop.take_info', (info) => (info.take_num = '77.00'), 1)
  await button(page, '提货').click()
  await expect(top(page).locator('.costs')).toContainText('提货交收数量77.00')
  await button(page, '确认交收').click()
  // The lookahead rejects a quantity that begins with 77, so the sheet passes only with a figure
  // newer than the form's.
  await expect(text(page, /提货交收数量：(?!77)/)).toBeVisible()
  // The sheet is open already, so the pick-up itself goes on; the refusal meets the form's later
  // load, and its message is what the member finds on going back.
  await refuse(page, 'f_shop.take_info', '暂无可提货的仓单')
  await enterTradePassword(page)
  await button(page, '查看详情').click()
  await expect(text(page, 'TH202600009001')).toBeVisible()
  expect(await balanceOf(page, 'f_credit')).toBeLessThan(before)
  await page.goBack()
  await expect(text(page, '暂无可提货的仓单')).toBeVisible()
})

test('F1 points are queued with the value of their own amount, and the record is on its tab', async ({ page }) => {
  const posts = listen(page, 'f_shop.line_submit')
  await open(page, 'fshop/fone/index', members.signed)
  await button(page, '兑换F仓单').click()
  await button(page, '排队兑换').click()
  await amountField(page).fill('9')
  await button(page, '确认排队兑换').click()
  await expect(page.getByText('F1积分最少10个')).toBeVisible()

  // With two previews refused the sheet opens without a value. The password then leads to a hint
  // to check the costs instead of a post, and only the second round, which shows the value, is
  // sent. That is why `posts` holds a single entry.
  await refuse(page, 'f_shop.line_page', '', 2)
  await amountField(page).fill('96')
  await button(page, '确认排队兑换').click()
  await expect(text(page, 'F1积分数量：96个')).toBeVisible()
  await expect(text(page, '排队价值')).toHaveCount(0)
  await enterTradePassword(page)
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  await button(page, '确认排队兑换').click()
  await expect(text(page, '排队价值')).toBeVisible()
  await enterTradePassword(page)
  await button(page, '查看详情').click()
  expect(posts).toEqual([{ num: '96', pay_pass: '123456', credit_type: '1' }])

  // A locator is looked up anew at each use, so after the switch to 已完成 this means the first
  // article of that tab.
  const newest = top(page).getByRole('article').first()
  await expect(tab(page, 'F1积分')).toHaveAttribute('aria-selected', 'true')
  await expect(newest).toContainText(/排队中.*96\.00个/)
  // Time has to pass in the mall before the queued record can be found as completed.
  await advanceMall(page, MINUTE)
  await tab(page, '已完成').click()
  await expect(newest.getByRole('cell', { name: '20.00', exact: true })).toBeVisible()
})

test('a direct exchange carries the round of its own preview, not of one that answers late', async ({ page }) => {
  const posts = listen(page, 'f_shop.exchange_submit')
  await open(page, 'fshop/fjfen/duihuan/apply?form=7', members.signed)
  await expect(text(page, '当前价位￥4.80')).toBeVisible()
  const before = await balanceOf(page, 'f_point')
  // Only the preview for a quantity of 1 gets round 1 at 1.00; the one for 10 keeps the real round
  // and price, so the two can be told apart in the post.
  await amend(
    page,
    'f_shop.exchange_page',
    (page) => page.f_credit === '1.00' && Object.assign(page, { round_id: 1, now_price: '1.00' }),
  )
  const release = await hold(page, 'f_shop.exchange_page', ({ num }) => num === '1')
  // Typing key by key passes through '1' on the way to '10', which brings about the preview that
  // is held; `fill` would set '10' at once.
  await amountField(page).pressSequentially('10')
  await button(page, '确认兑换').click()
  await expect(text(page, '兑换：10.00个F仓单（价位：￥4.80）')).toBeVisible()
  // The preview for 1 arrives while the sheet for 10 is open. If it were taken over, the post
  // would carry round 1 and 1.00 instead of 46 and 4.80.
  await release()
  await refuse(page, 'f_shop.exchange_page', '本轮兑换已结束')
  await enterTradePassword(page)

  await expect(text(page, '兑换申请已提交，请耐心等待')).toBeVisible()
  await expect(button(page, '本轮兑换已结束')).toBeDisabled()
  expect(posts).toEqual([{ num: '10', round_id: '46', now_price: '4.80', pay_pass: '123456', credit_type: '0' }])
  // 10 receipts at 4.80 cost 48.00 points, which is 4800 in hundredths.
  expect(await balanceOf(page, 'f_point')).toBe(before - 4800)
})

test('whoever is refused since a new round has begun sees its price, and is exchanged at that', async ({ page }) => {
  const posts = listen(page, 'f_shop.exchange_submit')
  await open(page, 'fshop/fjfen/duihuan/apply', members.signed)
  await amountField(page).fill('10')
  await button(page, '确认兑换').click()
  // Refuses one submit only. Together with the new round below, it is set after the sheet has
  // opened, so the sheet still holds the old round and price.
  await refuse(page, 'f_shop.exchange_submit', '本轮已结束', 1)
  await amend(page, 'f_shop.exchange_page', (page) => Object.assign(page, { round_id: 47, now_price: '4.90' }))
  await enterTradePassword(page)
  await expect(text(page, '当前价位￥4.90')).toBeVisible()
  await button(page, '确认兑换').click()
  await enterTradePassword(page)
  // The refused attempt went to the same route, so only the last post is compared. The round comes
  // as the number 47 and goes out as a string.
  await expect.poll(() => posts.at(-1)).toMatchObject({ round_id: '47', now_price: '4.90' })
})

test('after 10 is changed to 100 on a slow server, the sheet shows the costs of 100', async ({ page }) => {
  const previews = listen(page, 'f_shop.to_f1_point_info')
  const posts = listen(page, 'f_shop.to_f1_point')
  await open(page, 'fshop/fone/obtain/apply', members.signed)
  await amountField(page).fill('5')
  await tab(page, 'T仓单兑换').click()
  // An amount belongs to the tab it was typed on: the 5 must not follow to the other receipts.
  await expect(amountField(page)).toHaveValue('')
  await button(page, '确认兑换').click()
  await expect(page.getByText('请选择兑换渠道')).toBeVisible()
  await top(page).getByRole('radio', { name: '兑换值' }).click()
  // Choosing a channel asks for a preview even with no amount, which shows that the choice itself
  // is sent along.
  await expect.poll(() => previews.at(-1)).toEqual({ num: '', type: 'credit1', channel_type: '1' })
  await amountField(page).fill('10')
  await expect(top(page).locator('.costs')).toContainText('消耗T仓单价值10.00')

  const release = await hold(page, 'f_shop.to_f1_point_info')
  await amountField(page).fill('100')
  await button(page, '确认兑换').click()
  // The costs on the form are still those of 10 at this point, so a sheet opened now would ask the
  // member to agree to the wrong ones.
  await expect(text(page, '兑换F1积分：')).toHaveCount(0)
  await release()
  const sheet = top(page).getByRole('dialog').filter({ hasText: '预计T仓单消耗如下：' })
  // For 100 points the sheet names 10.00 of 兑换值 and ￥100.00 of T receipts; the preview for 10 had
  // shown 10.00 of receipts.
  await expect(sheet).toContainText('兑换F1积分：100.00需兑换消耗兑换值：10.00需兑换支付T仓单：￥100.00')
  await button(page, '确认').click()
  await enterTradePassword(page)
  await button(page, '查看明细').click()
  await expect(tab(page, 'T仓单兑换')).toHaveAttribute('aria-selected', 'true')
  await expect(top(page).getByRole('article').first()).toContainText('100.00（价值：￥100.00）')
  expect(posts).toEqual([{ num: '100', type: 'credit1', channel_type: '1', pay_pass: '123456' }])
})

test('a channel that the other receipts lack is not sent for them, though it was tapped before theirs had come', async ({
  page,
}) => {
  await open(page, 'fshop/fone/obtain/apply', members.signed)
  const channel = top(page).getByRole('radio', { name: '兑换值' })
  await expect(channel).toBeVisible()
  // The new channel has the number 1 under another name, so a choice kept merely by its number
  // could slip over to it.
  await amend(page, 'f_shop.to_f1_point_info', (info) => (info.channel_types = [{ channel_type: 1, name: '专享' }]))
  // Holds just the previews asked without a channel, such as the one that the change of tab
  // causes, so the old radio button can still be tapped meanwhile.
  const release = await hold(page, 'f_shop.to_f1_point_info', ({ channel_type }) => !channel_type)
  await tab(page, 'T仓单兑换').click()
  await channel.click()
  await release()
  // The tap was on a channel that is now gone. It must not count as a choice of this one, and
  // confirming therefore asks for a channel again.
  await expect(top(page).getByRole('radio', { name: '专享' })).not.toBeChecked()
  await amountField(page).fill('10')
  await button(page, '确认兑换').click()
  await expect(page.getByText('请选择兑换渠道')).toBeVisible()
})

test('late wallets are not offered under another kind, and a refused preview blocks the exchange', async ({ page }) => {
  await open(page, 'fshop/fquanyi/change/apply', members.signed)
  const before = await balanceOf(page, 'credit1')
  const release = await hold(page, 'member.wallet.get_credit_list')
  await text(page, '钱包价位').click()
  // Dispatching the event skips Playwright's checks that the tab can be reached, so the switch
  // happens even if something lies over it while the wallets load.
  await tab(page, 'T仓单').dispatchEvent('click')
  await release()
  // The wallets were asked for under the previous kind, and choosing one of them here would pay
  // with the wrong asset.
  await expect(text(page, '选择钱包价位')).toHaveCount(0)

  await text(page, '钱包价位').click()
  await top(page).getByRole('radio').first().click()
  await amountField(page).fill('99999')
  await expect(top(page).getByRole('alert')).toHaveText('该钱包可用数量不足')
  // The button stays tappable after a refused preview, but the tap only repeats the reason and
  // opens no sheet.
  await button(page, '确认兑换').click()
  await expect(page.locator('.van-toast')).toHaveText('该钱包可用数量不足')
  await amountField(page).fill('1')
  await button(page, '确认兑换').click()
  await expect(text(page, /^兑换消耗：1\.00个T仓单/)).toBeVisible()
  await enterTradePassword(page)
  await button(page, '查看明细').click()
  await expect(top(page).getByRole('article').first()).toContainText('T仓单兑换数量：1.00')
  // One receipt is 100 in hundredths.
  expect(await balanceOf(page, 'credit1')).toBe(before - 100)
})

test('what the server says to a 1 is gone once 10 is typed', async ({ page }) => {
  const route = 'f_shop.credit_xfj_to_f_point_page'
  await open(page, 'fshop/fquanyi/exchange/apply?form=1', members.signed)
  const before = await balanceOf(page, 'f1_point')
  const costs = top(page).locator('.costs')
  // Waits for the figures of the first load, so that the single refusal below is spent on the
  // preview for 1.
  await expect(costs).toContainText(/最多可兑换数量\d/)
  await expect(costs).toContainText('消耗消费券0.00')
  await refuse(page, route, '最少兑换10个', 1)
  await amountField(page).fill('1')
  await expect(button(page, '最少兑换10个')).toBeDisabled()
  // Costs that are unknown show as dashes; keeping 0.00 would look like a free exchange.
  await expect(costs).toContainText('消耗消费券--')
  await amountField(page).fill('10')
  await expect(costs).toContainText('消耗消费券10.00')
  await button(page, '确认兑换').click()
  await enterTradePassword(page)
  await button(page, '查看明细').click()
  await expect(top(page).getByRole('heading', { level: 1 })).toHaveText('消费券兑换F1积分明细')
  expect(await balanceOf(page, 'f1_point')).toBe(before + 1000)
})

test('the purchase form opens on what the member may buy, and after a lost reply it shows what the member has', async ({
  page,
}) => {
  // A value that only the first reply has, so seeing 77.00 proves that the limit comes from the
  // server's figures for this form.
  await amend(page, 'f_shop.buy_f_point_page', (figures) => (figures.max_buy = '77.00'), 1)
  await open(page, 'fshop/fquanyi/buy/apply', members.signed)
  const before = await balanceOf(page, 'f_point')
  await expect(top(page).locator('.costs')).toContainText('最多可购买数量77.00')

  // The purchase is carried out but its answer is lost, so the page cannot know the outcome and
  // has to load the balance again.
  await dropReply(page, 'f_shop.buy_f_point_submit')
  await amountField(page).fill('20')
  await button(page, '确认购买').click()
  await expect(text(page, '并消耗：10.00F权益')).toBeVisible()
  await enterTradePassword(page)
  // Buying 20 adds 2000 hundredths, so a balance of 5000 would be shown as 70.00. No success is
  // claimed, since no answer confirmed it.
  await expect(top(page).locator('.asset-card')).toContainText(`可用F积分${((before + 2000) / 100).toFixed(2)}`)
  await expect(text(page, '恭喜您，购买成功！')).toHaveCount(0)
})

test('a gift of F1 points names its fee, and is told as done although the reload is refused', async ({ page }) => {
  const posts = listen(page, 'f_shop.transfer_submit')
  await open(page, 'fshop/fone/gift/apply', members.signed)
  await top(page).getByLabel('转赠用户').fill(members.verified)
  await amountField(page).fill('50')
  await button(page, '确认转赠').click()
  await expect(text(page, '需支付手续费：￥1.00')).toBeVisible()
  // Only the form's own load fails from here on, not the transfer, so the member must still be
  // told that the gift is done.
  await refuse(page, 'f_shop.transfer_page', '系统繁忙')
  await enterTradePassword(page)
  await button(page, '查看明细').click()
  await expect(top(page).getByRole('article').first()).toContainText('138****0002转赠数量：50.00手续费：￥1.00')
  expect(posts).toEqual([{ num: '50', mobile: members.verified, pay_pass: '123456', credit_type: '1' }])
})
