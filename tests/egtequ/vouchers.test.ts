/*
 * Enters voucher amounts on the number pad and follows them through question and password to the
 * balance, the request or the records. One test body runs for two screens that count in tens; the
 * others look at bounds, costs and the exchange into T receipts. Balances are compared in
 * hundredths.
 */
import {
  amend,
  balanceOf,
  button,
  confirmQuestion,
  enterAmount,
  enterTradePassword,
  expect,
  listen,
  members,
  open,
  test,
  top,
} from '../support'

for (const { screen, field, submit, question, route, credit } of [
  {
    screen: 'xiaofei/buy',
    field: '购买数量',
    submit: '确认购买',
    question: '您确认购买消费券吗？',
    route: 'e_special.buy_credit_xfj',
    credit: 'credit_xfj',
  },
  {
    screen: 'contribute/transfer/apply',
    field: '划转E购特区贡献值',
    submit: '确认划转',
    question: '您确认划转E购贡献值吗？',
    route: 'member.e_contribution_change',
    credit: 'credit_tq',
  },
])
  test(`on ${screen} the pad counts steps of 10, and confirming it unchanged keeps the amount`, async ({ page }) => {
    const posts = listen(page, route)
    await open(page, `egtequ/${screen}`, members.signed)
    const before = await balanceOf(page, credit)
    await expect(top(page).getByText('需以10倍整数')).toBeVisible()
    // Confirming the pad without a key keeps the amount that stands there: 0 at first, and 50
    // further below.
    await enterAmount(page, field, '')
    await expect(top(page).getByLabel(field, { exact: true })).toHaveValue('0')
    await expect(top(page).getByText('输入数量（×10）')).toBeAttached()
    // One step is 10, so the key 5 becomes 50.
    await enterAmount(page, field, '5')
    await expect(top(page).getByLabel(field, { exact: true })).toHaveValue('50')
    await enterAmount(page, field, '')
    await expect(top(page).getByLabel(field, { exact: true })).toHaveValue('50')

    await button(page, submit).click()
    await confirmQuestion(page, question)
    await enterTradePassword(page)
    await expect(page.getByText('提交成功')).toBeVisible()
    expect(posts).toHaveLength(1)
    // 50_00 hundredths are 50.00, so the steps were turned into units once and not again on
    // sending.
    expect((await balanceOf(page, credit)) - before).toBe(50_00)
  })

test('a gift of vouchers outside the bounds is brought to the bound, and goes out with its costs', async ({ page }) => {
  const gifts = listen(page, 'member.bestow')
  await open(page, 'egtequ/xiaofei/gift/apply', members.signed)
  const amount = top(page).getByLabel('转赠数量', { exact: true })
  await page.getByLabel('转赠用户').fill(members.verified)
  // 3 lies below the least amount, so the field is raised to 10 and the member is told.
  await enterAmount(page, '转赠数量', '3')
  await expect(page.getByText('数量最少可输入10')).toBeVisible()
  await expect(amount).toHaveValue('10')
  await enterAmount(page, '转赠数量', '99')
  await expect(page.getByText('数量最多可输入200')).toBeVisible()
  await expect(amount).toHaveValue('200')

  await button(page, '确认转赠').click()
  // The gift of 200 takes 210.00 from the giver, so the costs of 10.00 come on top and are named
  // before the password.
  await expect(page.getByRole('dialog').filter({ hasText: '您确认转赠消费券吗？' })).toContainText('实际扣除数量210.00')
  await confirmQuestion(page, '您确认转赠消费券吗？')
  await enterTradePassword(page)
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  // The request carries 200 without the costs. Comparing the whole list also shows that the gift
  // was sent once.
  expect(gifts).toEqual([{ bestow_type: 'credit_xfj', mobile: members.verified, bestow_num: '200', pay_pwd: '123456' }])
})

test('vouchers become T receipts, and the records tell what that took', async ({ page }) => {
  await open(page, 'egtequ/xiaofei/tcdan/apply', members.signed)
  await enterAmount(page, '兑换T仓单', '3')
  await button(page, '确认兑换').click()
  await confirmQuestion(page, '您确认兑换为T仓单吗？')
  await enterTradePassword(page)
  await expect(page).toHaveURL(/tabbar\/index/)
  await open(page, 'egtequ/xiaofei/tcdan/records')
  // Three receipts took 36.00 vouchers, 12.00 each, and the fee of 1.80 is 5% of that. The record
  // just made stands first.
  await expect(top(page).locator('article').first()).toContainText(
    '兑换T仓单：3.00个兑换消耗：36.00消费券手续费：1.80消费券',
  )
})

test('a maximum below 0 is no bound for the pad', async ({ page }) => {
  // Changed before the screen opens, or it would have read the real maximum. If -1 counted as a
  // bound, the 12 entered below could not stay.
  await amend(page, 'member.credit_xfj_change_detail', ({ detail }) => (detail.max = '-1'))
  await open(page, 'egtequ/xiaofei/tcdan/apply', members.signed)
  await enterAmount(page, '兑换T仓单', '12')
  await expect(top(page).getByLabel('兑换T仓单')).toHaveValue('12')
})
