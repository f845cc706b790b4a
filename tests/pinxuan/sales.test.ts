/*
 * Follows pinxuan goods from purchase through sale, settlement, store, gift, exchange and
 * delivery, and covers the fee, placement and reservation screens next to them. Tests mostly set
 * up recorders and altered answers first, then act as the member, and finally compare the recorded
 * calls with what the screen says. Answers are changed, dropped or replaced per call name, and
 * this must be in place before the step that triggers the call. Where time matters, the page's
 * clock is installed before the screen opens and moved by hand.
 */
import type { Page } from '@playwright/test'
import {
  advance,
  advanceMall,
  amend,
  answer,
  button,
  choose,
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
  switchMember,
  test,
  top,
} from '../support'

const card = (page: Page) => top(page).locator('article').first()
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name }).click()
/**
 * Limited to the dialog because the screen behind it can carry a button with similar words. The
 * exact match keeps 确认 from also finding 确认出售.
 */
const tap = (page: Page, name: string) =>
  top(page).getByRole('dialog').getByRole('button', { name, exact: true }).click()

/**
 * Triggers the payment three times, by a double tap and by Enter. Callers must check that a single
 * call went out.
 */
async function payWithField(page: Page) {
  await page.getByPlaceholder('请输入交易密码').fill('123456')
  await doubleTap(button(page, '确认支付'))
  await page.keyboard.press('Enter')
}

test('goods are bought once in a session, listed, and sold', async ({ page }) => {
  const payments = listen(page, 'ryb.pay.pay')
  await open(page, 'pinxuan/index', members.signed)
  await top(page).getByText('品牌专场').click()
  // Read before the purchase, as the title is what identifies the goods in the lists that follow.
  const title = (await top(page).locator('article.row h3').first().textContent())!
  await button(page, '立即抢购').first().click()
  await button(page, '确认提交').click()
  await payWithField(page)
  await expect(page).toHaveURL(/sale\/index/)
  expect(payments).toHaveLength(1)
  await expect(card(page)).toContainText(title)

  await card(page).getByRole('button', { name: '出售', exact: true }).click()
  await tap(page, '确认出售')
  await expect(page.getByText('恭喜您，出售成功')).toBeVisible()
  await tab(page, '出售中')
  await expect(card(page)).toContainText(title)
  // The listing is sold by the passing of time on the mall's side; a minute is enough to move it
  // to the finished tab.
  await advanceMall(page, MINUTE)
  await tab(page, '已完成')
  await expect(card(page)).toContainText(title)
})

test('exchange goods need a session, and a full one offers the queue', async ({ page }) => {
  const listings = listen(page, 'ryb.order.sale_order_put')
  await open(page, 'pinxuan/sale/detail?id=71003', members.signed)
  await button(page, '出售').click()
  // Confirmed without a session on purpose. The two calls expected at the end show that this tap
  // sent nothing.
  await tap(page, '确认出售')
  await expect(page.getByText('请选择出售场次')).toBeVisible()
  await page.getByText('出售场次：').click()
  await page.getByRole('radio', { name: '上午场' }).click()
  await tap(page, '确认出售')
  await expect(page.getByText('上午场 挂售额度已满，是否继续排单挂单！')).toBeVisible()
  await tap(page, '等待排队挂单')
  await expect(top(page).getByRole('heading', { name: '排队中' })).toBeVisible()
  // The first call goes out with an empty is_sub_put and meets the full session; the second
  // repeats it with '1' once the member agrees to queue.
  expect(listings).toEqual(
    ['', '1'].map((is_sub_put) => ({ order_goods_id: '71003', session_log_id: '201', is_sub_put })),
  )
})

test('a listing that is posted at once asks before it takes a pledge, and its buttons answer after a lost reload', async ({
  page,
}) => {
  const listings = listen(page, 'ryb.order.sale_order_put')
  const pledge = { put_loss_e_credit: '3', put_loss_e_credit_price: '120.00' }
  // The pledge is written into the mall's own answer, so the other fields stay real. It has to be
  // set before the tap on 出售 that shows the dialog.
  await amend(page, 'ryb.order.sale_order_put_detail', ({ detail }) => Object.assign(detail, pledge))
  await open(page, 'pinxuan/sale/detail?id=71002', members.signed)
  await button(page, '出售').click()
  await expect(page.getByRole('dialog')).toContainText('需质押E仓单：3个 价值：¥120.00')
  // Opening the question alone must not list the goods, because confirming costs the member a
  // pledge.
  expect(listings).toEqual([])

  // Loses the next load of the order, so the screen still holds the old state after the listing
  // succeeded.
  await drop(page, 'ryb.order.sale_order_detail', 1)
  await tap(page, '确认')
  await expect(page.getByText('您的商品被幸运交收')).toBeVisible()
  await tap(page, '确认')
  // The stale button is tapped once more. It has to bring up the finished order and not a second
  // listing, which the count of one confirms.
  await button(page, '出售').click()
  await expect(top(page).getByRole('heading', { name: '已完成' })).toBeVisible()
  expect(listings).toHaveLength(1)
})

test('a listing whose fee has changed since the member saw it goes out only once the new one is confirmed', async ({
  page,
}) => {
  const listings = listen(page, 'ryb.order.sale_order_put')
  await page.clock.install()
  await open(page, 'pinxuan/sale/detail?id=71003', members.signed)
  await button(page, '出售').click()
  await page.getByText('出售场次：').click()
  await page.getByRole('radio', { name: '下午场' }).click()
  // Changes the fee only after the dialog has shown the earlier one, so that the member's view is
  // out of date.
  await amend(page, 'ryb.order.sale_order_put_detail', ({ detail }) => (detail.put_loss_credit_px = '9.99'))
  // Lets a little more than a minute pass, after which the confirmation meets the new fee. The
  // first tap then only shows 9.99, and the second one lists the goods.
  await page.clock.fastForward(MINUTE + 1000)
  await tap(page, '确认出售')
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  await expect(top(page).getByRole('dialog')).toContainText('需消耗品宣手续费：¥9.99')
  expect(listings).toEqual([])
  await tap(page, '确认出售')
  await expect(page.getByText('恭喜您，出售成功')).toBeVisible()
  expect(listings).toHaveLength(1)
})

test('a settled order leads to the store, whose activation keeps its orders over a reload', async ({ page }) => {
  const previews = listen(page, 'ryb.order.end_order_dispose_detail')
  const disposals = listen(page, 'ryb.order.end_order_dispose')
  await open(page, 'pinxuan/sale/detail?id=71002', members.signed)
  await button(page, '出售').click()
  await expect(page.getByText('您的商品被幸运交收')).toBeVisible()
  await tap(page, '前往交收库查看')

  // The boxes are ticked out of list order. The exact order_id string below pins the sequence in
  // which the ids are sent.
  for (const n of [3, 1, 2]) await top(page).getByRole('checkbox', { name: '选择' }).nth(n).click()
  await expect(top(page).getByText('已选3件')).toBeVisible()
  await expect(top(page).getByText('￥287.90')).toBeVisible() // 89.00, 129.00 and 69.90
  await button(page, '批量激活').click()
  // No way of paying is chosen yet, so this tap must be stopped by a hint; disposals holds a
  // single call at the end.
  await tap(page, '确认激活')
  await expect(page.getByText('请选择激活消耗方式')).toBeVisible()
  await page.getByRole('radio', { name: 'E仓单' }).click()
  await tap(page, '确认激活')
  await button(page, '忘记密码?').click()
  await expect(page).toHaveURL(/tradepwd/)
  // After the detour the activation must still stand, with its orders and the chosen way. Only one
  // preview is expected in total, so coming back may not ask for another.
  await page.goBack()
  await enterTradePassword(page)
  await expect(page.getByText('激活成功')).toBeVisible()

  const order = { order_id: '72008,72007,72006', dispose_type: '2' }
  expect(previews).toEqual([order])
  expect(disposals).toEqual([{ ...order, appreciate_type: 'e_credit', pay_pass: '123456' }])
  // Four orders could be ticked and three were activated, which leaves one.
  await expect(top(page).getByRole('checkbox', { name: '选择' })).toHaveCount(1)
})

test('an order that is given away changes lists, and a blacklisted member has no gift button', async ({ page }) => {
  await open(page, 'pinxuan/jiaoshou/index', members.signed)
  // The full text with the order number is kept, as it is looked for in the lists of both the
  // giver and the receiver.
  const number = (await card(page).getByText('订单号：').textContent())!
  await card(page).getByRole('button', { name: '转赠' }).click()
  await page.getByLabel('转赠用户').fill(members.verified)
  await button(page, '确认转赠').click()
  await confirmQuestion(page, '您确认要转赠当前订单吗？')
  await enterTradePassword(page)
  await expect(top(page).locator('article')).toHaveCount(2)
  await expect(top(page).getByText(number)).toBeHidden()

  await switchMember(page, members.verified, 'pinxuan/jiaoshou/index')
  await expect(card(page)).toContainText(number)
  await switchMember(page, members.blocked, 'pinxuan/jiaoshou/index')
  await expect(button(page, '提货交收').first()).toBeVisible()
  // A count of zero would also hold before the buttons are drawn. Waiting for another button and
  // then for pending work makes the absence mean something.
  await flush(page)
  await expect(button(page, '转赠')).toHaveCount(0)
})

test('the gift screen does not show one order and give another', async ({ page }) => {
  await open(page, 'pinxuan/jiaoshou/index', members.signed)
  await card(page).getByRole('button', { name: '转赠' }).click()
  await expect(button(page, '确认转赠')).toBeVisible()
  await page.goBack()
  // The gift screen was last open for the first card, and this link names order 72006. The member
  // must land on the list, without a gift form that could mix the two.
  await (await linkTo(page, 'pinxuan/jiaoshou/gift/apply?id=72006')).click()
  await expect(page).toHaveURL(/jiaoshou\/index/)
  await expect(button(page, '确认转赠')).toBeHidden()
})

// The const assertion keeps every row a tuple, so way and confirm stay strings and list stays a
// pattern. Without it each would be typed as either.
for (const [way, confirm, list] of [
  ['立即兑换', '确认兑换', /sale\/index/],
  ['立即提货', '确认提货', /order\/index/],
] as const)
  test(`${way} is paid once and ends on its own list`, async ({ page }) => {
    const payments = listen(page, 'ryb.pay.dh_pay')
    await open(page, 'pinxuan/exchange/goods?id=1005', members.signed)
    const title = (await top(page).locator('.head h2').textContent())!
    await button(page, way).click()
    await button(page, confirm).click()
    await payWithField(page)
    await expect(page).toHaveURL(list)
    await expect(card(page)).toContainText(title)
    expect(payments).toHaveLength(1)
  })

test('the address of an order is changed, starting from its own', async ({ page }) => {
  await open(page, 'pinxuan/order/detail?id=70004', members.signed)
  await button(page, '修改').click()
  // Exactly one address is marked before anything is tapped: the one the order already has.
  await expect(top(page).locator('[aria-pressed=true]')).toHaveCount(1)
  const other = top(page).locator('[aria-pressed=false]').first()
  // The name must be read before the click. The locator is evaluated anew on each use, and once
  // tapped this card is no longer among the unpressed ones.
  const name = (await other.locator('b span').textContent())!
  await other.click()
  await button(page, '确认修改').click()
  await expect(page).toHaveURL(/order\/detail/)
  await expect(top(page).getByText(name)).toBeVisible()
})

test('an address that was chosen and then deleted is not sent', async ({ page }) => {
  const updates = listen(page, 'ryb.order.update_address')
  await open(page, 'pinxuan/order/address?orderid=70004&id=301', members.signed)
  // Finds the card by its pressed button and not by position, so after the deletion a count of
  // zero also says that no other address was marked in its place.
  const marked = top(page).locator('article', { has: page.locator('[aria-pressed=true]') })
  await marked.getByRole('button', { name: '删除' }).click()
  await confirmQuestion(page, '确认删除当前选中地址？')
  await expect(marked).toHaveCount(0)
  await button(page, '确认修改').click()
  await expect(page.getByText('请先选择需要修改的收货地址')).toBeVisible()
  expect(updates).toEqual([])
})

test('returned goods go out with the name and the code of the courier that was chosen', async ({ page }) => {
  const sent = listen(page, 'ryb.refund.express')
  // Replaces the couriers with two known ones. Choosing the second rules out a screen that simply
  // sends the first.
  await amend(page, 'ryb.refund.getrefund', (result) => {
    result.express_list = [
      { name: '顺丰速运', express: 'shunfeng' },
      { name: '中通快递', express: 'zhongtong' },
    ]
  })
  await open(page, 'pinxuan/order/progress?id=70002', members.signed)
  await button(page, '填写快递单号').click()
  await choose(page, '快递公司', '中通快递')
  await page.getByPlaceholder('请填写快递单号').fill('ZT1001')
  await button(page, '提交快递单号').click()
  // The tap does not wait for the call, so the array is polled. Other fields in the payload are
  // allowed.
  await expect.poll(() => sent).toMatchObject([{ express: 'zhongtong', expresscom: '中通快递', expresssn: 'ZT1001' }])
})

test('fee credit is bought in hundreds, once, after a question that names the money', async ({ page }) => {
  const purchases = listen(page, 'ryb.buy_credit_px')
  await open(page, 'pinxuan/fee/buy', members.signed)
  await expect(page.getByText('需以100倍整数购买')).toBeVisible()
  // Typing 5 gives 500, as the amount goes in hundreds. With no keys typed in the second round the
  // field must still read 500.
  for (const keys of ['5', '']) {
    await enterAmount(page, '购买数量', keys)
    await expect(page.getByLabel('购买数量')).toHaveValue('500')
  }
  await page.getByLabel('交易密码').fill('123456')
  // A double tap here may open only one question and must send nothing; the purchase goes out from
  // the question, which is double tapped as well.
  await doubleTap(button(page, '立即购买'))
  const question = page.getByRole('dialog').filter({ hasText: '您确认购买品宣手续费吗？' })
  await expect(question).toContainText('￥500')
  await flush(page)
  expect(purchases).toEqual([])
  await doubleTap(question.getByRole('button', { name: '确认' }))
  await expect(page.getByText('恭喜您，购买成功')).toBeVisible()
  expect(purchases).toEqual([{ buy_num: '500', pay_pwd: '123456' }])
})

test('a placement names only the user whom the member has chosen', async ({ page }) => {
  const placements = listen(page, 'ryb.placement_user')
  await answer(page, 'ryb.placement_user', {})
  // Two users share a nickname and a third has none, so only the id can tell which one was chosen.
  await answer(page, 'ryb.placement_user_list', {
    list: [
      { id: 1, nickname: '阿禾' },
      { id: 2, nickname: '阿禾' },
      { id: 3, nickname: '' },
    ],
  })
  // A name in the address does not count as a choice, even one that matches users in the list.
  for (const detail of ['', '阿禾']) {
    // Leaving the app altogether drops what it holds in memory, so the second round starts fresh.
    await page.goto('about:blank')
    await open(page, `pinxuan/team/set?detail=${detail}`, members.signed)
    await page.getByLabel('安置到').fill(members.verified)
    await top(page).getByRole('button', { name: '确认', exact: true }).click()
    await expect(page.getByText('请先选择安置用户')).toBeVisible()
  }

  // The picker reopens on the second namesake, not on the first.
  const picker = top(page).locator('.van-picker')
  const second = picker.getByRole('option', { name: '阿禾' }).nth(1)
  // The first round chooses the second namesake, the second only reopens the picker and confirms.
  // A picker that looked up the choice by name would jump to id 1.
  for (const isFirstTime of [true, false]) {
    await top(page).locator('.van-cell', { hasText: '用户' }).click()
    if (isFirstTime) await second.click()
    await expect(second).toHaveClass(/selected/)
    await picker.getByRole('button', { name: '确认' }).click()
    await expect(picker).toBeHidden()
  }
  await top(page).getByRole('button', { name: '确认', exact: true }).click()
  // The single entry with id 2 also shows that the earlier taps without a chosen user sent
  // nothing.
  await expect.poll(() => placements).toEqual([{ placement_user_id: '2', placement_by_mobile: members.verified }])
})

test('reserved listing quota is settled when its countdown ends, and going back from that leads home', async ({
  page,
}) => {
  await page.clock.install()
  await open(page, 'pinxuan/index', members.signed)
  await top(page).getByText('预约挂售额度').click()
  // One hundredth above the limit of 500.00, the smallest amount that must be refused.
  await page.getByRole('textbox', { name: '预约挂售额度' }).fill('500.01')
  await button(page, '确认预约').click()
  await expect(page.getByText('您最多可参与预约挂售额度为500.00')).toBeVisible()
  await page.getByRole('textbox', { name: '预约挂售额度' }).fill('100')
  // The reservation is lost once. The amount has to stay in the field so that the member can send
  // it again after checking.
  await drop(page, 'ryb.sub_limit', 1)
  await button(page, '确认预约').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await flush(page)
  await expect(page.getByRole('textbox', { name: '预约挂售额度' })).toHaveValue('100')
  await button(page, '确认预约').click()
  await expect(top(page).getByText('距离结算倒计时')).toBeVisible()
  await advance(page, 2 * MINUTE)
  await expect(page.getByText('结算额度：80.00')).toBeVisible()
  // The settlement took the place of the reservation, so going back must reach the home screen and
  // not a countdown that has ended.
  await page.goBack()
  await expect(top(page).getByText('品宣规则')).toBeVisible()
})

test('a reservation leaves the time until its settlement as it is, also where nothing loads after it', async ({
  page,
}) => {
  const route = 'ryb.sub_limit_detail'
  await page.clock.install()
  // Fixes the time left at 3600 seconds, so the expected countdown can be worked out.
  await answer(page, route, { detail: { status: 2, left_time: 3600, is_sub: 0, sub_limit_num_max: '500.00' } })
  await open(page, 'pinxuan/yuyue/index', members.signed)
  await expect(top(page).getByRole('timer')).toBeVisible()
  // Half of the hour passes, leaving about 30 minutes.
  await page.clock.fastForward(30 * MINUTE)
  // Without a count the drop stays in force, so the screen has to show the reservation from what
  // it already knows.
  await drop(page, route)
  await button(page, '确认预约').click()
  await expect(top(page).getByText('已预约')).toBeVisible()
  // Accepts 00:30 or 00:2x, as a few seconds may have gone by. A countdown started afresh from
  // 3600 would show about an hour.
  await expect(top(page).getByRole('timer')).toHaveText(/^00:(2|30)/)
})
