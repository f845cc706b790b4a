import {
  askMall,
  button,
  confirmQuestion,
  drop,
  expect,
  flush,
  hold,
  listen,
  members,
  open,
  test,
  top,
} from '../support'

test('an order cancelled on its own screen is closed in the list', async ({ page }) => {
  await open(page, 'order/order?cur=1', members.signed)
  const list = top(page).locator('.order')
  await list.getByText('丹东红颜草莓').click()
  await expect(top(page).getByText('待付款 订单金额￥')).toBeVisible()
  await top(page).getByRole('button', { name: '取消订单' }).click()
  await page.getByRole('dialog').getByText('确认取消当前订单？').waitFor()
  await page.getByRole('button', { name: '确认' }).dblclick()
  await expect(page.getByText('取消成功')).toBeVisible()

  await expect(list).toHaveCount(1)
  await expect(list).not.toContainText('丹东红颜草莓')
  await top(page).getByRole('tab', { name: '全部订单' }).click()
  await expect(list.first()).toContainText('已关闭')
  await expect(list.first().getByRole('button')).toHaveText(['删除订单'])
})

for (const [screen, route] of [
  ['order/order?cur=1', 'order.get_list'],
  ['order/detail?id=20031', 'order.getdetail'],
] as const)
  test(`a refusal shows that an order was cancelled on another phone, unless the reload gets lost: ${screen}`, async ({
    page,
  }) => {
    await open(page, screen, members.signed)
    const cancel = button(page, '取消订单')
    await cancel.first().waitFor()
    for (const { id } of (await askMall(page, 'order.get_list', { status: 0 })).list)
      await askMall(page, 'order.op.cancel', { id })

    await drop(page, route, 1)
    const lost = page.waitForEvent('requestfailed')
    await cancel.first().click()
    await confirmQuestion(page, '确认取消当前')
    await expect(page.getByText('该订单已不能取消')).toBeVisible()
    await lost
    await flush(page)
    await cancel.first().click()
    await confirmQuestion(page, '确认取消当前')
    await expect(cancel).toHaveCount(0)
  })

test('the questions of an order list name the goods', async ({ page }) => {
  await open(page, 'order/order', members.signed)
  for (const [name, goods] of [
    ['确认收货', '纯羊毛围巾 加厚保暖 礼盒装'],
    ['取消订单', '丹东红颜草莓 大果3斤装 当日现摘 顺丰空运 等2种'],
  ] as const) {
    await button(page, name).first().click()
    await expect(page.getByRole('dialog')).toContainText(`商品${goods}`)
    await button(page, '取消').click()
  }
})

test('received goods are confirmed once, also where the order could not be loaded at once', async ({ page }) => {
  const confirmed = listen(page, 'order.op.finish')
  await open(page, 'order/detail?id=20028', members.signed)
  await expect(top(page).getByText('待收货')).toBeVisible()
  await drop(page, 'order.getdetail', 1)
  await button(page, '确认收货').click()
  const failed = page.waitForEvent('requestfailed')
  await confirmQuestion(page, '确认收货当前订单？')
  await failed
  await expect(page.getByText('确认收货成功')).toBeVisible()
  await button(page, '确认收货').click()
  await expect(top(page).getByText('已完成')).toBeVisible()
  expect(confirmed).toEqual([{ id: '20028' }])
})

test('an order whose reload got lost says so until a newer reply has come', async ({ page }) => {
  await open(page, 'order/detail?id=20031', members.signed)
  await button(page, '支付订单').click()
  await expect(top(page).getByText('余额支付')).toBeVisible()
  const { ordersn } = (await askMall(page, 'order.getdetail', { id: 20031 })).order
  await askMall(page, 'order.pay.complete', { id: 20031, ordersn, type: 'credit', pay_pass: '123456' })

  await drop(page, 'order.getdetail', 2)
  await page.goBack()
  const again = top(page).getByText('未能更新，点击重试')
  await again.click()
  await expect(page.getByText('网络不给力')).toBeVisible()
  await expect(top(page).getByText('待付款')).toBeVisible()
  await again.click()
  await expect(top(page).getByText('待发货')).toBeVisible()
  await expect(again).toBeHidden()
})

test('an order is unlocked once, for what the member chose', async ({ page }) => {
  const sent = listen(page, 'e_shop.unlock.order_unlock')
  await open(page, 'order/order?cur=4', members.signed)
  const tap = (name: string) => top(page).getByRole('button', { name, exact: true }).click()
  const choose = async () => {
    await tap('解锁订单')
    await tap('解锁')
    await expect(page.getByText('请选择解锁类型')).toBeVisible()
    await page.getByText('分期解锁').click()
    await page.getByRole('radio', { name: '燃料：' }).click()
    await tap('解锁')
    await expect(page.getByText('请输入交易密码')).toBeVisible()
  }
  await choose()
  await page.keyboard.type('654321')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  await choose()
  await page.keyboard.type('1234566')
  await expect(page.getByText('订单解锁成功')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '解锁订单' })).toBeHidden()
  await expect(top(page).locator('.order').first()).toContainText('已完成')
  const paid = (pay_pass: string) => ({ order_id: '20026', unlock_type: '2', loss_type: 'fuel', pay_pass })
  expect(sent).toEqual([paid('654321'), paid('123456')])
})

test('of tabs tapped one after another, only the last one fills the list', async ({ page }) => {
  await open(page, 'order/order', members.signed)
  const release = await hold(page, 'order.get_list', ({ status }) => status === '3')
  await page.getByRole('tab', { name: '已完成' }).click()
  await page.getByRole('tab', { name: '待收货' }).click()
  const orders = top(page).locator('.order')
  await expect(orders.first()).toContainText('待收货')
  await release()
  await expect(orders.filter({ hasText: '已完成' })).toHaveCount(0)
})
