/*
 * Browser tests of the income screens of the zones, and of their rule, team and channel screens.
 * An income screen works with two answers: a summary with the totals and categories of a kind of
 * income, and then the pages of lines for one category. Most tests here delay, lose or change one
 * of the two and check that totals, categories and lines still belong together. `listen` collects
 * the fields of the requests sent from then on, so where it is called decides what gets counted.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  askMall,
  comeBack,
  drop,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

const lines = (page: Page) => top(page).locator('.entry')
/**
 * Only the start of the name is fixed, so a tab may carry further text behind its label.
 */
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name: new RegExp(`^${name}`) })
/**
 * Writes the fields in the order they were sent, such as `page=1 type=1`. Without a request it
 * gives an empty text, so the comparison fails with a readable difference instead of an exception.
 */
const asText = (fields?: object) =>
  Object.entries(fields ?? {})
    .map((field) => field.join('='))
    .join(' ')

// The third column is what follows `page=1` in the first request for lines. Order and spelling
// count: `f_shop` has `type` first, and `auction` has names of its own and no `type`.
for (const [screen, module, request, level, firstLine] of [
  ['eshop/income', 'e_shop', 'profit_type=10 start_time= end_time= type=1', '当前等级：金牌合伙人', '订单号：SC'],
  ['fshop/income', 'f_shop', 'type=1 profit_type=10 start_time= end_time=', '当前等级：高级店主', '订单号：SC'],
  ['huigou/income/index', 'hui_shop', 'profit_type=10 start_time= end_time= type=1', '当前等级 生活家', '分享奖励到账'],
  ['pingou/mine/income', 'groupbuy', 'profit_type=10 start_time= end_time= type=1', '当前等级：二星团长', '订单号：SC'],
  ['pinxuan/income/index', 'ryb', 'profit_type=30 start_time= end_time= type=3', '当前等级 品宣达人', '出售收益到账'],
  ['egtequ/income/index', 'e_special', 'profit_type=30 start_time= end_time= type=3', '特区合伙人', '直推佣金到账'],
  ['bid/income', 'auction', 'profitType=10 dateStart= dateEnd=', '交易商/区域代理', '上午场摘挂成交'],
  ['collect/income', 'gather', 'profit_type=10 start_time= end_time= type=1', 'T仓单收益', '订单号：SC'],
] as const)
  test(`the income shows its totals and the lines of the first category: ${screen}`, async ({ page }) => {
    const asked = listen(page, `${module}.user_profit_list`)
    await open(page, screen, members.signed)
    await expect(lines(page).first()).toContainText(firstLine)
    await expect(page.locator('.summary')).toContainText(level)
    // The match is exact, so a total of 10.00 doesn't count as 0.00. The level awaited above shows
    // that the summary has arrived; before that, finding no zeros would mean nothing.
    await expect(page.locator('.summary').getByText('0.00', { exact: true })).toHaveCount(0)
    expect(asText(asked[0])).toBe(`page=1 ${request}`)
  })

test('totals, categories and lines belong to the kind tapped last, however slow the others are', async ({ page }) => {
  // Two answers come too late on purpose: the lines of the first kind arrive once the second is
  // chosen, and the summary of the second once the third is chosen. Neither may reach the screen.
  const releaseLines = await hold(page, 'f_shop.user_profit_list', ({ type }) => type === '1')
  const releaseSummary = await hold(page, 'f_shop.user_profit_detail', ({ type }) => type === '2')
  await open(page, 'fshop/income', members.signed)
  await expect(tab(page, '分享佣金')).toBeVisible()
  await tab(page, 'A仓单').click()
  await releaseLines()
  await expect(lines(page)).toHaveCount(0)

  await tab(page, 'F积分').click()
  await expect(lines(page).first()).toContainText('消费赠送')
  await releaseSummary()
  await expect(tab(page, '消费赠送')).toHaveAttribute('aria-selected', 'true')
  await expect(lines(page).filter({ hasNotText: '消费赠送' })).toHaveCount(0)
})

// The last column lists the `profit_type` of the requests expected for a kind without categories:
// a fixed `10`, an empty one, or no request at all.
for (const [screen, module, kind, sent] of [
  ['eshop/income', 'e_shop', '购物积分', ['10']],
  ['egtequ/income/index', 'e_special', '消费券', ['']],
  ['collect/income', 'gather', '购物积分收益', ['10']],
  ['fshop/income', 'f_shop', 'A仓单', []],
] as const)
  test(`a kind without categories asks for ${JSON.stringify(sent)}: ${screen}`, async ({ page }) => {
    await open(page, screen, members.signed)
    await expect(lines(page).first()).toBeVisible()
    // Changed only after the first kind has loaded, so the screen has categories that must
    // disappear with the next tap.
    await amend(page, `${module}.user_profit_detail`, (result) => (result.profit_type = false))
    const asked = listen(page, `${module}.user_profit_list`)
    await tab(page, kind).click()
    await expect(page.locator('.van-tabs')).toHaveCount(0)
    await flush(page)
    // Only first pages count, because the list may go on to further pages by itself. Inside the
    // filter, `page` is the field of the request and not the browser page.
    expect(asked.filter(({ page }) => page === '1').map(({ profit_type }) => profit_type)).toEqual(sent)
  })

test('a kind whose summary was lost shows no lines of another, and can be asked for again', async ({ page }) => {
  await open(page, 'eshop/income', members.signed)
  await expect(lines(page).first()).toContainText('直推奖励')
  // Loses a single answer, so the reload further down succeeds without lifting anything.
  await drop(page, 'e_shop.user_profit_detail', 1)
  await tab(page, 'E仓单').click()
  await expect(page.getByText('网络不给力')).toBeVisible()
  await expect(page.getByText('直推奖励')).toHaveCount(0)
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(lines(page).first()).toContainText('增值奖励')
})

test('a look into another application keeps the chosen category, without a network too', async ({ page }) => {
  await open(page, 'eshop/income', members.signed)
  const second = top(page).locator('.van-tab').nth(1)
  await second.click()
  // Listening starts after the first load, so the counts are those of the returns: one for the
  // first return, a second that gets lost, and a third for the tap on the notice.
  const asked = listen(page, 'e_shop.user_profit_detail')
  await comeBack(page)
  await expect.poll(() => asked.length).toBe(1)
  await flush(page)
  await expect(second).toHaveAttribute('aria-selected', 'true')

  await drop(page, 'e_shop.user_profit_detail', 1)
  await comeBack(page)
  await top(page).getByText('未能更新').click()
  await expect.poll(() => asked.length).toBe(3)
  await flush(page)
  await expect(second).toHaveAttribute('aria-selected', 'true')
})

test("a day's reward in the group-buy zone shows its day and no order", async ({ page }) => {
  await open(page, 'pingou/mine/income', members.signed)
  await tab(page, '每日奖励').click()
  // The plus sign of the amount follows the day directly, which leaves no room for an order number
  // between them.
  await expect(lines(page).first()).toContainText(/^奖励日期：\d{4}-\d\d-\d\d\+/)
})

const reason = '专区维护中'
// `panel` tells whether the reason appears in a dialog. Otherwise the empty list shows `empty`,
// which is the reason itself or, for the rules of Pinxuan, a text of the screen's own.
for (const [screen, route, panel, empty] of [
  ['eshop/income', 'e_shop.user_profit_detail', true, ''],
  ['fshop/income', 'f_shop.user_profit_detail', false, reason],
  ['fshop/rule', 'f_shop.get_ruler', true, ''],
  ['pinxuan/rule', 'ryb.get_ruler', false, '暂无规则'],
  ['eshop/team', 'e_shop.team_list', false, reason],
] as const)
  test(`a refusal ${panel ? 'closes' : 'only empties'} the screen: ${screen}`, async ({ page }) => {
    await refuse(page, route, reason)
    await open(page, screen, members.signed)
    // Awaited first, since a count of no dialogs would also hold before the refusal has arrived.
    if (!panel) await expect(page.locator('.van-empty')).toHaveText(empty)
    await expect(page.getByRole('dialog').filter({ hasText: reason })).toHaveCount(panel ? 1 : 0)
  })

test('a channel list pages to its end, and a row of the Pinxuan zone opens that member', async ({ page }) => {
  await open(page, 'pinxuan/team/index', members.signed)
  const { list } = await askMall(page, 'ryb.team_list', { page: 2 })
  const { nickname, order_num } = list.at(-1)
  // Counted from zero, this is the 21st row; scrolling to it makes the list fetch its second page,
  // whose last member is looked for next.
  await page.getByRole('row').nth(20).scrollIntoViewIfNeeded()
  await page.getByRole('row', { name: nickname }).click()
  await expect(top(page).locator('.van-cell').last()).toHaveText(`单数${order_num}`)
  await top(page).getByRole('button', { name: '安置' }).click()
  await expect(page).toHaveURL(new RegExp(`team/set\\?detail=${encodeURIComponent(nickname)}$`))
})

test('the F-mall channel reads the number of orders in either spelling', async ({ page }) => {
  // 甲 has both spellings, and its `order_num` of 0 must win over the 9: zero is a value, not a
  // gap. 乙 has only `order_mum` and shows 7, and 丙 has neither and shows 0. In the joined text of
  // a row, the number of orders is the second figure, as in 乙, 0, 7, 0.00.
  const list = [{ nickname: '甲', order_num: 0, order_mum: 9 }, { nickname: '乙', order_mum: 7 }, { nickname: '丙' }]
  await answer(page, 'f_shop.team_list', { total: 3, list, direct_num: 2 })
  await open(page, 'fshop/qudao/index', members.signed)
  await expect(page.getByRole('row').filter({ hasText: '0.00' })).toHaveText(['甲000.00', '乙070.00', '丙000.00'])
  await expect(page.locator('dd')).toHaveText(['2', '0', '0.00'])
})
