/*
 * Drives the app in a real browser to see what becomes of an order, sale or payment when the
 * member goes back, reloads or loses the answer before the outcome is known. Listeners and the
 * holds, losses or refusals of replies are set before the tap they concern; set later, they would
 * miss the request. The array that a listener returns goes on filling, and its length at the end
 * tells whether anything went out twice or at all. Screens lie on one another, so many lookups go
 * through the top one.
 */
import type { Page } from '@playwright/test'
import {
  button,
  comeBack,
  confirmQuestion,
  drop,
  dropReply,
  expect,
  flush,
  goAway,
  hold,
  holdReply,
  linkTo,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

/** The browser's way back to the screen on top takes until the returned function is called. */
async function holdReturn(page: Page) {
  // An own `go` on `history` hides the inherited one and merely notes the steps. The handle keeps
  // that array within reach, so that the returned function can replay it later.
  const held = await page.evaluateHandle(() => {
    const held: number[] = []
    history.go = (steps) => void held.push(steps!)
    return held
  })
  return () =>
    held.evaluate((held) => {
      // Deleting the own property uncovers the inherited method. This must come before the loop,
      // or the replayed steps would be noted again instead of travelled.
      Reflect.deleteProperty(history, 'go')
      held.forEach((steps) => history.go(steps))
    })
}

test('whoever has sent an order stays until it is answered, whichever way they try to leave', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  const release = await hold(page, 'order.create.submit')
  await open(page, 'goods/goods?id=1084', members.signed)
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  await page.goto('/#/pages/order/confirm?goodsid=1084&total=1')
  await top(page).getByRole('button', { name: '提交订单' }).click()

  const told = page.getByText('正在提交，请稍候')
  // Waiting for the notice to vanish matters as much as seeing it: the next attempt would
  // otherwise pass on the notice left by the one before.
  const isTold = async () => {
    await expect(told).toBeVisible()
    await expect(told).toBeHidden()
  }
  // The tap goes to coordinates 30 pixels inside the arrow's corner, so it reaches whatever lies
  // on top there. A locator's click would wait until the button itself could receive it.
  const arrow = (await top(page).getByRole('button', { name: '返回' }).boundingBox())!
  await page.touchscreen.tap(arrow.x + 30, arrow.y + 30)
  await isTold()
  // A drag from x 3 to x 300 at one height is the swipe from the left edge; the five steps give
  // the page a path to follow.
  await page.mouse.move(3, 400)
  await page.mouse.down()
  await page.mouse.move(300, 400, { steps: 5 })
  await page.mouse.up()
  await isTold()
  await page.goBack()
  await isTold()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()

  // The reply comes while the browser is still on its way back to this screen.
  const returnNow = await holdReturn(page)
  // The order of these three makes the race: the browser has gone back, the reply arrives while
  // the step forward is still withheld, and then that step is let through.
  await page.goBack()
  await release()
  await returnNow()
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
  await flush(page)
  // One step back from the cashier must reach the goods, so the finished confirm screen may not be
  // left in between.
  await page.goBack()
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  expect(orders).toHaveLength(1)
})

test('a sale whose costs still load when the member goes back is not sent', async ({ page }) => {
  const listings = listen(page, 'ryb.order.sale_order_put')
  // What is held is the preview with the costs; the listener above watches the route that would
  // really put up the sale.
  const release = await hold(page, 'ryb.order.sale_order_put_detail')
  await open(page, 'tabbar/index', members.signed)
  await page.goto('/#/pages/pinxuan/sale/detail?id=71002')
  await top(page).getByRole('button', { name: '出售' }).click()
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  await release()
  // An absence can be checked only once the costs have arrived and whatever they set off has had
  // its chance.
  await flush(page)
  expect(listings).toEqual([])
})

test('a payment that the member has agreed to repeat is not sent once the member has gone back', async ({ page }) => {
  const purchases = listen(page, 'auction.pay.buy')
  await open(page, 'tabbar/index', members.signed)
  await page.goto('/#/pages/bid/confirm?id=21001&type=2')
  await drop(page, 'auction.pay.buy', 1)
  await button(page, '提交订单').click()
  await confirmQuestion(page, '请确认摘挂订单')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '提交订单').click()
  await expect(page.getByText('确认再次支付？')).toBeVisible()
  // From here a check of the order stays unanswered until the release below, by which time the
  // member has already left the screen.
  const release = await hold(page, 'auction.check_order')
  await comeBack(page)
  await confirmQuestion(page, '确认再次支付？')
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  await release()
  await flush(page)
  // The one request is the lost first try; the agreed repeat would make it two.
  expect(purchases).toHaveLength(1)
})

test('a payment that was out as the page was loaded anew is not repeated unasked', async ({ page }) => {
  const purchases = listen(page, 'auction.pay.buy')
  await open(page, 'bid/confirm?id=21001&type=2', members.signed)
  await hold(page, 'auction.pay.buy')
  await button(page, '提交订单').click()
  await confirmQuestion(page, '请确认摘挂订单')
  // The reload must wait until the payment has really left, or there would be nothing to be unsure
  // about.
  await expect.poll(() => purchases.length).toBe(1)
  await page.reload()
  // In round one the count is still 1 when the question shows, so the tap alone sent nothing. The
  // yes sends the second payment, which is refused, and round two must ask again at a count of 2.
  for (const tries of [1, 2]) {
    await button(page, '提交订单').click()
    await expect(page.getByText('确认再次支付？')).toBeVisible()
    expect(purchases).toHaveLength(tries)
    await refuse(page, 'auction.pay.buy', '交易密码错误', 1)
    await confirmQuestion(page, '确认再次支付？')
  }
})

test('nor is an order whose answer came in the background, before the phone dropped the page', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  await open(page, 'order/confirm?goodsid=1084&total=1', members.signed)
  const answerNow = await holdReply(page, 'order.create.submit')
  await button(page, '提交订单').click()
  await expect.poll(() => orders.length).toBe(1)
  await goAway(page)
  // The answer reaches a page in the background and the reload follows at once, so the new page
  // has to ask although a reply did come.
  await answerNow()
  await page.reload()
  await button(page, '提交订单').click()
  await expect(page.getByText('可能已经下单')).toBeVisible()
  expect(orders).toHaveLength(1)
})

test('a lost order casts no doubt on other goods, nor does their order settle what became of it', async ({ page }) => {
  async function order(goodsid: number) {
    await open(page, `order/confirm?goodsid=${goodsid}&total=1`, members.signed)
    await button(page, '提交订单').click()
  }
  // Just one reply is lost: that of the first order for 1084. The order for 1064 gets through to
  // the payment page, and 1084 must still be asked about afterwards.
  await dropReply(page, 'order.create.submit', 1)
  await order(1084)
  await expect(page.getByText('查看是否已下单')).toBeVisible()
  await order(1064)
  await expect(page).toHaveURL(/pay\/pay/)
  await order(1084)
  await expect(page.getByText('可能已经下单')).toBeVisible()
})

test('a refused second try does not settle what became of the first', async ({ page }) => {
  await open(page, 'fshop/order/confirm?goodsid=1002&optionid=0&total=2', members.signed)
  await dropReply(page, 'f_shop.order.create', 1)
  await button(page, '确认').click()
  await expect(page.getByText('查看是否已下单')).toBeVisible()
  await button(page, '确认').click()
  await expect(page.getByText('可能已经下单')).toBeVisible()
  for (const route of ['f_shop.order.create', 'f_shop.order.create_detail']) await refuse(page, route, '库存不足')
  // The wait is set up before the yes, since the preview might otherwise be answered before anyone
  // listens.
  const preview = page.waitForResponse(/create_detail/)
  await confirmQuestion(page, '可能已经下单')
  await preview
  await button(page, '确认').click()
  // The `s` flag lets the dot match a line break between the refusal and the advice.
  await expect(page.locator('.van-toast')).toHaveText(/库存不足.*请先核对是否已经成功/s)
})

/** Runs in the page, and tells how many screens still slide in: a transition may begin late. */
function finishAnimations() {
  // `finish()` throws on an animation without an end, so endless ones are left running.
  const isEndless = ({ effect }: Animation) => effect!.getComputedTiming().endTime === Infinity
  for (const animation of document.getAnimations()) if (!isEndless(animation)) animation.finish()
  return document.querySelectorAll('.push-enter-active').length
}

for (const [screen, order, field] of [
  ['pingou/order/confirm?goodsid=1001&playid=1', '提交订单', '请输入支付密码'],
  ['pinxuan/exchange/order/confirm?goodsid=1005&total=1&type=1', '确认兑换', '请输入交易密码'],
] as const)
  test(`a password that was typed and not used goes with its popup: ${screen}`, async ({ page }) => {
    await open(page, 'tabbar/index', members.signed)
    await (await linkTo(page, screen)).click()
    await button(page, order).click()
    const password = top(page).getByPlaceholder(field)
    await password.fill('123456')
    await page.goBack()
    // Seeing the field go first makes sure that the empty one found below belongs to the popup
    // opened anew.
    await expect(password).toBeHidden()
    await button(page, order).click()
    await expect(password).toBeVisible()
    await expect(password).toHaveValue('')
  })

test('a back press does not close a screen that is still sliding in', async ({ page }) => {
  await open(page, 'more/index', members.signed)
  const entry = top(page).getByRole('button', { name: '品宣' })
  await expect(entry).toBeVisible()
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  // A slide of 600 seconds is certain to be under way at the back press. The doubled `:root`
  // outweighs a plain `:root` rule that sets the same property.
  await page.addStyleTag({ content: ':root:root { --slide: 600s }' })
  await entry.click()
  await expect(page.locator('.push-enter-active')).toBeVisible()
  await page.goBack()
  await flush(page)
  await expect.poll(() => page.evaluate(finishAnimations)).toBe(0)
  await expect(page).toHaveURL(/pinxuan/)
  // The same press closes the screen now that nothing slides.
  await page.goBack()
  await expect(page).toHaveURL(/more\/index/)
})
