/*
 * Follows receipts, orders and red packets through whole transactions, and checks that balances,
 * ledgers and records agree afterwards. Most tests open a screen as a member, fill in a form, give
 * the trade password and then read the result on another screen. Members are switched where a gift
 * has to show on both sides. Requests are collected where it matters that something was sent once
 * or with certain values.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  amend,
  balanceOf,
  button,
  confirmQuestion,
  doubleTap,
  drop,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  linkTo,
  listen,
  members,
  MINUTE,
  open,
  pressKeys,
  switchMember,
  test,
  top,
} from '../support'

async function chooseWallet(page: Page, bar: string) {
  // Opens the choice by the text of its bar and takes the first wallet offered.
  await top(page).getByText(bar, { exact: true }).click()
  await top(page).locator('td').getByRole('radio').first().click()
}
/**
 * A locator is looked up anew at each use, so this also fits the ledger opened later.
 */
const firstEntry = (page: Page) => top(page).locator('.entry').first()

test('goods of a region are bought, activated at an open level and unlocked, and the ledgers say why', async ({
  page,
}) => {
  const activations = listen(page, 'e_shop.appreciate.order_appreciate')
  await open(page, 'eshop/goods/sort', members.signed)
  await top(page).locator('article').first().click()
  await expect(page).toHaveURL(/qutype=1&eshop=1/)
  await open(page, 'order/confirm?goodsid=1002&optionid=0&total=1&qutype=1')
  await button(page, '提交订单').click()
  await top(page).getByRole('radio', { name: '余额支付' }).click()
  await enterTradePassword(page)
  await expect(page).toHaveURL(/pay\/success/)

  const before = await balanceOf(page, 'e_credit')
  await open(page, 'eshop/order/index')
  const order = top(page).locator('article').first()
  await order.getByRole('button', { name: '激活订单' }).click()
  await button(page, '展开').click()
  await top(page).getByRole('radio', { name: '增值：80.00%' }).click()
  // The level can be marked, but the alert tells at once that it isn't open to this member, and
  // confirming repeats the reason instead of asking for the password.
  await expect(top(page).getByRole('alert')).toHaveText('您的会员等级暂不能选择该档次')
  await button(page, '确认激活').click()
  await expect(page.locator('.van-toast')).toHaveText('您的会员等级暂不能选择该档次')
  await top(page).getByRole('radio', { name: '进阶档' }).click()
  await expect(top(page).getByText('T积分待释放：')).toBeVisible()
  await button(page, '确认激活').click()
  await enterTradePassword(page)
  // The unlock button on the same order shows that the activation went through and the list is
  // back; only then are requests and balance compared.
  await order.getByRole('button', { name: '解锁订单' }).waitFor()
  // One entry, for level 2: the refused try with the closed level sent nothing.
  expect(activations).toMatchObject([{ levelid: '2', pay_pass: '123456' }])
  expect(await balanceOf(page, 'e_credit')).toBeLessThan(before)

  await order.getByRole('button', { name: '解锁订单' }).click()
  await page.getByText('一次性解锁').click()
  await page.getByText(/T仓单：.*个/).click()
  await button(page, '解锁').click()
  await enterTradePassword(page)
  await expect(page.getByText('订单解锁成功')).toBeVisible()
  await expect(order.getByRole('button', { name: '解锁订单' })).toBeHidden()
  // A missing order would also pass as a hidden button, so the order itself has to be there still.
  await expect(order).toBeVisible()
  await open(page, 'eshop/integral/records/index')
  await expect(top(page).locator('.entry', { hasText: '激活订单' })).toContainText('支出')
  await open(page, 'tcangdan/records/index')
  await expect(firstEntry(page)).toContainText('解锁订单')
})

test('a move out of the lock warehouse stands in both balances and both ledgers', async ({ page }) => {
  await open(page, 'eshop/suoku/index', members.signed)
  // Both balances are read before the move, because the checks compare differences rather than
  // fixed amounts.
  const [locked, free] = [await balanceOf(page, 'l_e_credit'), await balanceOf(page, 'e_credit')]
  await button(page, '划转E仓单').click()
  await chooseWallet(page, '请选择我的划转钱包')
  await enterAmount(page, '划转数量', '2')
  await button(page, '确认划转').click()
  await enterTradePassword(page)
  // 2.00 leaves the lock warehouse: a locked balance of 5000 hundredths would now read 48.00.
  await expect(top(page).getByText(((locked - 2_00) / 100).toFixed(2), { exact: true })).toBeVisible()
  // Only 1.90 arrives, so the move costs 0.10, or 5%. The ledgers below show the same two amounts.
  expect((await balanceOf(page, 'e_credit')) - free).toBe(1_90)
  for (const [ledger, amount] of [
    ['suoku', '-2.00'],
    ['integral', '+1.90'],
  ]) {
    await open(page, `eshop/${ledger}/records/index`)
    await expect(firstEntry(page)).toContainText(`锁仓库划转${amount}`)
  }
})

test('a whole release order is given and then reads 已转赠; a blacklisted member is not offered that', async ({
  page,
}) => {
  await open(page, 'eshop/donku/records/release', members.signed)
  const order = top(page).locator('article').first()
  await order.getByRole('button', { name: '我要转赠' }).click()
  await page.getByLabel('转赠用户').fill(members.blocked)
  await button(page, '确认转赠').click()
  await confirmQuestion(page, 'E仓单属于提货凭证')
  await enterTradePassword(page)
  // The order stays in the giver's list, marked as given and without its button, so it can't be
  // given a second time.
  await expect(order.locator('em')).toHaveText('已转赠')
  await expect(order.getByRole('button')).toBeHidden()

  // The receiver sees the order with the giver's number. The missing gift button is checked only
  // after the order is on screen, as an empty page would pass too.
  await switchMember(page, members.blocked, 'eshop/donku/records/release')
  await expect(order).toContainText(`${members.signed}转赠`)
  await flush(page)
  await expect(button(page, '我要转赠')).toHaveCount(0)
})

test('a link opens no gift of a release order: it could name another amount than the mall gives', async ({ page }) => {
  await open(page, 'eshop/donku/records/release', members.signed)
  // The gift form does open from the list, so its absence after the link is not owed to the order.
  await button(page, '我要转赠').first().click()
  await expect(button(page, '确认转赠')).toBeVisible()
  await page.goBack()
  // The link carries an amount of its own, 0.01. It must leave the member on the records, where
  // the amount comes from the mall.
  await (await linkTo(page, 'eshop/donku/release/gift?id=333102&real=0.01')).click()
  await flush(page)
  await expect(page).toHaveURL(/records\/release/)
  await expect(button(page, '确认转赠')).toBeHidden()
})

test('a send-out of E receipts above the quota is refused before the password', async ({ page }) => {
  // The quota is lowered to 1.00 before the screen reads it, so that sending out 2 goes beyond it.
  await amend(page, 'member.get_hxq_id', (result) => (result.out_num = '1.00'))
  await open(page, 'eshop/integral/out', members.blocked)
  await chooseWallet(page, '请选择')
  await top(page).getByText('兑出数量', { exact: true }).click()
  await pressKeys(page, '2')
  await button(page, '确定').click()
  await button(page, '申请兑出').click()
  await expect(page.getByText('您不可以超出您的可兑出额度哦')).toBeVisible()
  // The refusal comes before the password, so the member isn't asked for it in vain.
  await expect(page.getByText('请输入交易密码')).toBeHidden()
})

test('receipts become goods, whose parcel is followed and received once', async ({ page }) => {
  const receipts = listen(page, 'e_shop.take_ml.take_finish')
  await open(page, 'eshop/tihuo/apply', members.signed)
  await page.getByLabel('提货数量').fill('4')
  await expect(top(page).getByText('提货需消耗')).toBeVisible()
  await page.getByLabel('交易密码').fill('123456')
  await button(page, '申请提货').click()
  await expect(page).toHaveURL(/tabbar\/index/)

  // Moves the mall's clock three minutes on; after that the order has a parcel to follow and can
  // be confirmed as received.
  await advanceMall(page, 3 * MINUTE)
  await open(page, 'eshop/tihuo/order/index')
  // The amount of 4.00 picks out the order made above from others in the list.
  await top(page).locator('article', { hasText: '4.00E仓单' }).getByText('普洱').click()
  await top(page).getByText('快递公司：').click()
  await expect(top(page).locator('.van-step').first()).toBeVisible()
  await page.goBack()
  await button(page, '确认收货').click()
  // Two quick taps on the confirmation may send only one receipt.
  await doubleTap(page.getByRole('dialog').getByRole('button', { name: '确认', exact: true }))
  await expect(top(page).getByRole('heading', { name: '已完成' })).toBeVisible()
  expect(receipts).toHaveLength(1)
})

test('a decimal stays as it was typed, and is no quantity of goods', async ({ page }) => {
  await open(page, 'eshop/tihuo/apply', members.signed)
  // The text is typed key by key, so the field also goes through states such as "12." on the way.
  // It must not rewrite them, and the closing zero must stay.
  await page.getByLabel('提货数量').pressSequentially('12.50')
  await expect(page.getByLabel('提货数量')).toHaveValue('12.50')
  await button(page, '申请提货').click()
  // Goods are counted in whole pieces, so 12.50 is refused on applying, not while typing.
  await expect(page.getByText('请输入正确提货数量')).toBeVisible()
})

test('red packets that are given stand in the records of both members', async ({ page }) => {
  await open(page, 'eshop/redrmb/index', members.signed)
  await button(page, '转赠').click()
  // The blanks around the number are on purpose: the gift must still reach this member.
  await page.getByLabel('转赠对方手机号').fill(` ${members.verified} `)
  await page.getByLabel('转赠数量').fill('7')
  await button(page, '提交申请').click()
  await enterTradePassword(page)
  // 7.00 and the fee of 0.14, which is 2%, leave the giver's account as one entry.
  await expect(firstEntry(page)).toContainText('-7.14')
  // The giver's record names the fee, while the receiver's shows the full 7.00.
  for (const [mobile, line] of [
    [members.signed, '转赠数量7.00手续费：0.14'],
    [members.verified, '接收数量7.00'],
  ] as const) {
    await switchMember(page, mobile, 'eshop/redrmb/records')
    await expect(top(page).locator('article').first()).toContainText(line)
  }
})

test('a level whose preview was lost does not read as refused, and is asked for again', async ({ page }) => {
  const activations = listen(page, 'e_special.appreciate.order_appreciate')
  // With type=2 in the address the requests go to the e_special routes, not to the e_shop ones of
  // the purchase above.
  await open(page, 'eshop/order/jihuo?id=31003&type=2', members.signed)
  const level = top(page).getByRole('radio', { name: '入门档' })
  await level.waitFor()
  // Set once the levels are on screen, so that the loss hits the preview asked for by the tap.
  await drop(page, 'e_special.appreciate.order_appreciate_info', 1)
  await level.click()
  await expect(top(page).getByRole('alert')).toContainText('网络不给力')
  // The first confirmation fetches the lost preview again. The costs have to be on screen before
  // the password is given.
  await button(page, '确认激活').click()
  await expect(top(page).getByText('激活预计消耗')).toBeVisible()
  await enterTradePassword(page)
  // The request may leave a moment after the last key, so the list is polled. It must hold exactly
  // one activation.
  await expect.poll(() => activations).toEqual([{ order_id: '31003', levelid: '1', pay_pass: '123456' }])
})

test('large totals are shown whole', async ({ page }) => {
  await amend(page, 'auction.release.release_log_list', (result) => (result.amount_left = '1234567.89'))
  await open(page, 'eshop/donku/records/release', members.signed)
  const total = top(page).getByText('1234567.89')
  // Text that is cut off makes scrollWidth larger than clientWidth; a difference of 0 means that
  // the whole number fits.
  expect(await total.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})
