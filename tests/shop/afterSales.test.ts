/*
 * Drives the after-sales screens of a shop in a browser: exchanges, refunds, withdrawals, the
 * return parcel, reviews and parcel tracking. Listeners, held uploads and arranged failures are
 * put in place before the tap that sends the request, because they have to be there when it
 * leaves. The arrays from `listen` fill while the test runs, so one array is compared at several
 * points. The checks pair what the screen says with the fields that were sent, since a wrong
 * request can still end in a friendly message.
 */
import {
  comeBack,
  advanceMall,
  amend,
  askMall,
  balanceOf,
  button,
  choose,
  confirmQuestion,
  drop,
  dropReply,
  expect,
  flush,
  holdUploads,
  listen,
  members,
  MINUTE,
  open,
  pickFiles,
  refuse,
  test,
  top,
} from '../support'

test('an exchange goes from the application with a photo to the receipt of the new goods', async ({ page }) => {
  const applications = listen(page, 'order.refund.submit')
  const shipments = listen(page, 'order.refund.express')
  const finishUpload = await holdUploads(page)
  await open(page, 'order/detail?id=30001', members.signed)
  await button(page, '申请售后').click()
  await choose(page, '处理方式', '换货')
  await expect(top(page).getByText('退款金额')).toBeHidden()
  await top(page).getByLabel('换货说明').fill('尺码偏小')
  await pickFiles(button(page, '添加图片'), 'proof.png')
  await button(page, '提交申请').click()
  // The tap came while the photo was still held, so no application may have left yet. The flush
  // comes first because an empty list read straight after the tap would prove nothing.
  await flush(page)
  expect(applications).toEqual([])
  await finishUpload('proof.png')
  await expect(top(page).getByText('（申请售后中）售后')).toBeVisible()
  // A first application carries refundid '0'; a changed one carries the id that it was given. The
  // photo names travel as JSON text within a form field, so they are compared as a string.
  expect(applications).toMatchObject([{ refundid: '0', rtype: '2', content: '尺码偏小', images: '["proof.png"]' }])

  // The mall acts on the application as its clock moves on; the return address appears after this
  // minute.
  await advanceMall(page, MINUTE)
  await button(page, '查看进度').click()
  await expect(top(page).getByText('退换货地址')).toBeVisible()
  await button(page, '填写快递单号').click()
  // Tapped with an empty number on purpose. That this sends nothing is proved further down, where
  // `shipments` must hold exactly one entry.
  await button(page, '提交快递单号').click()
  await expect(page.getByText('请填写快递单号', { exact: true })).toBeVisible()
  await choose(page, '快递公司', '圆通速递')
  await top(page).getByRole('textbox', { name: '快递单号' }).fill('YT123')
  // The wait is set up before the return to the screen, otherwise a quick reply could pass unseen.
  // The reload falls between typing and sending: courier and number must outlive it, and the
  // request below shows 'YT123' unchanged.
  const reloaded = page.waitForResponse(/getrefund/)
  await comeBack(page)
  await reloaded
  await button(page, '提交快递单号').click()
  await expect(top(page).getByText('等待商家确认')).toBeVisible()
  expect(shipments).toMatchObject([{ express: 'yuantong', expresscom: '圆通速递', expresssn: 'YT123' }])

  await advanceMall(page, MINUTE)
  await comeBack(page)
  await button(page, '确认收到换货物品').click()
  await confirmQuestion(page, '确认收到换货物品？')
  // An array here asks for a button with this text among those on the screen, not for a single
  // button.
  await expect(top(page).getByRole('button')).toContainText(['确认收货'])
  await expect(button(page, '查看进度')).toBeHidden()
})

test('a list leads an order without an application to the form, and the refund arrives once', async ({ page }) => {
  const applications = listen(page, 'order.refund.submit')
  await open(page, 'order/order?cur=2', members.signed)
  // Read before the refund, because the last check compares the difference and not a fixed
  // balance.
  const before = await balanceOf(page, 'credit2')
  await top(page).locator('.order', { hasText: '大闸蟹' }).getByRole('button', { name: '申请退款' }).click()
  const amount = top(page).getByLabel('退款金额')
  await amount.fill('99999')
  await button(page, '提交申请').click()
  await expect(page.getByText('退款金额不能超过')).toBeVisible()
  await amount.fill('12.5')
  // Two quick taps must make one application. The list below therefore holds two prices: '99999',
  // which was sent and then turned down, and '12.5' once.
  await button(page, '提交申请').dblclick()
  await expect(top(page).locator('.order', { hasText: '大闸蟹' })).toContainText('申请退款中')
  expect(applications.map(({ price }) => price)).toEqual(['99999', '12.5'])
  await advanceMall(page, MINUTE)
  // The balance is compared in hundredths: a refund of 12.5 adds 1250. A second payment would make
  // it 2500.
  expect((await balanceOf(page, 'credit2')) - before).toBe(1250)
})

test('an application whose reply got lost is found, can be changed, and is withdrawn once', async ({ page }) => {
  const applications = listen(page, 'order.refund.submit')
  await open(page, 'order/detail?id=30001', members.signed)
  await button(page, '申请售后').click()
  await top(page).getByLabel('退款说明').fill('拍错了')
  // The application reaches the mall but its reply is lost, and the lookup that could have found
  // it is lost as well. The screen then can't know the outcome and asks the member to check.
  await dropReply(page, 'order.refund.submit', 1)
  await drop(page, 'order.refund.getrefund', 1)
  await button(page, '提交申请').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '提交申请').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // Asked of the mall directly, so that the ids sent by the screen are compared with a value that
  // the screen did not supply.
  const { refundid } = (await askMall(page, 'order.refund.getrefund', { id: 30001 })).order

  await button(page, '查看进度').click()
  await button(page, '修改申请').click()
  await top(page).getByLabel('退款说明').fill('买多了')
  // Now the request itself is lost and the lookup is refused instead of lost. Both kinds of failed
  // lookup must end in the same message.
  await drop(page, 'order.refund.submit', 1)
  await refuse(page, 'order.refund.getrefund', '系统繁忙', 1)
  await button(page, '修改申请').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '修改申请').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const sent = applications.map((application) => `${application.refundid} ${application.content}`)
  // Four taps, four requests. The first creates the application with '0'. The second already
  // carries the id, so it changes that application and makes no second one. The third was lost on
  // its way but is recorded all the same, and the fourth repeats it.
  expect(sent).toEqual(['0 拍错了', `${refundid} 拍错了`, `${refundid} 买多了`, `${refundid} 买多了`])

  // Although the reply to the withdrawal is lost, the member must be told of success and be
  // offered a new application.
  await dropReply(page, 'order.refund.cancel', 1)
  await button(page, '取消申请').click()
  await confirmQuestion(page, '确认取消售后申请？')
  await expect(page.getByText('取消申请成功')).toBeVisible()
  await expect(button(page, '申请售后')).toBeVisible()
})

test('after a lost reload, a button that the application no longer offers asks nothing', async ({ page }) => {
  const route = 'order.refund.getrefund'
  // Shared with the callback below, which copies it into each reply as that reply passes. Changing
  // a field later in the test thus changes what the next reload reports.
  const state = { status: 3, rtype: 2 }
  await amend(page, route, ({ refund }) => Object.assign(refund, state))
  await open(page, 'huigou/order/progress?id=39002', members.signed)
  await expect(button(page, '取消申请')).toBeVisible()
  // With both the withdrawal and the reload after it lost, the screen keeps showing a button from
  // the old state.
  await drop(page, 'order.refund.cancel', 1)
  await drop(page, route, 1)
  await button(page, '取消申请').click()
  await confirmQuestion(page, '确认取消售后申请？')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // From here the application counts as moved on, while the screen still offers the withdrawal.
  // The next tap must discover this and swap the buttons without asking its question.
  state.status = 5
  await button(page, '取消申请').click()
  await expect(button(page, '确认收到换货物品')).toBeVisible()
  // A text that has not appeared yet counts as hidden too, so a late question gets its chance
  // before the check.
  await flush(page)
  await expect(page.getByText('确认取消售后申请？')).toBeHidden()
})

test('a form whose photo fails to upload is not sent', async ({ page }) => {
  const applications = listen(page, 'order.refund.submit')
  const finishUpload = await holdUploads(page)
  await open(page, 'order/refund?id=30001', members.signed)
  await pickFiles(button(page, '添加图片'), 'huge.png')
  await button(page, '提交申请').click()
  // The form was submitted while the photo was under way. The failed upload must cancel that
  // waiting submission, not let it go without the photo.
  await finishUpload('huge.png', { error: 1, msg: '图片太大' })
  await expect(page.getByText('图片太大')).toBeVisible()
  await flush(page)
  expect(applications).toEqual([])
  // A second tap goes through with no further choice of files, so a failed photo does not block
  // the form for good.
  await button(page, '提交申请').click()
  await expect(page.getByText('提交成功')).toBeVisible()
})

test('a refused application says so, with the reason', async ({ page }) => {
  await open(page, 'order/progress?id=20025', members.signed)
  await expect(top(page).getByText('卖家已拒绝')).toBeVisible()
  await expect(top(page).getByText('商品已拆封使用')).toBeVisible()
})

test('without couriers the return form sends nothing', async ({ page }) => {
  // The reply holds false in place of a list. The screen must read that as no couriers and disable
  // the button.
  await amend(page, 'order.refund.getrefund', (result) => (result.express_list = false))
  await open(page, 'order/express?id=30002', members.signed)
  await expect(top(page).getByText('暂无数据')).toBeVisible()
  await expect(button(page, '提交快递单号')).toBeDisabled()
})

test('a review takes the text and photos of the whole order where a line has none, and shows at its goods', async ({
  page,
}) => {
  const reviews = listen(page, 'order.comment.submit')
  const finishUpload = await holdUploads(page)
  await open(page, 'order/detail?id=20028', members.signed)
  await button(page, '确认收货').click()
  await confirmQuestion(page, '确认收货当前订单？')
  await button(page, '立即评价').click()

  await top(page).getByText('轻弹缓震跑步鞋').click()
  // Panels that are folded away are inert, so this picks the text box of the line just opened.
  await top(page).locator('.panel:not([inert])').getByRole('textbox').fill('鞋底很软')
  // One line has its text, the other has none and there is no overall text yet, so this attempt
  // must stop on the screen.
  await button(page, '提交').click()
  await expect(page.getByText('评价内容不能为空')).toBeVisible()
  const overall = top(page).locator('.overall')
  await overall.getByRole('textbox').fill('发货很快')
  await pickFiles(overall.getByRole('button', { name: '添加图片' }), 'box.png')
  // Sent while the photo is still uploading; the review has to wait for it, as its name appears in
  // the request below.
  await button(page, '提交').click()
  await finishUpload('box.png')
  await expect(button(page, '追加评价')).toBeVisible()

  // The first recorded request already holds the overall text, which shows that the attempt
  // without it was never sent.
  const comments = JSON.parse(reviews[0]!.comments!)
  // The fallback works for each part by itself: the first line keeps its own text and takes the
  // shared photo, the second takes both. The level is 5 although the test touches no rating.
  expect(comments).toMatchObject([
    { level: 5, content: '鞋底很软', images: ['box.png'] },
    { level: 5, content: '发货很快', images: ['box.png'] },
  ])
  await top(page).getByText('轻弹缓震跑步鞋').click()
  await expect(top(page).getByText('鞋底很软')).toBeVisible()
})

test('a package is tracked by its letter, and says so where the courier tells nothing', async ({ page }) => {
  const asked = listen(page, 'order.getexpress')
  await open(page, 'order/detail?id=20028', members.signed)
  await top(page).getByText('快递公司：中通快递').click()
  await expect(top(page).getByText('快递单号：75860021934410')).toBeVisible()
  await expect(top(page).getByText('正在为您派送')).toBeVisible()
  await expect(top(page).getByText('精梳棉中筒袜')).toBeVisible()
  // Compares the whole list: one request, with these three fields and no others.
  expect(asked).toEqual([{ id: '20028', sendtype: '2', bundle: '66' }])

  // An object with an error number takes the place of the list of steps. It is set after the first
  // load, so the return to the screen has to replace steps already shown.
  await amend(page, 'order.getexpress', (result) => (result.expresslist = { errno: -1 }))
  await comeBack(page)
  await expect(top(page).getByText('暂无物流信息')).toBeVisible()
})
