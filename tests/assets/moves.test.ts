/*
 * Covers the forms that move points, receipts, fuel and cash: gifts, exchanges, unlocking and
 * withdrawals. A form asks for a preview of the costs while it is filled, puts a question or a
 * password popup before the member, and then posts; the tests hold, amend, refuse or lose replies
 * between these steps. Listeners count the posts, so that a double tap, an overtaken preview or a
 * lost answer can be seen to send nothing extra. A handler laid on a route stays until its count
 * is used up or the routes are cleared.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  comeBack,
  confirmQuestion,
  drop,
  dropReply,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  hold,
  labelled,
  listen,
  members,
  open,
  pressKeys,
  refuse,
  switchMember,
  test,
  top,
} from '../support'

/**
 * Receives gifts in these tests; the sender is `members.signed`.
 */
const friend = members.blocked

/**
 * Fills the gift form up to the amount and stops short of confirming, which leaves room to lay a
 * hold or a loss on the routes first. The points form and the receipts form have the same fields,
 * so `screen` alone tells them apart.
 */
async function fillGift(page: Page, amount: string, screen = 'xiaofei/gift/apply') {
  await open(page, screen, members.signed)
  await page.getByText('请选择我的转增钱包').click()
  await page.locator('td').getByRole('radio').first().click()
  await page.getByLabel('转赠用户', { exact: true }).fill(friend)
  await page.getByLabel('转赠用户钱包').fill('QB88040')
  await enterAmount(page, '转赠数量', amount)
}

/**
 * Double-clicks on purpose: a second click on the form's button must not upset the question, which
 * is then answered within the dialog. `exact` keeps the lookup from matching longer labels that
 * contain the same word.
 */
async function confirm(page: Page, button: string) {
  await page.getByRole('button', { name: button }).dblclick()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认', exact: true }).click()
}

test('a gift goes out once, and both sides find it in their records', async ({ page }) => {
  const gifts = listen(page, 'member.bestow')
  await fillGift(page, '10')
  await confirm(page, '确认转赠')
  await pressKeys(page, '654321')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  // Held from here on, so the password typed next is out but unanswered while more keys are
  // pressed.
  const release = await hold(page, 'member.bestow')
  await pressKeys(page, '123456')
  // Taking back one digit and typing it again completes the six digits a second time, which must
  // not send the gift again.
  await page.keyboard.press('Backspace')
  await page.keyboard.type('6')
  await release()
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  // Two posts in all: one with the wrong password and one with the right one.
  expect(gifts).toHaveLength(2)

  await open(page, 'xiaofei/records/index')
  await expect(page.locator('.entry', { hasText: `转赠给${friend}` })).toHaveCount(1)
  // The 10.00 given cost the sender 10.50; the receiver's line below says 10.00.
  await expect(page.locator('.entry').first()).toContainText('-10.50')
  for (const [mobile, tab, line] of [
    [members.signed, '转赠方', '转赠数量：10.00'],
    [friend, '接收方', '接收数量：10.00'],
  ] as const) {
    await switchMember(page, mobile, 'xiaofei/gift/records')
    await page.getByRole('tab', { name: tab }).click()
    await expect(page.locator('.record').first()).toContainText(line)
  }
})

test('whoever changes the amount or the receiver and confirms at once is asked about the costs of the new gift', async ({
  page,
}) => {
  // Two holds on one route, told apart by the amount in the request, so that the answers can be
  // let go in the wrong order.
  const releaseOld = await hold(page, 'member.bestow_detail', ({ bestow_num }) => bestow_num === '10')
  const releaseNew = await hold(page, 'member.bestow_detail', ({ bestow_num }) => bestow_num === '100')
  await fillGift(page, '10')
  await expect(page.getByText('实际扣除数量').locator('+ dd')).toHaveText('--') // the wallet alone cost 0.00
  // The keypad adds to what is there: 10 and another 0 make 100, the amount that the second hold
  // waits for.
  await enterAmount(page, '转赠数量', '0')
  await page.getByRole('button', { name: '确认转赠' }).click()
  await releaseNew()
  const question = top(page).getByRole('dialog')
  await expect(question).toContainText('实际扣除数量105.00')
  // The answer for 10 comes last. It must not replace the 105.00 shown for 100.
  await releaseOld()
  await expect(question).toContainText('实际扣除数量105.00')

  await question.getByRole('button', { name: '取消' }).click()
  await page.getByLabel('转赠用户', { exact: true }).fill(members.verified)
  // The wait is in place before the tap, and the preview that follows must carry the new receiver
  // along with the unchanged amount.
  const asked = page.waitForRequest('**/*r=member.bestow_detail')
  await page.getByRole('button', { name: '确认转赠' }).click()
  expect((await asked).postDataJSON()).toMatchObject({ mobile: members.verified, bestow_num: '100' })
  await expect(question).toBeVisible()
})

test('a gift whose answer is lost is not tried again before the figures have come anew', async ({ page }) => {
  await fillGift(page, '10')
  // Reads the figure that stands right after its label, as a number to reckon with.
  const available = async () => Number(await page.getByText('可用：').locator('+ dd').innerText())
  const before = await available()
  await confirm(page, '确认转赠')
  // The gift is booked but its answer lost, and the previews fail too, so the form cannot learn
  // the new balance.
  await dropReply(page, 'member.bestow')
  await drop(page, 'member.bestow_detail')
  await pressKeys(page, '123456')
  await expect(page.getByText('请先核对')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toBeHidden()
  // Without fresh figures this tap ends in the network message, and the old balance stays on view.
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  expect(await available()).toBe(before)

  await page.unrouteAll()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('您确认转赠消费积分吗？')).toBeVisible()
  // The drop by 10.5 proves that the lost gift had gone through. A close match is used because the
  // subtraction of decimals may not be exact.
  expect(await available()).toBeCloseTo(before - 10.5)
})

test('a gift whose reply got lost goes out again only after a yes', async ({ page }) => {
  const gifts = listen(page, 'member.bestow')
  await dropReply(page, 'member.bestow', 1)
  await fillGift(page, '10')
  // Goes as far as the password. The first call posts and loses its reply, the second is stopped
  // by the question and refused, the third is agreed to: the count goes 1, 1, 2.
  const give = async () => {
    await confirm(page, '确认转赠')
    await enterTradePassword(page)
  }
  await give()
  await expect(page.getByText('请先核对')).toBeVisible()
  await give()
  // A locator is looked up anew at each use, so this one also serves the question that the third
  // try brings.
  const question = page.getByRole('dialog').filter({ hasText: '可能已经成功，确认再次提交？' })
  await question.getByRole('button', { name: '取消' }).click()
  await expect(page.getByLabel('交易密码')).toBeHidden()
  expect(gifts).toHaveLength(1)

  await give()
  await question.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  expect(gifts).toHaveLength(2)
})

test('a lost gift is asked about for the same receiver alone, also after another one got theirs', async ({ page }) => {
  const gifts = listen(page, 'auction.fuel.fuel_transfer')
  // Sets just the receiver; the amount stays from before, so the gift to the second receiver is
  // again one of 20.
  async function give(mobile: string) {
    await top(page).getByLabel('转赠用户').fill(mobile)
    await confirm(page, '确认转赠')
    await enterTradePassword(page)
  }
  await dropReply(page, 'auction.fuel.fuel_transfer', 1)
  await open(page, 'fuel/gift', members.signed)
  await enterAmount(page, '转赠数量', '20')
  await give(friend)
  await expect(page.getByText('请先核对')).toBeVisible()
  await give(members.verified)
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  await expect(page).toHaveURL(/tabbar/) // the finished form goes
  await open(page, 'fuel/gift')
  // A different amount from the lost 20, so the doubt hangs on the receiver and not on the sum.
  // The two posts counted are the lost one and the one to the other member.
  await enterAmount(page, '转赠数量', '30')
  await give(friend)
  await expect(page.getByText('可能已经成功，确认再次提交？')).toBeVisible()
  expect(gifts).toHaveLength(2)
})

test('receipts go through a channel, which has its own costs and may ask before the password', async ({ page }) => {
  // Without a channel the form refuses to go on. One channel puts a question first, with 10 times
  // 0.20, or 2.00, as its fee; the other goes straight to the password and destroys 0.50.
  await fillGift(page, '10', 'tcangdan/gift/apply')
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('请选择转赠渠道')).toBeVisible()
  await page.getByRole('radio', { name: '免销毁转赠' }).click()
  await page.getByRole('button', { name: '确认转赠' }).click()
  const question = top(page).getByRole('dialog')
  await expect(question).toContainText('免销毁转赠按每个0.20元收取手续费')
  await expect(question).toContainText('手续费(元)2.00')
  await question.getByRole('button', { name: '取消' }).click()

  await page.getByRole('radio', { name: '普通转赠' }).click()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByLabel('交易密码')).toBeVisible()
  await expect(question.filter({ hasText: '请输入交易密码' })).toContainText('销毁仓单0.50')
})

test('fuel goes to a number pasted with blanks in it, and the finished form goes, also from under its records', async ({
  page,
}) => {
  // The clock has to be in place before the screen opens, so that the timers of the app run on it.
  await page.clock.install()
  await open(page, 'fuel/fuel', members.signed)
  await page.getByRole('button', { name: '转赠' }).first().click()
  // Puts blanks before the number, after its third digit and after its seventh; the field has to
  // drop them.
  await page.getByLabel('转赠用户').fill(friend.replace(/(...)(....)/, ' $1 $2 '))
  await expect(page.getByLabel('转赠用户')).toHaveValue(friend)
  await enterAmount(page, '转赠数量', '20')
  await confirm(page, '确认转赠')
  const release = await hold(page, 'auction.fuel.fuel_transfer')
  await pressKeys(page, '123456')
  // With the clock standing still, a timer started by the success cannot take the form away before
  // the records are opened from it.
  await page.clock.pauseAt(Date.now() + 5000)
  await release()
  await expect(page.getByText('转赠提交成功')).toBeAttached()
  // The event is sent straight to the button, without the checks on visibility and stability that
  // a click waits for.
  await page.getByRole('button', { name: '查看转赠明细' }).dispatchEvent('click')
  await expect(page).toHaveURL(/records\/gift/)
  await page.clock.resume()
  await expect(page.locator('.record').first()).toContainText('转赠数量：20.00')
  // Moves time on while the form lies beneath the records. One step back must then reach the fuel
  // screen, so the form has gone from between.
  await page.clock.fastForward(600)
  await page.goBack()
  await expect(top(page).getByText('可用燃料')).toBeVisible()
})

test('green points unlocked from a wallet stand in their ledger', async ({ page }) => {
  await open(page, 'wallet/green/unlock?id=30', members.signed)
  await enterAmount(page, '解锁数量', '9999')
  await page.getByRole('button', { name: '确认解锁' }).click()
  await expect(page.getByText('可解锁数量不足')).toBeVisible()
  await page.getByLabel('解锁数量').click()
  // Runs once for each character, so three deletions turn 9999 into 9, which is the +9.00 found in
  // the ledger.
  for (const _ of '999') await top(page).locator('.van-key--delete').tap()
  await top(page).getByRole('button', { name: '确认', exact: true }).click()
  await confirm(page, '确认解锁')
  await pressKeys(page, '123456')
  await expect(page.getByText('解锁提交成功')).toBeVisible()
  await open(page, 'wallet/green/index')
  await expect(page.locator('.entry').first()).toContainText('+9.00')
})

test('an exchange keeps its fee when the wallet changes, and the right password pays while that loads again behind a wrong one', async ({
  page,
}) => {
  await open(page, 'xiaofei/exchange/apply', members.signed)
  await page.getByLabel('兑换E仓单').pressSequentially('12')
  await page.getByText('请选择我的兑换钱包').click()
  await page.getByRole('radio').first().click()
  // The fee is 3 in a hundred: 12 give 0.36.
  await expect(page.getByText('￥0.36')).toBeVisible()
  // Previews asked for after this point hang until the release, which comes after the right
  // password has been sent off.
  const release = await hold(page, 'e_shop.expense_to_e_credit_detail')
  await page.getByLabel('交易密码').fill('654321')
  await page.getByRole('button', { name: '申请兑换' }).click()
  await expect(page.getByText('交易密码错误')).toBeVisible()
  // Here the password is a field of the form and keeps what was typed after a refusal.
  await expect(page.getByLabel('交易密码')).toHaveValue('654321')
  await page.getByLabel('交易密码').fill('123456')
  await page.getByRole('button', { name: '申请兑换' }).dblclick()
  await release()
  await expect(page.getByText('兑换申请提交成功')).toBeVisible()
  await open(page, 'xiaofei/exchange/records')
  await expect(page.locator('.record').first()).toContainText('12.00')
})

test('a typed amount is checked against what the member has, and a typed password goes nowhere else', async ({
  page,
}) => {
  await open(page, 'fuel/exchange', members.signed)
  const amount = page.getByLabel('兑换数量：')
  const exchange = page.getByRole('button', { name: '确认兑换' })
  await amount.pressSequentially('9999')
  await exchange.click()
  await expect(page.getByText('可兑换T仓单不足')).toBeVisible()
  await amount.fill('12')
  for (const [password, answer] of [
    ['654321', '交易密码错误'],
    ['123456', '兑换申请提交成功'],
  ] as const) {
    // The amount has the focus, and a dispatched click does not move it. The keys typed next must
    // land in the popup all the same; if they went to the amount, it would no longer read 12.
    await amount.focus()
    await exchange.dispatchEvent('click')
    await expect(page.getByLabel('交易密码')).toBeVisible()
    await page.keyboard.type(password)
    await expect(page.getByText(answer)).toBeVisible()
    await expect(page.getByLabel('交易密码')).toBeHidden()
    await expect(amount).toHaveValue('12')
  }
  await open(page, 'fuel/records/exchange')
  // The 12 that were given stand in the fuel ledger as 30.00, or 2.5 for each.
  await expect(page.locator('.entry').first()).toContainText('30.00')
})

/** The replies' field for what the member has, the form's field, what is typed there, and the objection. */
for (const [screen, held, label, amount, message, others = {}] of [
  ['integral/out', 'credit1', '兑出数量', '1', '您的兑出可用积分不足哦'],
  ['integral/change', 'credit1', '转出数量', '1', '您的转出可用积分不足', { 积分转入地址: 'LH1' }],
  ['collect/cash_out', 'credit1', '兑出数量', '1', '您的兑出可用T仓单不足哦'],
  ['credit/withdraw', 'balance', '提现金额', '100', '可用提现余额不足'],
  ['eshop/redrmb/gift', 'pack_credit', '转赠数量：', '1', '可用红包不足', { '转赠对方手机号：': friend }],
  ['egtequ/xiaofei/buy', 'credit2', '购买数量', '100', '当前可用余额不足'],
  ['pinxuan/fee/buy', 'credit2', '购买数量', '100', '当前可用余额不足'],
  ['fshop/fquanyi/buy/apply', 'f_right', '购买数量', '10', '您的可用F权益不足'],
  ['fshop/fquanyi/exchange/apply', 'credit_xfj', '兑换数量', '1', '您的可用消费券不足'],
  ['pingou/contribute/fquanyi/apply', 'pg_contribution', '兑换数量', '1', '您的可用拼购贡献值不足'],
  ['huigou/redpoints/gift/apply', 'red_point', '转赠数量', '1', '您的可用红积分不足', { 转赠用户: friend }],
] as [string, string, string, string, string, Record<string, string>?][])
  test(`more than the member has is not asked for: ${screen}`, async ({ page }) => {
    // Lets the mall answer and then rewrites the named field wherever it occurs in the body, up to
    // the next comma or brace: `"credit1":"320.00",` becomes `"credit1":"0.50",`. Every amount in
    // the table is at least 1 and so exceeds it.
    await page.route('**/app/index.php?*', async (route) => {
      const response = await route.fetch()
      const body = (await response.text()).replaceAll(new RegExp(`("${held}"):[^,}]+`, 'g'), '$1:"0.50"')
      await route.fulfill({ response, body })
    })
    await open(page, screen, screen === 'collect/cash_out' ? members.blocked : members.signed)
    for (const [label, text] of Object.entries(others)) await page.getByLabel(label, { exact: true }).fill(text)
    const field = labelled(page, label)
    // `isEditable` throws for an element that cannot be typed into. The catch turns that into
    // false, and the amount is then entered on the keypad.
    if (await field.isEditable().catch(() => false)) await field.fill(amount)
    else await enterAmount(page, label, amount)
    // The labels of these buttons differ from screen to screen, so the form's button is found by
    // its style and place.
    await top(page).locator('.van-button--block').last().click()
    await expect(page.getByText(message)).toBeVisible()
    await expect(top(page).getByText('请输入交易密码')).toBeHidden()
  })

/** Opens the exchange whose password stands in the form, filled in all but the amount. */
async function fillExchange(page: Page) {
  await open(page, 'xiaofei/exchange/apply', members.signed)
  await page.getByText('请选择我的兑换钱包').click()
  await page.getByRole('radio').first().click()
  await page.getByLabel('交易密码').fill('123456')
}

test('where no popup shows the costs, a tap made before they came sends nothing', async ({ page }) => {
  const posts = listen(page, 'e_shop.expense_to_e_credit')
  await fillExchange(page)
  // Holds just the preview for 12, so the tap below comes while its costs are still unknown.
  const release = await hold(page, 'e_shop.expense_to_e_credit_detail', ({ change_num }) => change_num === '12')
  await page.getByLabel('兑换E仓单').fill('12')
  await page.getByRole('button', { name: '申请兑换' }).click()
  await release()
  // The arrival of the costs must not send the waiting tap after all; the member is asked to look
  // and tap again.
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  await expect(page.getByText('￥0.36')).toBeVisible()
  expect(posts).toHaveLength(0)

  // Now the 0.36 has been on view, so the same tap posts.
  await page.getByRole('button', { name: '申请兑换' }).click()
  await expect(page.getByText('兑换申请提交成功')).toBeVisible()
  expect(posts).toHaveLength(1)
})

test('what the server refuses while the member types stands on the form and stops the post, until the amount fits', async ({
  page,
}) => {
  const [route, posts] = ['e_shop.expense_to_e_credit_detail', listen(page, 'e_shop.expense_to_e_credit')]
  await fillExchange(page)
  const amount = page.getByLabel('兑换E仓单')
  await amount.fill('12')
  await expect(page.getByText('￥0.36')).toBeVisible()
  await refuse(page, route, '最少兑换10个')
  await amount.fill('1')
  const objection = top(page).getByRole('alert')
  await expect(objection).toHaveText('最少兑换10个')
  await page.getByRole('button', { name: '申请兑换' }).click()
  // The text stands twice: as the objection on the form and as the message that the tap calls up.
  await expect(page.getByText('最少兑换10个')).toHaveCount(2)
  // A refusal without words of its own must still stop the post; a general message stands in for
  // the reason.
  await refuse(page, route)
  await amount.fill('2')
  await expect(objection).toHaveText('页面异常')
  await page.getByRole('button', { name: '申请兑换' }).click()
  await flush(page)
  expect(posts).toHaveLength(0)

  // Clears the refusals but not the listener, which still catches the post below.
  await page.unrouteAll()
  await amount.fill('10')
  await expect(objection).toBeHidden()
  await expect(page.getByText('￥0.30')).toBeVisible()
  await page.getByRole('button', { name: '申请兑换' }).click()
  await expect(page.getByText('兑换申请提交成功')).toBeVisible()
  // An array must match in length too, so this also says that there was exactly one post, and that
  // it carried the amount that fits.
  expect(posts).toMatchObject([{ change_num: '10' }])
})

test('the chosen wallet stays marked where others go, and one that has vanished is no longer chosen', async ({
  page,
}) => {
  await fillGift(page, '10')
  // Puts another wallet before the chosen one, for a single reply. The mark must move from the
  // first row to the second, which it would not do if the position were remembered instead of the
  // wallet.
  await amend(page, 'member.wallet.get_credit_list', ({ list }) => list.unshift({ id: 1, walletsn: 'QB1' }), 1)
  await page.getByText('更换我的转增钱包').click()
  await expect(page.getByRole('radio').nth(1)).toBeChecked()
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  // With the list empty the choice is dropped, and the form asks for a wallet again instead of
  // sending the vanished one.
  await answer(page, 'member.wallet.get_credit_list', { list: [] })
  await page.getByText('更换我的转增钱包').click()
  await expect(page.getByText('请选择我的转增钱包')).toBeVisible()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('请选择转增钱包')).toBeVisible()
})

test('a channel whose code is "0" can be used', async ({ page }) => {
  const gifts = listen(page, 'member.bestow')
  // Turned into a number, "0" is falsy in JavaScript and could pass for no channel at all.
  await amend(page, 'member.bestow_detail', ({ detail }) => (detail.e_credit_channel[0].channel_type = '0'))
  await fillGift(page, '1', 'tcangdan/gift/apply')
  await page.getByRole('radio', { name: '普通转赠' }).click()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await enterTradePassword(page)
  // The post may follow a little later, so the array itself is polled until it holds one gift with
  // that code.
  await expect.poll(() => gifts).toMatchObject([{ channel_type: '0' }])
})

test('a form that opens asks for no costs; those on their way and those refused read --, and the notes are those of the last preview that was answered', async ({
  page,
}) => {
  const route = 'member.e_credit_to_credit1_info'
  const asked = listen(page, route)
  await open(page, 'tcangdan/exchange/apply', members.signed)
  await expect(page.getByText('手续费：3.00%')).toBeVisible()
  await flush(page)
  // The one request is the load of the form itself, with 1 as its number.
  expect(asked).toEqual([{ num: '1' }])
  // Changes the note alone. The fee for 10 still comes as 0.30, so the two can be told apart on
  // the screen.
  await amend(page, route, ({ info }) => (info.fee_ratio = '4.50'))
  const release = await hold(page, route)
  await enterAmount(page, 'E仓单转换数量', '10')
  await expect(page.getByText('￥--')).toBeVisible()
  await release()
  await expect(page.getByText('￥0.30')).toBeVisible()
  await refuse(page, route)
  // The 0 turns 10 into 100, whose preview is refused: the cost reads -- again, while the note
  // keeps the 4.50 of the last answer.
  await enterAmount(page, 'E仓单转换数量', '0')
  await expect(page.getByText('￥--')).toBeVisible()
  await expect(page.getByText('手续费：4.50%')).toBeVisible()
})

test('the withdrawal form works before the clearing centre has answered, and is silent about a refused load', async ({
  page,
}) => {
  // The release is not kept, so the centre stays silent for the whole test.
  await hold(page, 'member.get_sys_qs')
  await open(page, 'credit/withdraw', members.signed)
  await enterAmount(page, '提现金额', '20')
  // Set once the form is open, so it strikes the reload that follows the withdrawal.
  await refuse(page, 'member.get_userinfo', '系统繁忙')
  const reloaded = page.waitForResponse('**/*r=member.get_userinfo')
  await page.getByRole('button', { name: '确认提现' }).click()
  await confirmQuestion(page, '您确认提现吗？')
  await expect(page.getByText('提现申请提交成功')).toBeVisible()
  // The refused reload must have come and been dealt with before the absence of a message means
  // anything.
  await reloaded
  await flush(page)
  await expect(page.getByText(/系统繁忙|网络不给力/)).toHaveCount(0)
})

test('only cleared money can be withdrawn, whatever else the balance holds', async ({ page }) => {
  const sent = listen(page, 'member.withdraw_to_bank')
  // The centre reports 50.00 as cleared, so 51 is one too many, whatever the member's balance
  // says.
  await answer(page, 'member.get_sys_qs', { detail: { balance: '50.00' } })
  await open(page, 'credit/withdraw', members.signed)
  await expect(page.getByText('可提现：50.00元')).toBeVisible()
  await enterAmount(page, '提现金额', '51')
  await page.getByRole('button', { name: '确认提现' }).click()
  await expect(page.getByText('可用提现余额不足')).toBeVisible()
  expect(sent).toEqual([])
})

test('what has been withdrawn is not offered again while the clearing centre is silent', async ({ page }) => {
  const balance = (amount: string) =>
    amend(page, 'member.get_userinfo', ({ member }) => Object.assign(member, { balance: amount }))
  await balance('100.00')
  // Answers once and then steps aside, so that the later hold meets the next request.
  await answer(page, 'member.get_sys_qs', { detail: { balance: '100.00' } }, { times: 1 })
  await open(page, 'credit/withdraw', members.signed)
  await expect(page.getByText('可提现：100.00元')).toBeVisible()
  await hold(page, 'member.get_sys_qs')
  // The amendment added last takes precedence, so the member's balance reads 20.00 from now on.
  await balance('20.00')
  await comeBack(page)
  // The centre's last word was 100.00. With no newer one, the lower figure of the mall must win.
  await expect(page.getByText('可提现：20.00元')).toBeVisible()
})

test('no withdrawal is asked for before the mall has told its fee', async ({ page }) => {
  // Two refusals cover the load on opening and the one that the tap starts.
  await refuse(page, 'member.check_withdraw', '系统繁忙', 2)
  await open(page, 'credit/withdraw', members.signed)
  await enterAmount(page, '提现金额', '20')
  await page.getByRole('button', { name: '确认提现' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  // With the check answered, the same tap for the same 20 opens the question and names a fee of 6.
  await answer(page, 'member.check_withdraw', { is_first: 1 })
  await page.getByRole('button', { name: '确认提现' }).click()
  await expect(page.getByRole('dialog')).toContainText('手续费￥6')
})

test('after a withdrawal whose reload got lost, the next tap loads the fee before it asks', async ({ page }) => {
  const routes = ['member.get_userinfo', 'member.check_withdraw']
  const withdraw = page.getByRole('button', { name: '确认提现' })
  const lost = page.getByText('网络不给力')
  await open(page, 'credit/withdraw', members.signed)
  await enterAmount(page, '提现金额', '20')
  await withdraw.click()
  await expect(page.getByRole('dialog')).toContainText('手续费￥0.00')
  // Laid on while the question is open: the withdrawal itself gets through, but the reload after
  // it fails and the old fee of 0.00 is out of date.
  for (const route of routes) await drop(page, route)
  // Counts checks from here on: the lost reload makes 1, the load started by the next tap makes 2.
  const checks = listen(page, 'member.check_withdraw')
  await confirmQuestion(page, '您确认提现吗？')
  await expect(page.getByText('提现申请提交成功')).toBeVisible()
  await expect.poll(() => checks.length).toBe(1)

  await enterAmount(page, '提现金额', '30')
  // Both routes hang, so the load started by the tap is still out when the return starts another
  // one.
  const releases = await Promise.all(routes.map((route) => hold(page, route)))
  await withdraw.click()
  await expect.poll(() => checks.length).toBe(2)
  await comeBack(page) // which loads again, and overtakes the tap's own load
  for (const release of releases) await release()
  // The overtaken tap must end in this message; a question now could still show the old fee.
  await expect(lost).toHaveText('网络不给力，请稍后再试')
  await page.unrouteAll()
  await withdraw.click()
  // The next withdrawal costs 6, where the first was asked about at 0.00.
  await expect(page.getByRole('dialog').filter({ hasText: '您确认提现吗？' })).toContainText('手续费￥6')
})
