import {
  button,
  enterTradePassword,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  pressKeys,
  test,
  top,
} from '../support'

test('whoever has sent an order stays until it is answered, whichever way they try to leave', async ({ page }) => {
  const orders = listen(page, 'order.create.submit')
  const release = await hold(page, 'order.create.submit')
  await open(page, 'goods/goods?id=1084', members.signed)
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  await page.goto('/#/pages/order/confirm?goodsid=1084&total=1')
  await top(page).getByRole('button', { name: '提交订单' }).click()

  const told = page.getByText('正在提交，请稍候')
  const isTold = async () => {
    await expect(told).toBeVisible()
    await expect(told).toBeHidden()
  }
  const arrow = (await top(page).getByRole('button', { name: '返回' }).boundingBox())!
  await page.touchscreen.tap(arrow.x + 30, arrow.y + 30)
  await isTold()
  await page.mouse.move(3, 400)
  await page.mouse.down()
  await page.mouse.move(300, 400, { steps: 5 })
  await page.mouse.up()
  await isTold()
  await page.goBack()
  await isTold()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()

  // The reply may come while the browser is still on its way back to this screen.
  await Promise.all([page.goBack(), release()])
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
  await flush(page)
  await page.goBack()
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  expect(orders).toHaveLength(1)
})

test('a sale whose costs still load when the member goes back is not sent', async ({ page }) => {
  const listings = listen(page, 'ryb.order.sale_order_put')
  const release = await hold(page, 'ryb.order.sale_order_put_detail')
  await open(page, 'tabbar/index', members.signed)
  await page.goto('/#/pages/pinxuan/sale/detail?id=71002')
  await top(page).getByRole('button', { name: '出售' }).click()
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  await release()
  await flush(page)
  expect(listings).toEqual([])
})

test('a back press closes neither a popup nor a screen that is still coming into view', async ({ page }) => {
  await open(page, 'more/index', members.signed)
  await page.goto('/#/pages/pingou/exchange/order/confirm?goodsid=1010')
  await button(page, '确认兑换').click()
  await enterTradePassword(page, '12345')
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await page.addStyleTag({ content: ':root:root { --slide: 600s; --van-duration-base: 600s }' })
  const pressBackTooEarly = async (opening: string, text: string) => {
    await expect(page.locator(opening)).toContainText(text)
    await page.goBack()
    await flush(page)
    await page.evaluate(() => {
      const isEndless = ({ effect }: Animation) => effect!.getComputedTiming().endTime === Infinity
      for (const animation of document.getAnimations()) if (!isEndless(animation)) animation.finish()
    })
    await expect(page.locator('[class*=-enter-active]')).toHaveCount(0)
  }

  await pressKeys(page, '6')
  await pressBackTooEarly('.van-dialog[class*=-enter-active]', '兑换提交成功')
  await button(page, '查看中奖库').click()
  await pressBackTooEarly('.push-enter-active', '中奖')
  await expect(page).toHaveURL(/prizeku/)
  await page.goBack()
  await expect(page).toHaveURL(/more\/index/)
})
