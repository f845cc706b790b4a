/*
 * Walks through the A仓单 screens: the price chart as a visitor, then purchase, flash exchange and
 * gift as a member. The three transactions share a path, from the form and its checks through the
 * trade password to a message of success. What really happened is then read from the history, the
 * balance, the requests sent or the receiver's screen. The last two tests disturb the gift's
 * requests, so fillGift stops just before the password that sends it.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  balanceOf,
  dropReply,
  enterTradePassword,
  expect,
  hold,
  listen,
  members,
  open,
  refuse,
  switchMember,
  test,
  top,
} from '../support'

const button = (page: Page, name: string) => top(page).getByRole('button', { name })
/**
 * The click is aimed at the icon, so that it can not land on any text beside the box.
 */
const tick = (page: Page) => top(page).getByRole('checkbox').locator('.van-checkbox__icon').click()

test('the chart begins with the initial price and shows dates as plain text; a visitor must log in to buy', async ({
  page,
}) => {
  // With one listed price the chart has two points, the initial one and this, and hovering at 30 %
  // and 80 % of the width picks one each. The markup in the date must come out as typed.
  await amend(
    page,
    'a_credit.a_credit_info',
    (result) => (result.price_list = [{ date: '<b>今天</b>', price: '6.66' }]),
  )
  await open(page, 'acdan/index')
  const chart = page.locator('.chart')
  await expect(chart.getByText('初始价')).toBeVisible()
  const { width, height } = (await chart.boundingBox())!
  await chart.hover({ position: { x: width * 0.3, y: height * 0.3 } })
  await expect(chart.getByText('初始价：￥5.00')).toBeVisible()
  await chart.hover({ position: { x: width * 0.8, y: height * 0.3 } })
  await expect(chart.getByText('<b>今天</b> A仓单')).toBeVisible()
  await expect(chart.getByText('单价：￥6.66')).toBeVisible()

  await button(page, '购买').click()
  await expect(page.getByText('您当前还未登录')).toBeVisible()
})

test('a purchase needs the ticked box, which reading the agreement does not tick, and stands in the history', async ({
  page,
}) => {
  await open(page, 'acdan/buy/apply', members.signed)
  // The purchase is measured against this reading, so the test does not rely on what the account
  // holds. Balances count hundredths: 7 bought must add 700.
  const before = await balanceOf(page, 'a_credit')
  // The last number passes the checks that stop the others, so only the missing tick holds it
  // back. It also stays in the field for the purchase further down.
  for (const [num, error] of [
    ['', '请输入购买数量'],
    ['1.5', '购买数量必须为整数'],
    ['999999', '您的可用余额不足'],
    ['7', '请勾选同意并阅读购买协议'],
  ]) {
    await page.getByLabel('购买数量(个)').fill(num!)
    // Nothing may still be busy with the number just filled in when the button is pressed.
    await expect(page.locator('[aria-busy=true]')).toHaveCount(0)
    await button(page, '确认购买').click()
    await expect(page.getByText(error!)).toBeVisible()
  }
  await page.getByText('《用户资产购买服务协议》').click()
  await expect(page.getByText('一、服务内容')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('checkbox')).not.toBeChecked()
  // An unticked box alone would not reveal a consent left behind in storage, so the key is looked
  // up too.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('AcdanBuyAgree'))).toBeNull()

  await tick(page)
  await button(page, '确认购买').click()
  await expect(top(page).getByRole('dialog').filter({ hasText: '请输入交易密码' })).toContainText('￥43.84+7.00权益值')
  await enterTradePassword(page)
  await expect(page.getByText('购买申请已提交，请耐心等待')).toBeVisible()
  await expect(page.getByLabel('购买数量(个)')).toHaveValue('')
  await button(page, '查看明细').click()
  await expect(top(page).getByText('购买A仓单数量：').first().locator('..')).toContainText('7.00')
  expect((await balanceOf(page, 'a_credit')) - before).toBe(700)

  await page.goBack()
  // The form must not stay locked from the purchase when the member returns to it.
  await expect(button(page, '确认购买')).toBeEnabled()
})

test('the flash exchange opens behind its must-read popup, which does not come again after a request', async ({
  page,
}) => {
  // Listening starts before the screen opens, so the comparison at the end also proves that
  // exactly one request was sent, with the number as typed: 2.50, not 2.5.
  const requests = listen(page, 'a_credit.change_submit')
  await open(page, 'acdan/shandui/apply', members.signed)
  await expect(page.getByText('闪兑钱包余额，将扣除3%交易手续费！')).toBeVisible()
  // Without the tick the popup must stay and keep the form hidden.
  await button(page, '继续闪兑').click()
  await expect(page.getByText('请勾选同意并阅读闪兑协议')).toBeVisible()
  await expect(page.getByLabel('闪兑数量')).toBeHidden()
  await tick(page)
  await button(page, '继续闪兑').click()

  await page.getByLabel('闪兑数量').fill('2.50')
  await button(page, '确认闪兑').click()
  const question = top(page).getByRole('dialog').filter({ hasText: '您确认使用2.50A仓单闪兑吗？' })
  await expect(question).toContainText('实际到账￥15.03')
  await question.getByRole('button', { name: '确认' }).click()
  await enterTradePassword(page)
  await expect(page.getByText('闪兑申请已提交，请耐心等待')).toBeVisible()
  await expect(button(page, '继续闪兑')).toBeHidden()
  expect(requests).toEqual([{ num: '2.50', pay_pass: '123456' }])
})

/**
 * Stops at the password prompt, so that a caller can arrange a failure before the gift is sent.
 */
async function fillGift(page: Page) {
  await open(page, 'acdan/gift/apply', members.signed)
  await page.getByLabel('转赠用户').fill(members.verified)
  await page.getByLabel('转赠数量').fill('5')
  await button(page, '确认转赠').click()
  await expect(page.getByText('请输入交易密码')).toBeVisible()
}

test('a gift is seen to have gone through while the reload is refused, and the form works again afterwards', async ({
  page,
}) => {
  await fillGift(page)
  // Arranged only now, because the form needed the same route to open. The reload after the gift
  // is held first and refused once it is released; the message of success must show in the
  // meantime, and the refusal must not be shown at all.
  await refuse(page, 'a_credit.transfer_page', '系统繁忙', 1)
  const release = await hold(page, 'a_credit.transfer_page')
  await enterTradePassword(page)
  await expect(page.getByText('转赠申请已提交，请耐心等待')).toBeVisible()
  await release()
  await expect(page.getByText('系统繁忙')).toBeHidden()
  await button(page, '查看明细').click()
  // The sender pays 5.10 for a gift of 5, while the receiver gets 5.00.
  await expect(top(page).getByText('实际扣除数量：').first().locator('..')).toContainText('5.10')
  await page.goBack()
  await expect(button(page, '确认转赠')).toBeEnabled()

  await switchMember(page, members.verified, 'acdan/mine/index')
  await expect(page.getByRole('definition')).toHaveText('5.00')
})

test('after a lost reply the member is told to check, and sees the new balance', async ({ page }) => {
  await fillGift(page)
  // The gift goes through although its reply gets lost, so the sender is 510 hundredths poorer:
  // from 10000 the screen would have to show 94.90.
  const left = ((await balanceOf(page, 'a_credit')) - 510) / 100
  await dropReply(page, 'a_credit.transfer_submit')
  await enterTradePassword(page)
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await expect(page.getByText(left.toFixed(2), { exact: true })).toBeVisible()
  await expect(page.getByText('转赠申请已提交')).toBeHidden()
})
