/*
 * Sends gifts of points from one member to another and checks that each is booked once and at the
 * costs shown. fillGift completes the form, confirmGift submits it and answers the question, and
 * press then types the password on the pad. Routes placed over the mall delay or lose its answers
 * to bring about the races.
 */
import type { Page } from '@playwright/test'
import { expect, members, open, test, top } from './mall'

const friend = '13800000004'

async function press(page: Page, keys: string) {
  // Without exact, a key such as 1 would match any button whose name contains that digit. The taps
  // are awaited one by one to keep their order.
  for (const key of keys) await top(page).getByRole('button', { name: key, exact: true }).tap()
}

/** Types an amount on the pad. */
async function enter(page: Page, field: string, keys: string) {
  await page.getByLabel(field, { exact: true }).click()
  await press(page, keys)
  await top(page).getByRole('button', { name: '确认', exact: true }).click()
}

async function fillGift(page: Page, amount: string) {
  await open(page, 'xiaofei/gift/apply', members.signed)
  await page.getByText('请选择我的转增钱包').click()
  await page.getByRole('radio').first().click()
  await page.getByLabel('转赠用户', { exact: true }).fill(friend)
  await page.getByLabel('转赠用户钱包').fill('QB88040')
  await enter(page, '转赠数量', amount)
}

const confirmGift = async (page: Page) => {
  await page.getByRole('button', { name: '确认转赠' }).click()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认', exact: true }).click()
}

test('a gift goes out once, and both sides find it in their records', async ({ page }) => {
  let gifts = 0
  await page.route('**/*r=member.bestow', async (route) => {
    gifts++
    // The delay leaves time for the surplus seventh key of 1234566 to fall while the gift is still
    // on its way.
    await page.waitForTimeout(300)
    await route.continue()
  })
  await fillGift(page, '10')
  await confirmGift(page)
  await press(page, '654321')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  await press(page, '1234566')
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  // One request for the wrong password and one for the right one; the seventh key must not add a
  // third.
  expect(gifts).toBe(2)

  await open(page, 'xiaofei/records/index')
  await expect(page.locator('.entry', { hasText: `转赠给${friend}` })).toHaveCount(1)
  await expect(page.locator('.entry').first()).toContainText('-10.50')
  for (const [mobile, tab, line] of [
    [members.signed, '转赠方', '转赠数量：10.00'],
    [friend, '接收方', '接收数量：10.00'],
  ] as const) {
    // Addresses that differ just after the # don't reload the document. The blank page between
    // makes the application start anew for the other member.
    await page.goto('about:blank')
    await open(page, 'xiaofei/gift/records', mobile)
    await page.getByRole('tab', { name: tab }).click()
    await expect(page.locator('.record').first()).toContainText(line)
  }
})

test('whoever changes an amount and confirms at once is asked about the costs of the new one', async ({ page }) => {
  await page.route('**/*r=member.bestow_detail', async (route) => {
    const num = new URLSearchParams(route.request().postData()!).get('bestow_num')
    // The costs for 10 take 1500 ms and those for the new amount 700 ms, so the older answer
    // arrives last.
    await new Promise((done) => setTimeout(done, num === '10' ? 1500 : 700))
    await route.continue()
  })
  await fillGift(page, '10')
  // The key is added to what the field holds: 10 becomes 100, which costs 105.00.
  await enter(page, '转赠数量', '0')
  await page.getByRole('button', { name: '确认转赠' }).click()
  const question = top(page).getByRole('dialog')
  await expect(question).toContainText('实际扣除数量105.00')
  // At least 700 ms have passed when the question shows its costs, so another 1000 ms reach beyond
  // the 1500 ms of the older answer.
  await page.waitForTimeout(1000)
  await expect(question).toContainText('实际扣除数量105.00')
})

test('a gift whose answer is lost is not tried again before the figures have come anew', async ({ page }) => {
  await fillGift(page, '10')
  await confirmGift(page)
  await page.route('**/*r=member.*', async (route) => {
    // The gift reaches the mall and is booked, but its answer is thrown away. The other member
    // requests fail without reaching the mall, so the page can't learn the new balance.
    if (route.request().url().endsWith('bestow')) await route.fetch()
    await route.abort()
  })
  await press(page, '123456')
  await expect(page.getByText('请先核对')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toBeHidden()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  await expect(page.getByRole('definition').filter({ hasText: '181.00' })).toBeVisible()

  await page.unrouteAll()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('您确认转赠消费积分吗？')).toBeVisible()
  // 181.00 less the 10.50 of one gift is 170.50: the new figure shows that the lost gift was
  // booked once, and the question comes with it.
  await expect(page.getByRole('definition').filter({ hasText: '170.50' })).toBeVisible()
})
