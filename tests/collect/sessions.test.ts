/*
 * Walks a member through the group-buying screens: booking a session, grabbing red packets, buying
 * insurance, and the detours over a missing address or an order's picture. Recorders and altered
 * replies are set up before the step whose request they concern, since a request already answered
 * would escape them. The recorded requests are then compared with what the screen says, so a
 * double payment shows even when the screen looks right.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  amend,
  answer,
  balanceOf,
  button,
  comeBack,
  confirmQuestion,
  doubleTap,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  hold,
  HOUR,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

/**
 * A locator is resolved at the time of use, so the same helper also finds the field after the
 * screen has been left and opened again.
 */
const count = (page: Page) => top(page).getByPlaceholder('请输入积分数量')

test('at any hour a session is booked for the fuel of the number typed last, and a second booking asks again', async ({
  page,
}) => {
  const bookings = listen(page, 'gather.pay.buy')
  await advanceMall(page, 11 * HOUR)
  await open(page, 'collect/index', members.signed)
  // Taken before the booking, as the base for the difference checked further down.
  const fuel = await balanceOf(page, 'fuel')
  await button(page, '立即参团').click()
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()

  // 1.5 is not a whole number and 101 is one above the allowance of 100. Either way the field is
  // emptied, so the next entry starts clean.
  for (const [typed, error] of [
    ['1.5', '请输入正确的积分数量'],
    ['101', '抱歉，您的可预约积分不足'],
  ] as const) {
    await count(page).fill(typed)
    await expect(page.getByText(error)).toBeVisible()
    await expect(count(page)).toHaveValue('')
  }

  // Typing 25 key by key asks for a preview of 2 and then of 25. Only the one for 2 is held, so it
  // arrives last. At 0.02 fuel a point it would say 0.04, and the question must still name the
  // 0.50 that belongs to 25.
  const releaseOlder = await hold(page, 'gather.pay.buy_check', ({ buy_num }) => buy_num === '2')
  await count(page).pressSequentially('25')
  await expect(top(page).getByText('预约需消耗0.50燃料')).toBeVisible()
  await releaseOlder()
  await button(page, '确认预约').click()
  await confirmQuestion(page, '确认使用25积分并消耗0.50燃料预约当前团购？')
  await enterTradePassword(page)
  await expect(top(page).getByText('25.00积分+0.50燃料')).toBeVisible()
  // balanceOf counts in hundredths here: 0.50 fuel on the screen is a difference of 50.
  expect(fuel - (await balanceOf(page, 'fuel'))).toBe(50)

  await page.goBack()
  await button(page, '预约参团').click()
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await count(page).fill('10')
  await expect(top(page).getByText('预约需消耗0.20燃料')).toBeVisible()
  await button(page, '确认预约').click()
  await confirmQuestion(page, '确认使用10积分')
  await enterTradePassword(page)
  // The first password sent the booking with repetition 0. The reply to it asks this question, and
  // agreeing takes a second password and sends repetition 1.
  await confirmQuestion(page, '近期内您已使用10积分并消耗0.20燃料成功预约过一笔团购')
  await enterTradePassword(page)
  await expect(top(page).getByText('10.00积分+0.20燃料')).toBeVisible()
  expect(bookings.map(({ buy_num, repetition }) => `${buy_num} ${repetition}`)).toEqual(['25 0', '10 0', '10 1'])
})

test('a booking is not confirmed on a refused preview, and after a lost reply the allowance tells', async ({
  page,
}) => {
  // The refusals are spent on the number 30, so that the preview for 20 further down can succeed.
  await refuse(page, 'gather.pay.buy_check', '燃料不足', 2)
  await dropReply(page, 'gather.pay.buy')
  await open(page, 'collect/join?id=50000', members.signed)
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await count(page).fill('30')
  await expect(page.getByText('燃料不足')).toBeVisible()
  await button(page, '确认预约').click()
  // An absent question counts as hidden at once, so one that opens wrongly must first get the time
  // to appear.
  await flush(page)
  await expect(page.getByText('预约当前团购？')).toBeHidden()

  await count(page).fill('20')
  await button(page, '确认预约').click()
  await confirmQuestion(page, '确认使用20积分')
  await enterTradePassword(page)
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // The lost reply leaves the outcome open to the member. The allowance settles it: 100 less the
  // 20 booked is 80.
  await expect(top(page).getByText('当前可预约积分：80.00')).toBeVisible()
})

test('what the server objects to is told once, not with every try to see the sale begin', async ({ page }) => {
  const previews = listen(page, 'gather.pay.buy_check')
  // The clock must be replaced before the page loads, or the countdown and the messages would run
  // on real time.
  await page.clock.install()
  // The callback below reads this object whenever it alters a reply, so changing left_time later
  // changes what the next reply says.
  const session = { status_type: 1, left_time: 60 }
  await amend(page, 'gather.get_session_detail', (result) => Object.assign(result.session, session))
  await refuse(page, 'gather.pay.buy_check', '团购未开始')
  await open(page, 'collect/join?id=50000', members.signed)
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await count(page).fill('10')
  await expect(page.getByText('团购未开始')).toBeVisible()
  // Runs the timers for three seconds, so that the first message goes away by itself and cannot be
  // mistaken for a second one.
  await page.clock.runFor(3000)
  await expect(page.getByText('团购未开始')).toBeHidden()

  session.left_time = 0
  // Covers the 60 seconds that the session had left when it was loaded.
  await page.clock.fastForward(60_000)
  // The first preview came from typing 10, the second from the sale beginning.
  await expect.poll(() => previews.length).toBe(2)
  await expect(top(page).getByText('预约需消耗--燃料')).toBeVisible() // it has been answered
  await flush(page)
  // Looks a single time on purpose. A retrying check for hidden would wait until a wrongly
  // repeated message had faded, and pass.
  expect(await page.getByText('团购未开始').isVisible()).toBe(false)
})

test('a repeated booking whose fuel has risen meanwhile is not paid before the member has read that', async ({
  page,
}) => {
  const bookings = listen(page, 'gather.pay.buy')
  await open(page, 'collect/join?id=50000', members.signed)
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await count(page).fill('10')
  await expect(top(page).getByText('预约需消耗0.20燃料')).toBeVisible()
  await button(page, '确认预约').click()
  await confirmQuestion(page, '预约当前团购？')
  // The question is already confirmed at 0.20 fuel. Changing the replies only now makes the fee
  // rise between that consent and the repeated booking.
  await answer(page, 'gather.pay.buy', {}, { status: -2 })
  await amend(page, 'gather.pay.buy_check', (result) => (result.loss_fuel = '0.90'))
  // Keeps the reload of the session pending until the member has agreed to the repetition, so the
  // new fee arrives after that answer.
  const release = await hold(page, 'gather.get_session_detail')
  await enterTradePassword(page)
  await confirmQuestion(page, '近期内您已使用10积分')
  await release()
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  // The consent was given for 0.20, so no password may be asked until the question has named 0.90.
  await expect(page.getByLabel('交易密码')).toBeHidden()
  await button(page, '确认预约').click()
  await confirmQuestion(page, '并消耗0.90燃料预约当前团购？')
  await enterTradePassword(page)
  // The stopped attempt sent nothing. The booking after it carries repetition 1 at once, because
  // the member has already agreed to repeat.
  await expect.poll(() => bookings.map(({ repetition }) => repetition)).toEqual(['0', '1'])
})

test('a repeated booking whose reply got lost is asked about once more', async ({ page }) => {
  const bookings = listen(page, 'gather.pay.buy')
  await open(page, 'collect/join?id=50000', members.signed)
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await count(page).fill('10')
  await expect(top(page).getByText('预约需消耗0.20燃料')).toBeVisible()
  const book = async () => {
    await button(page, '确认预约').click()
    await confirmQuestion(page, '预约当前团购？')
    await enterTradePassword(page)
  }
  await answer(page, 'gather.pay.buy', {}, { status: -2 })
  await book()
  await expect(page.getByText('近期内您已使用10积分')).toBeVisible()
  // Set once the first reply has raised the question, so it is the repeated request that gets
  // lost.
  await drop(page, 'gather.pay.buy', 1)
  await confirmQuestion(page, '近期内您已使用10积分')
  await enterTradePassword(page)
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await book()
  await confirmQuestion(page, '可能已经成功，确认再次提交？')
  await expect(page.getByText('近期内您已使用10积分')).toBeVisible()
  // Three passwords make three requests: the first booking, the repetition that got lost, and the
  // one sent after the warning. The last keeps repetition 1.
  expect(bookings.map(({ repetition }) => repetition)).toEqual(['0', '1', '1'])
})

test('two taps grab one red packet, an empty one says so, and insurance is paid once', async ({ page }) => {
  const grabs = listen(page, 'gather.pack.grab')
  // Counted down for every session in every reply, so the sums differ with each load even if this
  // member grabs nothing.
  let pool = 9000 // others grab as well
  await amend(page, 'gather.get_session_list', ({ list }) => {
    for (const session of list) session.pack_sum = pool--
  })
  await open(page, 'collect/index', members.signed)
  await button(page, '抢红包').first().click()
  // Holds back the list that is loaded after the grab. It is let go while the next packet is open,
  // which must survive the fresh data.
  const releasePools = await hold(page, 'gather.get_session_list')
  await doubleTap(button(page, '開'))
  await expect(page.getByText('已存入团购收益，可用于参与团购')).toBeVisible()
  expect(grabs).toHaveLength(1)
  await button(page, '返回').click()

  await button(page, '抢红包').last().click()
  await releasePools()
  await button(page, '開').click()
  await expect(page.getByText('手慢了，红包派完了')).toBeVisible()
  await expect(button(page, '開')).toBeHidden()
  // A click goes to the middle of an element by default, where the packet lies. The offset hits
  // the bare shade near the corner instead.
  await top(page)
    .locator('.van-overlay:visible')
    .click({ position: { x: 20, y: 120 } })

  await button(page, '购买保险').click()
  // With the new list held back, the card still offers the insurance just paid for, so the
  // question can be opened again. Once the list arrives, both the question and the offer have to
  // go.
  const releaseSessions = await hold(page, 'gather.get_session_list')
  await button(page, '去投保(2.00积分)').click()
  await expect(page.getByText('投保成功')).toBeVisible()
  await button(page, '购买保险').click()
  await releaseSessions()
  await expect(button(page, '去投保(2.00积分)')).toBeHidden()
  await expect(button(page, '购买保险')).toBeHidden()
  await top(page).getByText('我的保险').click()
  await expect(top(page).getByText('投保场次 CC50001')).toBeVisible()
})

test('the question about an insurance names the price that came while the member was away', async ({ page }) => {
  await open(page, 'collect/index', members.signed)
  await button(page, '购买保险').click()
  await expect(button(page, '去投保(2.00积分)')).toBeVisible()
  // Changed while the question is already open at 2.00, so only a reload on coming back can bring
  // the 50.00.
  await amend(page, 'gather.get_session_list', ({ list }) =>
    list.forEach((session: object) => Object.assign(session, { insure_num: '50.00' })),
  )
  await comeBack(page)
  await expect(button(page, '去投保(50.00积分)')).toBeVisible()
})

test('insurance whose reply got lost is not paid for again', async ({ page }) => {
  const purchases = listen(page, 'gather.insurance.insure')
  await open(page, 'collect/index', members.signed)
  await button(page, '购买保险').click()
  await dropReply(page, 'gather.insurance.insure', 1)
  // The reload after the purchase fails too, so the card goes on offering insurance that the
  // member may already have. The next tap has to find that out without a second purchase.
  await drop(page, 'gather.get_session_list', 1)
  await button(page, '去投保(2.00积分)').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '购买保险').click()
  await expect(page.getByText('当前已不可投保')).toBeVisible()
  await expect(button(page, '购买保险')).toBeHidden()
  expect(purchases).toHaveLength(1)
})

test('a member without an address is asked for one, and hears why a session cannot be pre-booked', async ({ page }) => {
  await open(page, 'collect/index', members.unverified)
  await expect(page.getByText('检测到您当前暂无默认收货地址')).toBeVisible()
  // Stands in for filling in the form: on the way back the member simply has an address, and the
  // request for one no longer blocks the booking.
  await amend(page, 'member.address.get_list', (result) => (result.list = [{ id: 1 }]))
  await button(page, '去添加').click()
  await expect(page).toHaveURL(/address\/edit/)
  await page.goBack()
  await button(page, '预约参团').click()
  await expect(page.getByText('持有T仓单后才能预约该场次')).toBeVisible()
})

test('the picture of a booking opens its goods, and not the booking as well', async ({ page }) => {
  await open(page, 'collect/order/list?cur=4', members.signed)
  // Exactly one order is needed here, as the click on its picture would fail if the locator
  // matched several.
  await expect(top(page).locator('article.order')).toHaveCount(1)
  await top(page).locator('article.order img').click()
  await expect(button(page, '兑换中心')).toBeVisible()
  // A single step back must land on the list again. Had the booking opened along with the goods,
  // its button would not be found there.
  await page.goBack()
  await button(page, '更多信息').click()
  await expect(top(page).getByText('1件 云南高山蓝莓')).toBeVisible()
})
