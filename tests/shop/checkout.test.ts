/*
 * Tests the order confirmation: costs, coupons, balance, address, store, and what happens when
 * requests are refused or lost or repeated by quick taps. Most tests open the same two pans,
 * change something, and finish through `order`, which submits and reads the order back from the
 * mall, so that the stored order is compared with what the member saw. A visit to the address book
 * and back is the usual way to make the screen load its costs again. Failures are arranged just
 * before the step that should meet them.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  api,
  comeBack,
  confirmQuestion,
  drop,
  askMall,
  dropReply,
  expect,
  flush,
  hold,
  linkTo,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

/**
 * Two pieces, and the basis of the sums in this suite: 248.00 less 12.40 and 20.00 makes 215.60
 * before any coupon or balance.
 */
const pan = 'order/confirm?goodsid=1080&optionid=108001&total=2'

/**
 * Gives back a promise, so callers have to await it, or the check would not hold up the next step.
 */
const isBack = (page: Page) => expect(top(page).getByRole('heading', { level: 1 })).toHaveText('确认订单')

/** Makes the order, with two quick taps, and gives it as the mall keeps it. */
async function order(page: Page) {
  const posts = listen(page, 'order.create.submit')
  await top(page).getByRole('button', { name: '提交订单' }).dblclick()
  // The address read below belongs to the cash desk, so that screen must have opened first.
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
  expect(posts).toHaveLength(1)
  // Takes the new order's number from the address of the cash desk; without one there the test
  // fails on this line.
  const id = /pay\?id=(\d+)/.exec(page.url())![1]!
  // Shares the cookies of the page, so the mall answers for the member who has just ordered.
  const reply = await page.request.post(`${api}order.getdetail`, { form: { id } })
  return (await reply.json()).result
}

test('coupon, deduction, total and order agree to the cent, also after a visit to the address book', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  const screen = top(page)
  await screen.getByText('优惠券', { exact: true }).click()
  await screen.getByRole('listitem').filter({ hasText: '满199减25' }).getByRole('button').click()
  await screen.getByRole('switch', { name: '余额抵扣' }).click()
  // 248.00 for the goods, less 12.40 for the member, 20.00 from 199 on, 25.00 for the coupon and 21.00 from the balance
  await expect(screen.getByText('-￥21.00')).toBeVisible()
  await expect(screen.getByText('￥169.60')).toBeVisible()

  await screen.getByText('林晓禾 138').click()
  // The second tap of the pair may not step back once more; the next line checks that the
  // confirmation is the screen reached.
  await top(page).getByText('林妈妈').dblclick()
  await isBack(page)
  await expect(screen.getByText('林妈妈')).toBeVisible()
  await expect(screen.getByText('已选择全场满199减25')).toBeVisible()
  await expect(screen.getByText('-￥25.00')).toBeVisible()
  // 215.60 less 25.00 and 21.00. The return has loaded the costs again, and coupon and deduction
  // must both still be in them.
  await expect(screen.getByText('￥169.60')).toBeVisible()

  const made = await order(page)
  expect(made.order).toMatchObject({ price: '169.60', couponprice: '25.00', deductcredit2: '21.00' })
  expect(made.address.realname).toBe('林妈妈')
})

test('beside a coupon, a large balance pays no more than what is left', async ({ page }) => {
  // Lets the balance cover the full price, which makes the coupon and the balance compete for the
  // same amount.
  await amend(page, 'order.create.caculate', (costs) => (costs.deductcredit2 = costs.realprice))
  await open(page, pan, members.signed)
  const screen = top(page)
  await screen.getByRole('switch', { name: '余额抵扣' }).click()
  await expect(screen.getByText('-￥215.60')).toBeVisible()
  await screen.getByText('优惠券', { exact: true }).click()
  await screen.getByRole('listitem').filter({ hasText: '满199减25' }).getByRole('button').click()
  // 215.60 less the coupon of 25.00 leaves 190.60 to pay. A deduction still at 215.60 would take
  // more than the order costs.
  await expect(screen.getByText('-￥190.60')).toBeVisible()
})

test('an order keeps its address while another is begun and left', async ({ page }) => {
  await open(page, pan, members.signed)
  await top(page).getByText('林晓禾 138').click()
  await top(page).getByText('林妈妈').click()
  await isBack(page)
  // Opens a second confirmation on top of the first, with one piece instead of two, so X1 and X2
  // tell the two apart.
  await (await linkTo(page, 'order/confirm?goodsid=1080&optionid=108001&total=1')).click()
  await expect(top(page).getByText('X1', { exact: true })).toBeVisible()
  await page.goBack()
  await expect(top(page).getByText('X2', { exact: true })).toBeVisible()
  // The chosen address belongs to its own confirmation; the order begun in between must not have
  // reset it.
  expect((await order(page)).address.realname).toBe('林妈妈')
})

test('an order goes to the address that the member has read, whatever has become the default since', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  await top(page).getByText('林晓禾 138').click()
  await top(page).getByRole('article').filter({ hasText: '林妈妈' }).getByText('设置默认').click()
  await confirmQuestion(page, '确认设置选中地址为默认地址？')
  await expect(page.getByText('设置成功')).toBeVisible()
  // Keeps the screen from learning of the new default: the reload on return is refused, so 林晓禾
  // stays on display. The order must name that address and not leave the choice to the server.
  await refuse(page, 'order.create.uni', '系统繁忙', 1)
  await page.goBack()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  expect((await order(page)).address.realname).toBe('林晓禾')
})

test('a coupon stays chosen while its price is lost, and one that no longer applies is not in the order', async ({
  page,
}) => {
  const orders = listen(page, 'order.create.submit')
  await open(page, pan, members.signed)
  const screen = top(page)
  // Within this test the name means a visit to the address book and back, and hides the imported
  // helper of the same name. The return makes the screen ask for the coupon's price again.
  const comeBack = async () => {
    await screen.getByText('林晓禾 138').click()
    await page.goBack()
  }
  await screen.getByText('优惠券', { exact: true }).click()
  await screen.getByRole('button', { name: '立即 使用' }).first().click()
  // The coupon takes 5.00 off 215.60.
  await expect(screen.getByText('￥210.60')).toBeVisible()
  // No count is given, so the price stays lost for the tap on the order button as well.
  await drop(page, 'order.create.getcouponprice')
  await comeBack()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  // Starts after the failed return, so the one request awaited below is the one that the tap
  // itself causes.
  const prices = listen(page, 'order.create.getcouponprice')
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(() => prices.length).toBe(1)
  await flush(page)
  await expect(screen.getByText('￥210.60')).toBeVisible()
  // Without a confirmed price nothing may be ordered, though the coupon and its amount remain on
  // the screen.
  expect(orders).toEqual([])

  // A refusal is an answer, unlike a loss: the coupon comes off, the total returns to 215.60 and
  // the order is made without it.
  await refuse(page, 'order.create.getcouponprice')
  await comeBack()
  await expect(page.getByText('该优惠券暂时无法使用')).toBeVisible()
  await expect(screen.getByText('￥215.60')).toBeVisible()
  expect((await order(page)).order).toMatchObject({ price: '215.60', couponprice: '0.00' })
})

test('a first order asks for an address, takes it from a pasted text and carries it', async ({ page }) => {
  await open(page, pan, members.unverified)
  const screen = top(page)
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请先选择收货地址')).toBeVisible()
  await screen.getByText('添加收货地址').click()

  const paste = async (text: string) => {
    await screen.getByPlaceholder('此处粘贴地址信息').fill(text)
    await screen.getByRole('button', { name: '识别填入' }).click()
  }
  await paste('夏小满 13800000001 福建省福州市鼓楼区五四路158号')
  // The pasted text is split into region, name, phone and street; the three levels of the region
  // are joined with spaces.
  await expect(screen.getByLabel('选择地区')).toHaveValue('福建省 福州市 鼓楼区')
  await paste('鼓楼区中山路18号') // there are several: the former city would be a guess
  await screen.getByRole('button', { name: '保存收货地址' }).click()
  await expect(page.getByText('请选择所在地区')).toBeVisible()
  await paste('江苏省南京市鼓楼区中山路18号')
  await screen.getByRole('button', { name: '保存收货地址' }).dblclick()

  await expect(screen.getByText('江苏省 南京市 鼓楼区 中山路18号')).toBeVisible()
  // The later texts contain no name, so 夏小满 comes from the first one: pasting again replaces what
  // it recognises and leaves the rest.
  expect((await order(page)).address).toMatchObject({ realname: '夏小满', city: '南京市', address: '中山路18号' })
  // The save button was tapped twice, but the mall may hold one address.
  expect((await askMall(page, 'member.address.get_list', { page: 1 })).total).toBe(1)
})

test('the address book stops looking for the chosen address at an empty page', async ({ page }) => {
  await open(page, pan, members.signed)
  await top(page).getByText('林晓禾 138').click()
  await top(page).getByText('林妈妈').click()
  await isBack(page)

  // The total promises five addresses while the page is empty. Trusting the total alone would have
  // the search ask for page after page.
  await answer(page, 'member.address.get_list', { list: [], total: 5 })
  const posts = listen(page, 'member.address.get_list')
  await top(page).getByText('林妈妈').click()
  await expect(top(page).getByText('您还没有添加地址哦')).toBeVisible()
  await flush(page)
  expect(posts).toHaveLength(1)
})

test('an address edited or deleted on the way changes the order, and one that can not be read is not overwritten', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  const screen = top(page)
  await screen.getByText('林晓禾 138').click()
  await top(page).getByText('林妈妈').click()
  await isBack(page)
  await screen.getByText('林妈妈').click()
  // Evaluated at each use, so it follows the entry through the edit and finds nothing once it is
  // deleted.
  const mother = top(page).getByRole('article').filter({ hasText: '林妈妈' })

  // Refused once: the form must report it and lead back to the list, since saving a form that was
  // never filled would overwrite the address. The second try below loads it.
  await refuse(page, 'member.address.get_address_by_id', '地址读取失败', 1)
  await mother.getByText('编辑').click()
  await expect(top(page).getByText('地址读取失败')).toBeVisible()
  await top(page).getByRole('button', { name: '确认' }).click()

  await mother.getByText('编辑').click()
  await top(page).getByLabel('详细地址').click()
  await top(page).getByLabel('详细地址').fill('东湖街80号')
  await top(page).getByRole('button', { name: '保存收货地址' }).dblclick()
  await expect(mother.getByText('东湖街80号')).toBeVisible()
  await page.goBack()
  await isBack(page)
  // The order shows the new street although the address was not chosen again.
  await expect(screen.getByText('东湖街80号')).toBeVisible()

  await screen.getByText('林妈妈').click()
  await mother.getByText('删除').click()
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(mother).toBeHidden()
  await expect(top(page).getByRole('button', { pressed: true })).toContainText('林晓禾') // the order's address again
  await page.goBack()
  await isBack(page)
  // The deleted address may not remain in the order; the one that the confirmation began with
  // takes its place.
  expect((await order(page)).address.realname).toBe('林晓禾')
})

test('goods handed out in a store need one, which the next order neither has nor takes away', async ({ page }) => {
  const crabs = 'order/confirm?goodsid=1028&optionid=102800&total=1'
  // Runs ahead of the page's own scripts on each load, so a store from an earlier order is lying
  // in the storage. It must not pass for a choice, as the refusal below shows.
  await page.addInitScript(() => localStorage.setItem('OrderSelectVerifyStore', '{"id":12,"storename":"上一单的门店"}'))
  await open(page, crabs, members.signed)
  const screen = top(page)
  await screen.getByLabel('联系人').fill('林小妹')
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请先选择核销门店')).toBeVisible()

  await screen.getByText('选择核销门店').click()
  await top(page).getByRole('button', { name: '选择澜禾鲜生（东街口店）' }).click()
  await expect(screen.getByText('澜禾鲜生（东街口店）')).toBeVisible()
  // What was typed before the visit to the list of stores has to be there afterwards.
  await expect(screen.getByLabel('联系人')).toHaveValue('林小妹')
  await (await linkTo(page, crabs.replace('total=1', 'total=2'))).click()
  await expect(top(page).getByText('X2', { exact: true })).toBeVisible()
  // The second confirmation starts without a store, even though the one beneath it has just been
  // given one.
  await expect(top(page).getByText('选择核销门店')).toBeVisible()
  await page.goBack()
  await expect(top(page).getByText('X1', { exact: true })).toBeVisible()
  const { store, carrier } = await order(page)
  // 11 is the store chosen on the first confirmation; 12 would be the one from the storage.
  expect([store.id, carrier.carrier_realname]).toEqual([11, '林小妹'])

  await page.goto(`/#/pages/${crabs}`)
  await expect(screen.getByText('选择核销门店')).toBeVisible()
})

test('after a refusal the costs load again, and after a lost reply no second order is made unasked', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  const refusal = { json: { status: 0, result: { message: '订单金额有变化，请重新确认' } } }
  // Answers one submission with a refusal in place of the server; the next one goes its normal
  // way.
  await page.route('**/*order.create.submit', (route) => route.fulfill(refusal), { times: 1 })
  // Waits from before the tap, because the reload can follow the refusal at once.
  const news = page.waitForRequest('**/*order.create.uni')
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('订单金额有变化')).toBeVisible()
  await news

  // This order does reach the mall, but the screen gets no answer, so a further tap could order
  // twice.
  await dropReply(page, 'order.create.submit', 1)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('查看是否已下单')).toBeVisible()
  const posts = listen(page, 'order.create.submit')
  // Set up before the loop, as the reload belongs to the member's consent and would otherwise be
  // over before anyone waited for it.
  const preview = page.waitForRequest('**/*order.create.uni')
  for (const answer of ['取消', '确认']) {
    await top(page).getByRole('button', { name: '提交订单' }).click()
    await expect(page.getByText('可能已经下单')).toBeVisible()
    // Checked while the question is open, in both rounds: neither the tap nor the earlier 取消 may
    // have sent an order.
    expect(posts).toEqual([])
    await page.getByRole('dialog').getByRole('button', { name: answer }).click()
  }
  await preview
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
})

test('after a refused or lost reload one tap orders what the member has seen, and new costs are shown first', async ({
  page,
}) => {
  await open(page, pan, members.signed)
  await expect(top(page).getByText('￥215.60')).toBeVisible()
  const comeBackTo = async (failure: string) => {
    await top(page).getByText('林晓禾 138').click()
    await page.goBack()
    await expect(page.getByText(failure)).toBeVisible()
  }
  const orders = listen(page, 'order.create.submit')
  await refuse(page, 'order.create.uni', '系统繁忙', 1)
  await comeBackTo('系统繁忙')
  // The tap first makes up for the refused reload and meets a total of 220.60 instead of 215.60.
  // The order must then wait until the member has seen the new sum.
  await amend(page, 'order.create.caculate', (fare) => (fare.realprice = '220.60'), 1)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请核对费用后再次提交')).toBeVisible()
  await expect(top(page).getByText('￥220.60')).toBeVisible()
  expect(orders).toEqual([])

  await top(page).getByText('林晓禾 138').click()
  // This return meets no failure and brings the usual 215.60 back, so the next case starts from
  // costs that the member has seen.
  await page.goBack()
  await expect(top(page).getByText('￥215.60')).toBeVisible()
  await drop(page, 'order.create.uni', 1)
  await comeBackTo('网络不给力，请稍后再试')
  // The reload was lost, but the costs loaded by the tap equal those on the screen. One tap is
  // therefore enough and no further question comes.
  await order(page)
})

test('no order goes to an address that the server sends nothing to, and goods without a parcel need no fare', async ({
  page,
}) => {
  const orders = listen(page, 'order.create.submit')
  const fares = listen(page, 'order.create.caculate')
  // Refuses each calculation from here on, also after the reload of the page further down.
  await refuse(page, 'order.create.caculate', '新疆不配送')
  await open(page, pan, members.signed)
  await expect(top(page).getByText('￥--')).toHaveCount(2)
  await top(page).getByRole('button', { name: '提交订单' }).click()
  // One calculation from opening the screen, one from the tap, which tries again before giving up.
  await expect.poll(() => fares.length).toBe(2)
  await expect(page.getByText('新疆不配送')).toBeVisible()
  await flush(page)
  expect(orders).toEqual([])

  await amend(page, 'order.create.uni', ({ createInfo }) => (createInfo.isvirtual = 1))
  await page.reload()
  // The fare is still refused, so this order can succeed only if goods without a parcel go ahead
  // without one.
  await order(page)
})

test('an order in flight is not sent again: not by a second tap, nor by Enter after a return to the application', async ({
  page,
}) => {
  const posts = listen(page, 'order.create.submit')
  const release = await hold(page, 'order.create.submit')
  await open(page, pan, members.signed)
  const button = top(page).getByRole('button', { name: '提交订单' })
  // A trial click runs the checks for a clickable button without clicking. It makes sure that the
  // button is ready before the raw clicks below, which do no such waiting.
  await button.click({ trial: true })
  // Both taps come before the button is drawn as disabled, so the guard alone stops the second.
  await button.evaluate((element: HTMLElement) => [element.focus(), element.click(), element.click()])

  // The costs load again while the order is still held. Finishing that load must not enable the
  // button, which has kept the focus for Enter.
  const reloaded = page.waitForResponse('**/*order.create.caculate')
  await comeBack(page)
  await reloaded
  await flush(page)
  await page.keyboard.press('Enter')
  await expect(button).toBeDisabled()

  await release()
  await expect(top(page).getByRole('heading', { name: '收银台' })).toBeVisible()
  expect(posts).toHaveLength(1)
})

test('an order goes through with every empty part sent as nothing, and echoes what the server wrote', async ({
  page,
}) => {
  const posts = listen(page, 'order.create.submit')
  await amend(page, 'order.create.uni', (preview) => {
    // False, null and an empty array each stand where the screen may expect an object or a list,
    // and none may break the order.
    Object.assign(preview, { gifts: false, giftGood: null, stores: null, invoice_info: [], carrier: [], sysset: false })
    Object.assign(preview, { hasinvoice: 0, invoicename: '[电子] 林晓禾 （个人）' })
    preview.createInfo.goods_dispatch = { free: false, areas: [], id: null }
  })
  await open(page, pan, members.signed)
  await order(page)
  // The dispatch data goes back as JSON text with its false, its empty list and its null intact,
  // and the invoice name is repeated letter for letter.
  expect(posts[0]).toMatchObject({
    goods_dispatch: '{"free":false,"areas":[],"id":null}',
    invoicename: '[电子] 林晓禾 （个人）',
  })
  // A field without a value is left out altogether, not sent empty.
  expect(posts[0]).not.toHaveProperty('hui_shop_type')
})
