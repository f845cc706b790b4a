/*
 * Takes orders from the confirmation screen to the cashier and compares the amounts on the screen
 * with the fields that are sent. Each test opens the confirmation, disturbs it by a coupon, an
 * address, a store or a lost answer, and ends by calling `order`, which submits and hands back the
 * form. Coupons, addresses and stores are chosen on the way, so much of the checking is about what
 * must survive a visit to another screen and what must not.
 */
import type { Page } from '@playwright/test'
import { expect, members, open, test, top } from './mall'

/**
 * Two pieces of one option, which make the 248.00 that the totals below start from.
 */
const pan = 'order/confirm?goodsid=1080&optionid=108001&total=2'

/** Creates the order, and gives what was sent; the mall refuses orders at a price that isn't its own. */
async function order(page: Page) {
  // The wait begins before the tap, since an answer that came at once would otherwise be missed.
  // It is awaited only after the cashier is up.
  const reply = page.waitForResponse('**/*order.create.submit')
  // Two taps in quick succession still have to lead to the cashier.
  await top(page).getByRole('button', { name: '提交订单' }).dblclick()
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
  return new URLSearchParams((await reply).request().postData()!)
}

test('coupon, deduction, total and order agree to the cent, also after a visit to the address book', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  // A locator is looked up anew at each use, so `screen` stands for whichever screen is on top at
  // that moment.
  const screen = top(page)
  const coupon = screen.getByRole('dialog')
  await screen.getByText('优惠券', { exact: true }).click()
  await coupon.getByRole('listitem').filter({ hasText: '满199减25' }).getByRole('button').click()
  await screen.getByRole('switch', { name: '余额抵扣' }).click()
  // 248.00 for the goods, less 12.40 as a member, 20.00 from 199 on, 25.00 for the coupon and 21.00 from the balance
  await expect(screen.getByText('￥169.60')).toBeVisible()

  // Another address makes the confirmation load again. The coupon and the deduction must come
  // through that unchanged, and so must the total.
  await screen.getByText('林晓禾 138').click()
  await top(page).getByText('林妈妈').click()
  await expect(screen.getByText('林妈妈')).toBeVisible()
  await expect(screen.getByText('已选择全场满199减25')).toBeVisible()
  await expect(screen.getByText('-￥25.00')).toBeVisible()
  await expect(screen.getByText('￥169.60')).toBeVisible()

  const sent = await order(page)
  expect([sent.get('real_price'), sent.get('couponid'), sent.get('deduct2')]).toEqual(['169.60', '2', '1'])
})

test('a coupon that no longer applies is neither in the total nor in the order', async ({ page }) => {
  await open(page, pan, members.signed)
  const screen = top(page)
  await screen.getByText('优惠券', { exact: true }).click()
  await screen.getByRole('dialog').getByRole('button', { name: '立即 使用' }).first().click()
  // 248.00 less 12.40 and 20.00 is 215.60, so the coupon used here takes off 5.00.
  await expect(screen.getByText('￥210.60')).toBeVisible()
  // Refuses the coupon only after it has been applied. The trip to the address book and back makes
  // the page ask for its price again.
  await page.route('**/*getcouponprice', (route) => route.fulfill({ json: { status: 0, result: { message: '' } } }))
  await screen.getByText('林晓禾 138').click()
  await page.goBack()
  await expect(page.getByText('该优惠券暂时无法使用')).toBeVisible()
  await expect(screen.getByText('￥215.60')).toBeVisible()
  // An order without a coupon sends 0 here, in line with the total that went back to 215.60.
  expect((await order(page)).get('couponid')).toBe('0')
})

test('an address edited or deleted on the way changes the order', async ({ page }) => {
  await open(page, pan, members.signed)
  const screen = top(page)
  await screen.getByText('林晓禾 138').click()
  await top(page).getByText('林妈妈').click()
  await screen.getByText('林妈妈').click()
  const mother = top(page).getByRole('article').filter({ hasText: '林妈妈' })
  await mother.getByText('编辑').click()
  await top(page).getByLabel('详细地址').fill('东湖街80号')
  // If the double tap led to two such entries, the check that follows would fail, because
  // `toBeVisible` accepts a single match only.
  await top(page).getByRole('button', { name: '保存收货地址' }).dblclick()
  await expect(mother.getByText('东湖街80号')).toBeVisible()
  await page.goBack()
  // The address book shows the new street too, so its entry must be gone before the street is
  // looked for on the confirmation.
  await expect(mother).toBeHidden()
  await expect(screen.getByText('东湖街80号')).toBeVisible()

  await screen.getByText('林妈妈').click()
  await mother.getByText('删除').click()
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(mother).toBeHidden()
  await page.goBack()
  await expect(screen.getByRole('article')).toHaveCount(1)
  await expect(screen.getByText('林晓禾 138')).toBeVisible()
  // With the chosen address deleted, the order falls back to that of 林晓禾, which is 300.
  expect((await order(page)).get('addressid')).toBe('300')
})

test('goods handed out in a store need one, and the next order starts without', async ({ page }) => {
  const crabs = 'order/confirm?goodsid=1028&optionid=102800&total=1'
  // Puts the store of an earlier order, id 12, into the storage before the page's own scripts run.
  // It must not count as chosen, so the first submit is refused.
  await page.addInitScript(() => localStorage.setItem('OrderSelectVerifyStore', '{"id":12,"storename":"上一单的门店"}'))
  await open(page, crabs, members.signed)
  const screen = top(page)
  await screen.getByLabel('联系人').fill('林小妹')
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请先选择核销门店')).toBeVisible()

  await screen.getByText('选择核销门店').click()
  await top(page).getByRole('button', { name: '选择澜禾鲜生（东街口店）' }).click()
  await expect(screen.getByText('澜禾鲜生（东街口店）')).toBeVisible()
  await expect(screen.getByLabel('联系人')).toHaveValue('林小妹')
  const sent = await order(page)
  // The store picked in this test, 11, is sent and not the 12 from the storage. `carriers` is JSON
  // text within the form.
  expect([sent.get('carrierid'), JSON.parse(sent.get('carriers')!).carrier_realname]).toEqual(['11', '林小妹'])

  // Only the part after the # changes, so the document is not loaded afresh. The store must be
  // asked for again all the same.
  await page.goto(`/#/pages/${crabs}`)
  await expect(screen.getByText('选择核销门店')).toBeVisible()
})

test('an order whose answer is lost is looked at again before the next try', async ({ page }) => {
  await open(page, pan, members.signed)
  // The request is stopped before it reaches the mall, and only once, so the order at the end is
  // the first to arrive there.
  await page.route('**/*order.create.submit', (route) => route.abort(), { times: 1 })
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('查看是否已下单')).toBeVisible()
  // The second tap must ask for the preview again and stay on the confirmation. Not until the
  // third, inside `order`, is the order sent.
  const preview = page.waitForRequest('**/*order.create.uni')
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await preview
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  await order(page)
})
