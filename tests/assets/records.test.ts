/*
 * Checks in a browser what the record lists and their amounts show, and which requests they send.
 * A test usually prepares the replies of a route first (refused, dropped, held back or replaced),
 * then opens a screen and waits for the text that must follow. That order matters, because a
 * screen asks for its data as it opens. Locators are lazy, so entries(page) looks the rows up
 * again at each use and stays right after a reload or a change of tab. The long table at the end
 * pins the exact first list request of each screen in it.
 */
import type { Page } from '@playwright/test'
import { amend, answer, drop, expect, hold, listen, members, open, refuse, test, top } from '../support'

const entries = (page: Page) => top(page).locator('.entry')

/**
 * Leaves the month open: days 3 and 20 exist in any month, so callers can rely on the day digits
 * alone.
 */
async function chooseDays(page: Page) {
  await top(page).getByRole('button', { name: '筛选' }).click()
  const calendar = top(page).locator('.van-calendar')
  await calendar.locator('.van-calendar__header-action').nth(1).click()
  // Without exact, '3' would also match 13, 23 and 30.
  for (const day of ['3', '20']) await calendar.getByText(day, { exact: true }).first().click()
  await calendar.getByRole('button', { name: '确认' }).click()
}

test('a ledger read to its end shows every entry once, also when a page was refused on the way', async ({ page }) => {
  await open(page, 'fuel/records/fuel', members.signed)
  await expect(entries(page)).toHaveCount(20)
  // Set after the first 20 rows are there, so the refusal meets a later page and not the opening
  // one.
  await refuse(page, 'auction.log.get_credit_log', '', 1)

  // count() does not wait by itself, so toPass repeats the whole block until 90 rows are there.
  // Going to the first row and back to the last makes a new scroll each time, which is what gets
  // the next page asked for, also after the refused one.
  await expect(async () => {
    await entries(page).first().scrollIntoViewIfNeeded()
    await entries(page).last().scrollIntoViewIfNeeded()
    expect(await entries(page).count()).toBe(90)
  }).toPass()
  // A count of 90 could hide one row shown twice and another left out. The times differ from row
  // to row, so such a list would give fewer than 90 distinct texts.
  expect(new Set(await entries(page).locator('time').allTextContents()).size).toBe(90)
})

test('a direction and a range of days go out together, and the last tab tapped is the one shown', async ({ page }) => {
  const asked = listen(page, 'auction.log.get_credit_log')
  await open(page, 'tcangdan/records/index', members.signed)
  await chooseDays(page)
  await page.getByRole('tab', { name: '消耗' }).click()
  // Retries until the rows with a plus are gone; by then the request of the tab has been recorded,
  // and asked.at(-1) below can be read without waiting.
  await expect(entries(page).filter({ hasText: '+' })).toHaveCount(0)
  const { start_time: start, end_time: end, type } = asked.at(-1)!
  expect(start).toMatch(/^\d{4}-\d\d-03$/)
  expect(end).toMatch(/^\d{4}-\d\d-20$/)
  expect(type).toBe('-1')
  await expect(page.getByText(`${start} 至 ${end}`)).toBeVisible()

  // Holds back just the replies for type '1', so the request for '-1' that follows is answered
  // first.
  const release = await hold(page, 'auction.log.get_credit_log', ({ type }) => type === '1')
  await page.getByRole('tab', { name: '获得' }).click()
  await expect(entries(page).first()).toContainText('-') // the old rows stay until the reply
  await page.getByRole('tab', { name: '消耗' }).click()
  await expect(entries(page).first()).toBeVisible()
  // The reply for '1' now arrives after the newer choice of '-1'. Its plus rows must not replace
  // the minus rows on screen.
  await release()
  await expect(entries(page).first()).toContainText('-')
  await expect(entries(page).filter({ hasText: '+' })).toHaveCount(0)
})

test('a release order opens its payments', async ({ page }) => {
  await open(page, 'xiaofei/records/release?type=9', members.signed)
  await expect(page.getByRole('tab', { name: 'E购特区' })).toHaveAttribute('aria-selected', 'true')
  await page.getByText('释放单号：').first().click()
  await expect(top(page).getByRole('heading', { name: '消费积分释放明细' })).toBeVisible()
  await expect(top(page).getByText(/释放单号：SF\d+/)).toBeVisible()
  await expect(entries(page).first()).toBeVisible()
})

test('a total of nothing reads 0.00, however the server writes it', async ({ page }) => {
  // Three ways of saying nothing: the text '0', false in place of an amount, and false in place of
  // the list. Both amounts must read 0.00 and the list must count as empty.
  await answer(page, 'auction.release.release_log_list', { amount_has: '0', amount_left: false, list: false })
  await open(page, 'fuel/records/release', members.signed)
  await expect(page.getByText('暂无释放记录')).toBeVisible()
  await expect(page.locator('dd')).toHaveText(['0.00', '0.00'])
})

// Pairs a screen with the route its amounts come from. As const keeps the routes as literal types
// instead of widening them to string.
for (const [screen, route] of [
  ['wallet/green/index', 'auction.log.get_credit_log'],
  ['fuel/records/release', 'auction.release.release_log_list'],
  ['bid/reward/reward', 'auction.reward.get_reward'],
  ['collect/index', 'gather.get_session_list'],
  ['fshop/index', 'f_shop.get_userinfo'],
  ['fshop/income', 'f_shop.user_profit_detail'],
  ['fshop/qudao/index', 'f_shop.team_list'],
  ['bid/bid', 'auction.get_session_list'],
  ['collect/trade/sale', 'gather.fuel.fuel_deal_create_check'],
  ['tabbar/mine', 'member.get_userinfo'],
] as const)
  test(`amounts that have not come, or failed to load, don't read 0.00 on ${screen}`, async ({ page }) => {
    await refuse(page, route)
    // The hold comes on top of the refusal, so one test sees both states: no reply yet, and after
    // answer() a refused one. Within this test the name answer hides the imported helper.
    const answer = await hold(page, route)
    const expectDashes = async () => {
      await expect(top(page).getByText('--', { exact: true }).first()).toBeVisible()
      await expect(top(page).getByText('0.00')).toHaveCount(0)
    }
    await open(page, screen, members.signed)
    await expectDashes()
    await answer()
    await expectDashes()
  })

// Opened without a member. For a visitor zero is the known amount, while dashes stand for one that
// is not known.
for (const screen of ['fshop/index', 'bid/bid', 'collect/index'])
  test(`a visitor reads 0.00 on ${screen}`, async ({ page }) => {
    await open(page, screen)
    await expect(top(page).getByText('0.00').first()).toBeVisible()
    await expect(top(page).getByText('--')).toHaveCount(0)
  })

for (const [screen, route, retry] of [
  ['acdan/index', 'a_credit.a_credit_info', '未能更新，点击重试'],
  ['eshop/donku/hxq', 'e_shop.e_credit_detail', '重新加载'],
] as const)
  test(`without a first reply, ${screen} shows "--" and a way to load again`, async ({ page }) => {
    // The first request is both held and lost, so the screen can be seen waiting before it fails.
    // The next request gets through, which is why a single tap on the button is enough to clear
    // the dashes.
    await drop(page, route, 1)
    const lose = await hold(page, route)
    await open(page, screen, members.signed)
    await expect(top(page).getByText('--').first()).toBeVisible()
    // While the request is still on its way there is nothing to try again, so the button must not
    // be there yet.
    await expect(top(page).getByRole('button', { name: retry })).toHaveCount(0)
    await lose()
    await top(page).getByRole('button', { name: retry }).click()
    await expect(top(page).getByText('--')).toHaveCount(0)
  })

test('a calendar opened again on the next day offers that day', async ({ page }) => {
  // Installed before the page opens, so the app reads this time from the start. Months count from
  // 0, so 4 is May: noon on 12 May 2026. Noon leaves hours to midnight, and the running time of
  // the test cannot change the day.
  await page.clock.install({ time: new Date(2026, 4, 12, 12) })
  await open(page, 'xiaofei/records/index', members.signed)
  const lastDay = top(page).locator('.van-calendar__day:not(.van-calendar__day--disabled)').last()
  for (const day of ['12', '13']) {
    await top(page).getByRole('button', { name: '筛选' }).click()
    await expect(lastDay).toHaveText(day)
    // A button that is pressed and disabled at once would be a choice the calendar no longer
    // allows.
    await expect(top(page).getByRole('button', { disabled: true, pressed: true })).toHaveCount(0)
    await page.keyboard.press('Escape')
    await expect(lastDay).toBeHidden()
    // 24 * 3,600,000 ms is one day: from noon on the 12th to noon on the 13th, the last day the
    // second round expects. The page is not reloaded, so the calendar has to work out its range
    // again on opening.
    await page.clock.fastForward(24 * 3_600_000)
  }
})

test('a calendar forgets a first day that was chosen before it was closed', async ({ page }) => {
  await open(page, 'xiaofei/records/index', members.signed)
  const days = top(page).locator('.van-calendar__day')
  const start = top(page).locator('.van-calendar__day--start')
  const openCalendar = () => top(page).getByRole('button', { name: '筛选' }).click()
  await openCalendar()
  await days.getByText('1', { exact: true }).click()
  await expect(start).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(start).toBeHidden()
  await openCalendar()
  // Waits for the open calendar first. Otherwise the count of 0 below would already pass while no
  // days were drawn.
  await expect(days.first()).toBeVisible()
  await expect(start).toHaveCount(0)
})

test("a tap anywhere on the date row of a wallet's records opens the calendar", async ({ page }) => {
  await open(page, 'wallet/records?id=30', members.signed)
  await page.getByRole('heading', { name: '选择日期' }).click()
  await expect(page.locator('.van-calendar')).toBeVisible()
})

test('a ledger shows its own amount column when a row has several', async ({ page }) => {
  // The three amounts and the two times all differ, so the text of a row tells which field was
  // used. The same row reads price and date on the exchange screen, but amount and createtime on
  // the income screen.
  const list = [{ remark: '兑换', date: '昨天', createtime: '前天', num: '1.00', amount: '2.00', price: '3.00' }]
  for (const route of ['member.fuel.credit1_to_fuel_log', 'member.log.get_qs_chu_list'])
    await answer(page, route, { total: 1, list })
  await open(page, 'fuel/records/exchange', members.signed)
  await expect(entries(page)).toHaveText('兑换+3.00昨天收入')
  await open(page, 'credit/records/income')
  await expect(entries(page)).toHaveText('兑换+2.00前天收入')
})

test('a member record without the blacklist flag offers the gift records but no gift', async ({ page }) => {
  // With the flag deleted, not merely false, the screen must not offer the gift. Exact is needed
  // below because '转赠' is also part of '转赠记录'.
  await amend(page, 'member.get_userinfo', ({ member }) => delete member.is_transfer_black)
  await open(page, 'fuel/fuel', members.signed)
  await expect(page.getByText('转赠记录')).toBeVisible()
  await expect(page.getByText('转赠', { exact: true })).toHaveCount(0)
})

for (const screen of ['tcangdan/gift/records', 'fuel/records/gift', 'acdan/gift/records'])
  test(`a gift tells the giver what it cost, and the receiver what came: ${screen}`, async ({ page }) => {
    const newest = top(page).locator('.record').first()
    await open(page, screen, members.signed)
    await expect(newest).toContainText('138****0003')
    await expect(newest).toContainText('转赠数量：')
    await expect(newest).not.toContainText('接收数量：')

    await open(page, screen, members.blocked)
    // The second open asks for the same screen as another member; the reload makes the page start
    // afresh as that member.
    await page.reload()
    await page.getByRole('tab', { name: '接收方' }).click()
    await expect(newest).toContainText('接收数量：')
    await expect(newest).not.toContainText(/转赠数量|手续费/)
  })

test('a covered amount stays covered when the list loads again', async ({ page }) => {
  await open(page, 'credit/records/income', members.signed)
  const total = page.locator('dd')
  // Waits for a real amount before covering it, as dashes would not match the pattern.
  await expect(total).toHaveText(/^\d+\.\d\d$/)
  await page.getByRole('button', { name: '累计入金' }).click()
  await expect(total).toHaveText('******')
  await chooseDays(page)
  // The range on screen shows that the new days have been taken up, so the next check is about the
  // list after its change.
  await expect(page.getByText(' 至 ')).toBeVisible()
  await expect(total).toHaveText('******')
})

test('the balance ledger signs each movement by its kind', async ({ page }) => {
  // Type, amount and the text expected. Types come as numbers or as strings, and both must work. A
  // negative amount keeps its own sign: type 0 with '-3.00' gives '-3.00交易', without a ±. Type 16
  // has a label but no sign, and 19 has neither, so its amount stands alone.
  const movements = [
    [4, '100.00', '+100.00入金'],
    ['6', '100.00', '-100.00出金成功'],
    ['', '12.00', '±12.00交易'],
    [0, '-3.00', '-3.00交易'],
    [16, '5.00', '5.00修正金额'],
    [19, '5.00', '5.00'],
  ]
  // Remark and dates are empty, so a row consists of sign, amount and label alone and can be
  // compared whole.
  const list = movements.map(([type, money]) => ({ type, money, remark: '', dates: '' }))
  await answer(page, 'member.log.get_qs_credit_list', { total: 6, list })
  await open(page, 'credit/records/index', members.signed)
  await expect(entries(page)).toHaveText(movements.map(([, , text]) => String(text)))
})

test('records with parts missing are shown all the same, and what another member has written as text', async ({
  page,
}) => {
  // If this were drawn as markup, the tags would vanish from the text of the row and the checks
  // below would fail.
  const remark = '<a href="https://stranger.example">系统补偿 待领取</a>'
  // The null is skipped, and the record that lacks nearly all its fields is still drawn, hence one
  // row.
  await answer(page, 'member.bestow_log', { total: '1', list: [null, { is_dec_user: 1, remark }] })
  await open(page, 'xiaofei/gift/records', members.signed)
  await expect(page.locator('.record')).toHaveCount(1)
  await expect(page.locator('.record')).toContainText(`转赠备注：${remark}`)
  await answer(page, 'auction.log.get_credit_log', { total: 1, list: [{ remark }] })
  await open(page, 'xiaofei/records/index')
  await expect(entries(page)).toContainText(remark)

  // A reply with neither total nor list has to read as an empty list.
  await answer(page, 'a_credit.buy_log', {})
  await open(page, 'acdan/buy/records')
  await expect(page.getByText('暂无购买明细')).toBeVisible()
})

test('every list asks its route in the words that the server knows', async ({ page }) => {
  // Maps a screen to its route and request body. Empty parameters, their order and their spelling
  // all count: the date fields are start_time, starttime or startdate depending on the route.
  const first: Record<string, string> = {
    'wallet/green/index': 'auction.log.get_credit_log page=1 credit_type=green_credit type= start_time= end_time=',
    'xiaofei/records/index': 'auction.log.get_credit_log page=1 credit_type=expense_credit type= start_time= end_time=',
    'fuel/records/fuel': 'auction.log.get_credit_log page=1 credit_type=fuel type= start_time= end_time=',
    'contribute/records': 'auction.log.get_credit_log page=1 credit_type=contribution type= start_time= end_time=',
    'empty/empty': 'a_credit.a_credits_log page=1 type=tihuoquan status= start_time= end_time=',
    'acdan/records': 'a_credit.a_credits_log page=1 type=a_credit status=0 start_time= end_time=',
    'acdan/mine/quanyi': 'a_credit.a_credits_log page=1 type=equity_credit status=0 start_time= end_time=',
    'fuel/records/out': 'member.log.get_list page=1 type=credit1',
    'fuel/records/exchange': 'member.fuel.credit1_to_fuel_log page=1 type=fuel start_time= end_time=',
    'fuel/records/thaw': 'gather.fuel.fuel_free_log_list page=1 start_time= end_time=',
    'fuel/records/release': 'auction.release.release_log_list page=1 credit_type=fuel status= start_time= end_time=',
    'contribute/release':
      'auction.release.release_log_list page=1 credit_type=contribution status= start_time= end_time=',
    'xiaofei/records/release':
      'auction.release.release_log_list page=1 credit_type=expense_credit status= start_time= end_time= from_type=2',
    'fuel/records/detail?id=7': 'auction.release.release_detail_list page=1 release_log_id=7 start_time= end_time=',
    'xiaofei/gift/records': 'member.bestow_log page=1 user_type=0 start_time= end_time= bestow_type=expense_credit',
    'tcangdan/gift/records': 'member.bestow_log page=1 user_type=0 start_time= end_time= bestow_type=credit1',
    'fuel/records/gift': 'auction.fuel.fuel_transfer_list page=1 transfer_type= start_time= end_time=',
    'acdan/gift/records': 'a_credit.transfer_log page=1 transfer_type=0 start_time= end_time=',
    'xiaofei/exchange/records': 'e_shop.expense_to_e_list page=1 start_time= end_time=',
    'tcangdan/exchange/records': 'member.e_credit_to_credit1_list page=1 starttime= endtime=',
    'tcangdan/fuel/records': 'auction.fuel.to_fuel_list page=1 type=e_credit starttime= endtime=',
    'tcangdan/fuel/records?cur=1': 'auction.fuel.to_fuel_list page=1 type=credit1 starttime= endtime=',
    'acdan/buy/records': 'a_credit.buy_log page=1 start_time= end_time=',
    'acdan/shandui/records': 'a_credit.change_log page=1 start_time= end_time=',
    'credit/records/index': 'member.log.get_qs_credit_list page=1 startdate= enddate=',
    'credit/records/income': 'member.log.get_qs_chu_list page=1 tradetype=1 startdate= enddate=',
    'credit/records/out': 'member.log.get_qs_chu_list page=1 tradetype=2 startdate= enddate=',
    'tcangdan/records/index': 'auction.log.get_credit_log page=1 credit_type=credit1 type= start_time= end_time=',
    'tcangdan/records/huazhuan': 'member.send_hxq_stock_log page=1 type= start_time= end_time=',
  }
  // Signs in once; the screens in the loop are opened without naming a member again.
  await open(page, 'fuel/records/out', members.signed)
  const asked: Record<string, string> = {}
  for (const screen in first) {
    // Leaves the app between screens, so each one loads anew and a late request of the last screen
    // is not taken for the next.
    await page.goto('about:blank')
    // Waits from before the opening, or a quick request would be missed. Account and member info
    // requests are passed over, so the first POST left is that of the list.
    const request = page.waitForRequest((one) => !/account|member\.info/.test(one.url()) && one.method() === 'POST')
    await open(page, screen)
    const { url, postData } = await request.then((one) => ({ url: one.url(), postData: one.postData()! }))
    // A url ending in r=member.log.get_list with the body page=1&type=credit1 becomes
    // 'member.log.get_list page=1 type=credit1'.
    asked[screen] = `${url.split('r=').at(-1)} ${postData.replaceAll('&', ' ')}`
  }
  // Compared in one go, so a failure lists the differing screens together.
  expect(asked).toEqual(first)
})
