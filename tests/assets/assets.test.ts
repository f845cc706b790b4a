/*
 * Follows a member's money and wallets through the screens: withdrawals and their lost answers, a
 * change of member on the same phone, the search by price and the records of an asset. Expected
 * figures are reckoned from the balance read before the act, so the tests do not depend on a fixed
 * sum. Replies are held or lost before the tap that asks for them, and the balance is then looked
 * for on the screens that the member returns to.
 */
import {
  balanceOf,
  confirmQuestion,
  doubleTap,
  dropReply,
  enterAmount,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  test,
  top,
} from '../support'

test('gifts are offered to whoever may give, and to nobody on the transfer blacklist', async ({ page }) => {
  for (const [home, records] of [
    ['xiaofei/index', '转赠明细'],
    ['fuel/fuel', '转赠记录'],
  ] as const) {
    await open(page, home, members.signed)
    await page.reload()
    // `exact` is needed because the label of the records contains the same word.
    await expect(page.getByText('转赠', { exact: true })).toBeVisible()
    await expect(page.getByText(records)).toBeVisible()

    const asked = page.waitForResponse('**/*member.get_userinfo')
    await open(page, home, members.blocked)
    await page.reload()
    await asked
    // This entry is there for the blocked member too, so it proves that the screen is drawn before
    // the absence is checked. That check is inexact on purpose and covers the records' label as
    // well.
    await expect(top(page).getByText('释放记录')).toBeVisible()
    await expect(page.getByText('转赠')).toHaveCount(0)
  }
})

test('the releases of the zone that the member came from are a tap away', async ({ page }) => {
  await open(page, 'xiaofei/index?type=9', members.signed)
  await page.getByText('释放记录').click()
  await expect(top(page).getByRole('tab', { name: 'E购特区' })).toHaveAttribute('aria-selected', 'true')
})

/**
 * Sums are kept in whole cents and divided only for display, which spares the tests rounding
 * errors: 100_000 reads as 1000.00.
 */
const yuan = (cents: number) => (cents / 100).toFixed(2)

test('money withdrawn goes once, at the fee that was shown, and is missing from the balance', async ({ page }) => {
  const sent = listen(page, 'member.withdraw_to_bank')
  const release = await hold(page, 'member.withdraw_to_bank')
  await open(page, 'credit/credit', members.signed)
  const before = await balanceOf(page, 'credit2')
  await expect(page.getByText(yuan(before))).toBeVisible()
  await page.getByText('提现', { exact: true }).click()

  await enterAmount(page, '提现金额', '1000')
  await expect(page.getByText('￥994')).toBeVisible()
  await expect(page.getByText('手续费合计：6元')).toBeVisible()
  const button = page.getByRole('button', { name: '确认提现' })
  // Two quick taps must lead to one question and, as the count at the end shows, to one request.
  await doubleTap(button)
  // The dialog's text runs together without blanks. Of the 1000 the fee takes 6, and 994 arrive.
  await expect(page.getByRole('dialog')).toContainText('提现金额￥1000手续费￥6到账金额￥994')
  await confirmQuestion(page, '您确认提现吗？')
  // The reply is still held here, so a second request would have to show itself before the first
  // is answered.
  await flush(page)
  await release()
  await expect(page.getByText('提现申请提交成功')).toBeVisible()
  await expect(page.getByText('请输入提现数量')).toBeVisible()
  await expect(button).toBeEnabled()
  // The form has emptied itself, so this tap meets the objection to a missing amount and adds
  // nothing to the count.
  await button.click()
  await expect(page.getByText('请输入正确的数量金额')).toBeVisible()
  expect(sent).toHaveLength(1)

  // The typed 7 must give way to all that is left, which is the old balance less 1000.00.
  await enterAmount(page, '提现金额', '7')
  await page.getByRole('button', { name: '全部' }).click()
  await expect(page.getByLabel('提现金额')).toContainText(`￥${yuan(before - 100_000)}`)

  await page.goBack()
  await expect(top(page).getByRole('definition').first()).toHaveText(yuan(before - 100_000))
  await page.getByText('出金明细').click()
  await expect(top(page).locator('.entry').first()).toContainText('-1000.00')
})

test('after a withdrawal whose answer is lost, the figures come anew, the typed amount stays, and old figures say so', async ({
  page,
}) => {
  await open(page, 'credit/credit', members.signed)
  await page.getByText('提现', { exact: true }).click()
  await dropReply(page, 'member.withdraw_to_bank')
  // The reply gets lost but the withdrawal takes place, so the expected balance is already 10_000
  // cents, or 100.00, lower. It has to be read before the confirmation.
  const left = yuan((await balanceOf(page, 'credit2')) - 10_000)
  await enterAmount(page, '提现金额', '100')
  await page.getByRole('button', { name: '确认提现' }).click()
  await confirmQuestion(page, '您确认提现吗？')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await expect(page.getByText(`可提现：${left}元`)).toBeVisible()
  await expect(page.getByLabel('提现金额')).toHaveText('￥100')
  // The notice must be gone before the second try, or the same text expected below could be the
  // old one.
  await expect(page.getByText('请先核对是否已经成功')).toBeHidden()

  // Now the requests to the member routes fail as well, so the figures cannot be renewed and the
  // screen beneath has to admit that its own are old.
  await page.route('**/*r=member.*', (route) => route.abort())
  await page.getByRole('button', { name: '确认提现' }).click()
  await confirmQuestion(page, '可能已经成功，确认再次提现？')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await page.goBack()

  const again = page.getByRole('button', { name: '未能更新，点击重试' })
  await expect(again).toBeVisible()
  // Removes all routes of this page, the lost reply from above included, so that the retry gets
  // through.
  await page.unrouteAll()
  await again.click()
  await expect(top(page).getByRole('definition').first()).toHaveText(left)
  await expect(again).toBeHidden()
})

test('nobody is shown the account of whoever used the phone before', async ({ page }) => {
  await open(page, 'credit/credit', members.signed)
  await page.getByText('充值').click()
  await expect(page.getByText('收款户名：林晓禾')).toBeVisible()

  // The server has another member now, and is slow to say so.
  const release = await hold(page, 'account.get_userinfo')
  await open(page, 'credit/credit', members.blocked)
  await page.reload()
  await page.getByText('充值').click()
  // While the account is still unknown the tap must give this message, and not the details loaded
  // for the member before.
  await expect(page.getByText('只能从签约账户入金')).toBeVisible()
  await expect(page.getByText('收款户名：林晓禾')).toBeHidden()
  await release()
  await expect(page.getByText('只能从签约账户入金')).toBeHidden()
  await page.getByText('充值').click()
  await expect(page.getByText('收款户名：周明远')).toBeVisible()
})

test('a form that stands open knows when another member has logged in elsewhere on the phone', async ({
  page,
  context,
}) => {
  await open(page, 'fuel/gift', members.signed)
  await expect(page.getByText(yuan(await balanceOf(page, 'fuel')))).toBeVisible()
  // Pages of one context share cookies and storage, so this login also changes the member of the
  // first page. That page is not touched again, yet its figure must fall to 0.00.
  await open(await context.newPage(), 'tabbar/mine', members.verified)
  await expect(page.getByRole('definition').first()).toHaveText('0.00')
})

test('the wallets of a price range stay among themselves, whatever is typed meanwhile', async ({ page }) => {
  await open(page, 'wallet/index', members.signed)
  const [low, high] = [page.getByPlaceholder('最低价'), page.getByPlaceholder('最高价')]
  const search = page.getByRole('button', { name: '搜索' })
  await low.fill('10')
  await high.fill('5')
  await search.click()
  await expect(page.getByText('最低价高于最高价啦')).toBeVisible()
  // A leading zero is refused as a malformed number, although 05 would also be lower than 10.
  await high.fill('05')
  await search.click()
  await expect(page.getByText('最高价格式错误')).toBeVisible()

  await low.fill('8.80')
  await high.fill('')
  await search.click()
  await expect(page.getByRole('article')).toHaveCount(5)
  // The 9 is typed but not searched for. Scrolling must therefore go on with the open range from
  // 8.80, from 5 to 8 wallets; the tap on search then narrows it to 1.
  await high.fill('9')
  await page.getByRole('article').last().scrollIntoViewIfNeeded()
  await expect(page.getByRole('article')).toHaveCount(8)
  await search.click()
  await expect(page.getByRole('article')).toHaveCount(1)
})

test("a wallet's number can be copied, and each of its assets opens its own records", async ({ page, context }) => {
  // Reading the clipboard back in the page needs this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await open(page, 'wallet/index', members.signed)
  await page.getByRole('button', { name: '复制' }).nth(1).click()
  await expect(page.getByText('复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('QB88031')

  await page.getByText('QB88031').click()
  await top(page).getByRole('article').filter({ hasText: 'T仓单' }).click()
  // Set up before the tap, since the request may leave at once.
  const asked = page.waitForRequest('**/*member.wallet.get_record')
  await top(page).getByRole('tab', { name: '冻结', exact: true }).click()
  expect(new URLSearchParams((await asked).postData()!).get('credittype')).toBe('credit1')
  await expect(top(page).locator('.entry').first()).toContainText('待释放')
  await top(page).getByRole('tab', { name: 'E仓单' }).click()
  // Changing the asset also goes back to the first state, though the frozen one was chosen before.
  await expect(top(page).getByRole('tab', { name: '可用' })).toHaveAttribute('aria-selected', 'true')
  await expect(top(page).getByText('E购订单赠送E仓单').first()).toBeVisible()
})
