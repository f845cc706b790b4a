/*
 * Browser tests of the screens where a member sends receipts out to a bound account or picks goods
 * up for them. A test opens a screen as one of the sample members, taps through it and checks the
 * texts shown. To reach states that pass quickly, answers to a named route are altered, held back,
 * dropped or refused, and this is arranged before the step that sends the request. Where receipts
 * are spent, the balance is read before and after, so the test checks the difference and not a
 * fixed starting amount.
 */
import type { Page } from '@playwright/test'
import {
  balanceOf,
  doubleTap,
  drop,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  refuse,
  amend,
  test,
  top,
} from '../support'

const button = (page: Page, name: string) => top(page).getByRole('button', { name })
/** The one sample member who has bound an account on the platform. */
const bound = members.blocked

async function chooseWallet(page: Page) {
  await top(page).getByText('钱包价位').click()
  await top(page).getByRole('radio').first().click()
}

test('a member binds an account, sends receipts out and finds them among the transfers', async ({ page }) => {
  await open(page, 'tcangdan/index', members.signed)
  const before = await balanceOf(page, 'credit1')
  await button(page, '兑出').click()
  await button(page, '前往绑定').click()
  const platform = page.frameLocator('iframe')
  await platform.getByPlaceholder('岑衡所账号').fill('CH778899')
  await platform.getByRole('button', { name: '确认绑定' }).click()
  await expect(page.getByText('已绑定：CH778899')).toBeVisible()
  await expect(page.getByText('兑换LHT')).toBeVisible()

  await chooseWallet(page)
  await enterAmount(page, '兑出数量', '2')
  await expect(page.getByText('手续费：0.10元')).toBeVisible()
  // Holding the answer shows the moment between two amounts. The entry adds to what is there, so 2
  // becomes 2.5, and the fee of 0.10 that belonged to 2 has to give way to dashes until the new
  // one arrives. The last settlement doesn't depend on the amount and stays.
  const release = await hold(page, 'e_shop.e_credit_detail')
  await enterAmount(page, '兑出数量', '.5')
  await expect(page.getByText('手续费：--元')).toBeVisible()
  await expect(top(page).getByText('0.20', { exact: true })).toBeVisible() // the last settlement
  await release()
  await expect(page.getByText('手续费：0.13元')).toBeVisible()
  await button(page, '申请兑出').click()
  await enterTradePassword(page)
  await expect(page.getByText('申请兑出成功')).toBeVisible()
  await top(page).getByText('划转明细').click()
  await expect(page.locator('.entry').first()).toContainText('-2.50')
  // The balance counts in hundredths: 2.50 sent out lowers it by 250. The fee of 0.13 isn't part
  // of this difference.
  expect(before - (await balanceOf(page, 'credit1'))).toBe(250)
})

test('a send-out is checked for wallet, amount, holding and quota, in this order', async ({ page }) => {
  // A quota of 0.50 lets an amount of 1 fail on the quota alone. The last amount exceeds both
  // quota and holding, and its error names the holding, which proves that the holding is checked
  // first.
  await amend(page, 'member.get_hxq_id', (result) => (result.out_num = '0.50'))
  await open(page, 'tcangdan/hxq', bound)
  for (const [step, error] of [
    [() => {}, '请选择钱包价位'],
    [() => chooseWallet(page), '请输入正确的兑出数量'],
    [() => enterAmount(page, '兑出数量', '1'), '您不可以超出您的可兑出额度哦'],
    [() => enterAmount(page, '兑出数量', '9999'), '您的钱包可用数量不足'],
  ] as const) {
    // The steps build on each other: the wallet chosen in the second one is still chosen when the
    // amounts are tried.
    await step()
    await button(page, '申请兑出').click()
    await expect(page.getByText(error)).toBeVisible()
  }
})

test('what a member has to settle already is known also where the costs of a send-out got lost', async ({ page }) => {
  const route = 'e_shop.e_credit_detail'
  await amend(page, route, ({ detail }) => (detail.rest_num = '7.00'), 1)
  await open(page, 'tcangdan/hxq', bound)
  await expect(page.getByText('已绑定：')).toBeVisible()
  // Dropped only now, after the screen has received its first answer with 7.00. What gets lost is
  // the answer for the amount of 5: its costs show dashes, while the 7.00 from before must still
  // stand in the details.
  await drop(page, route)
  await enterAmount(page, '兑出数量', '5')
  await expect(top(page).getByText('--', { exact: true })).toBeVisible()
  await button(page, '查看详情').click()
  await expect(page.getByText('当前交收T仓单：7.00')).toBeVisible()
})

// A refused answer doesn't tell whether an account is bound, so the screen may offer a reload but
// not the request to bind. Both routes are tried, since either can fail alone.
for (const route of ['e_shop.e_credit_detail', 'member.get_hxq_id'])
  test(`a bound member is not asked to bind when ${route} is refused`, async ({ page }) => {
    await refuse(page, route, '系统繁忙')
    await page.route('**/coin.txt', (request) => request.fulfill({ body: 'no JSON' }))
    await open(page, 'tcangdan/hxq', bound)
    await enterAmount(page, '兑出数量', '1') // its costs are asked for after each reload
    await button(page, '重新加载').click()
    await expect(page.getByText('系统繁忙')).toBeVisible()
    await expect(page.getByText('您还没有绑定账户')).toHaveCount(0)
    // Lifts the refusal and the unreadable coin file together, so that the next reload gets real
    // answers.
    await page.unrouteAll()
    await button(page, '重新加载').click()
    await expect(page.getByText('已绑定：')).toBeVisible()
    await expect(page.getByText('兑换', { exact: true })).toBeVisible()
  })

test('the goods card of the pick-up opens a page that shows its one picture', async ({ page }) => {
  await open(page, 'tcangdan/tihuo/apply', members.signed)
  await button(page, '普洱').click()
  await expect(top(page).getByText('快递：到付')).toBeVisible()
  await expect(top(page).locator('.pictures img').first()).toBeVisible()
})

test('three pieces picked up with a double tap are one order, and the filled password posts no second', async ({
  page,
}) => {
  const orders = listen(page, 'e_shop.take_ml.credit1_take')
  await open(page, 'tcangdan/tihuo/apply', members.signed)
  const before = await balanceOf(page, 'credit1')
  await page.getByLabel('提货数量').fill('3')
  await expect(page.getByText('提货需消耗')).toBeVisible()
  await page.getByLabel('交易密码').fill('654321')
  await button(page, '申请提货').click()
  await expect(page.getByText('交易密码错误')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toHaveValue('654321')

  await page.getByLabel('交易密码').fill('123456')
  await page.clock.install()
  const release = await hold(page, 'e_shop.take_ml.credit1_take')
  await doubleTap(button(page, '申请提货'))
  // Moves the page's clock on while the order is still unanswered. A lock against double taps that
  // merely ran out after a while would be open again by now. The clock has to be installed before
  // it can be paused.
  await page.clock.pauseAt(Date.now() + 5000)
  await release()
  await expect(button(page, '申请提货')).toBeDisabled()
  // Sends the form without its button, which is disabled by now, so the form itself has to refuse
  // a second order.
  await top(page).locator('form').dispatchEvent('submit')
  await flush(page)
  // One order with the wrong password and one with the right one: neither the second tap nor the
  // bare submit added a third.
  expect(orders.map(({ pay_pass }) => pay_pass)).toEqual(['654321', '123456'])
  expect(before - (await balanceOf(page, 'credit1'))).toBe(300)
})
