/*
 * Follows an order from its confirmation through the cashier to the result page, checking the
 * posted order, the ways to pay and what the member is told. Most tests enter this path at one
 * page by its address, and the first one walks it to the end. Replies are replaced before a page
 * loads, or held back while `comeBack` makes the page load again. The second way shows whether a
 * late or refused reply can undo something already under way or already known.
 */
import type { Page } from '@playwright/test'
import {
  advance,
  amend,
  answer,
  balanceOf,
  comeBack,
  doubleTap,
  enterTradePassword,
  expect,
  flush,
  hold,
  holdReply,
  listen,
  members,
  MINUTE,
  open,
  refuse,
  switchMember,
  test,
  top,
} from '../support'

/**
 * The parameters return in the posted order under other names: `goodsid` as `id` and `total` as
 * `goods_num`.
 */
const purchase = 'fshop/order/confirm?goodsid=1002&optionid=0&total=2'
const cashier = 'fshop/pay/index?id=50007'

/**
 * Matches part of the name, unlike a lookup with `exact`, so the name given has to fit a single
 * button on the page.
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name })
const title = (page: Page) => top(page).getByRole('heading', { level: 1 })

test('an order goes to the chosen address and is paid with E receipts, after a wrong password', async ({ page }) => {
  const orders = listen(page, 'f_shop.order.create')
  // Opened first so that the order list lies beneath the purchase in the history; going back after
  // the payment is expected to end there.
  await open(page, 'fshop/order/index', members.signed)
  await expect(title(page)).toHaveText('我的订单')
  const before = await balanceOf(page, 'e_credit')
  await open(page, purchase)
  await top(page).getByText('138****0003').click()
  await top(page).getByText('林妈妈').click()
  await expect(top(page).getByText('139****1208')).toBeVisible()
  await top(page).getByLabel('买家留言').fill('请放门卫')
  // Two quick taps must create one order, which the single entry in `orders` confirms.
  await doubleTap(button(page, '确认'))
  await expect(title(page)).toHaveText('支付订单')
  expect(orders).toEqual([{ remark: '请放门卫', address_id: '302', id: '1002', goods_num: '2', optionid: '0' }])

  for (const password of ['654321', '123456']) {
    // In the second round this shows that the wrong password has cost nothing, and that the
    // payment can be started over from the cashier.
    expect(await balanceOf(page, 'e_credit')).toBe(before)
    await button(page, 'E仓单支付').click()
    await expect(top(page).getByText('预计消耗E仓单如下：')).toBeVisible()
    await expect(top(page).getByText('需消耗激活额度')).toBeHidden()
    await button(page, '确认').click()
    await expect(top(page).getByText(/^￥[\d.]+\+价值[\d.]+E仓单$/)).toBeVisible()
    await enterTradePassword(page, password)
    await expect(page.getByText(password === '123456' ? '快递正在打包中…' : '交易密码错误')).toBeVisible()
  }
  await expect(top(page).getByText('林妈妈 13906911208')).toBeVisible()
  expect(await balanceOf(page, 'e_credit')).toBeLessThan(before)
  await page.goBack()
  await expect(title(page)).toHaveText('我的订单')
})

test('the selected lines of the cart are ordered without naming them', async ({ page }) => {
  const orders = listen(page, 'f_shop.order.create')
  await open(page, 'fshop/order/confirm?cart=1', members.signed)
  await button(page, '确认').click()
  await expect(title(page)).toHaveText('支付订单')
  // The server knows which lines are selected, so only the remark and the address are sent. Goods,
  // quantity or option would turn this into a direct purchase.
  expect(orders).toEqual([{ remark: '', address_id: '300' }])
})

test('a kind that cannot pay says why, and the balance leads an unsigned member to signing', async ({ page }) => {
  await amend(page, 'f_shop.order.get_pay', (offer) => {
    // '0' is a truthy string and has to count as a refusal all the same. The kind set to `false`
    // has no reason to show, so its button keeps the usual label and is just disabled.
    offer.fuel_info = { success: '0', pay_str: '燃料不足' }
    offer.credit1_info = false
  })
  // An empty account stands for a member who has not signed, which turns the tap on the balance
  // into a question about signing.
  await answer(page, 'member.info.get_member_account', {})
  await open(page, cashier, members.signed)
  await expect(button(page, '燃料不足')).toBeDisabled()
  await expect(button(page, 'T仓单支付')).toBeDisabled()
  await expect(button(page, '银行签约')).toBeVisible()
  await button(page, '余额支付').click()
  await expect(page.getByText('您当前还未签约,去签约？')).toBeVisible()
})

test('whoever has passed the gate is asked for the password with the cost, or hears why the balance does not pay', async ({
  page,
}) => {
  const offerBalance = (balance_info: object, times?: number) =>
    amend(page, 'f_shop.order.get_pay', (offer) => Object.assign(offer, { balance_info }), times)
  await page.goto('/')
  for (const [offered, heard] of [
    [{ success: 1, pay_str: '￥12.34', type: 'credit' }, '￥12.34'],
    [{ success: 0, pay_str: '余额不足' }, '余额不足'],
  ] as const) {
    // The phone hasn't heard of the signed account yet.
    await answer(page, 'member.info.get_member_account', {}, { times: 1 })
    await offerBalance(offered)
    // Affects one reply: the page first hears that signing is needed, and the next offer carries
    // `offered`. The tap must therefore go by a new offer rather than by the one on screen.
    await offerBalance({ success: 0, pay_str: '请先签约' }, 1)
    await switchMember(page, members.signed, cashier)
    await expect(button(page, '银行签约')).toBeVisible()
    await button(page, '余额支付').click()
    await expect(page.getByText(heard).first()).toBeVisible()
    // With `visible: false` this demands that the prompt is absent, so one line covers both cases:
    // a success of 1 asks for the password, a 0 gives only the reason.
    await expect(page.getByText('请输入交易密码')).toBeVisible({ visible: !!offered.success })
  }
})

test('a refused offer does not hide a payment that still runs', async ({ page }) => {
  await open(page, cashier, members.signed)
  await button(page, '消费券支付').click()
  // Keeps the payment running while the offer is loaded again and refused.
  const release = await hold(page, 'f_shop.order.pay')
  await enterTradePassword(page)
  await refuse(page, 'f_shop.order.get_pay', '订单已支付')
  // The wait starts before `comeBack`, since a reply that came sooner would be missed. The check
  // below would otherwise pass simply because the refusal had not arrived yet.
  const offer = page.waitForResponse(/get_pay/)
  await comeBack(page)
  await offer
  await flush(page)
  await expect(page.getByText('订单已支付')).toBeHidden()
  await release()
  await expect(page.getByText('快递正在打包中…')).toBeVisible()
})

test('an order whose reply has no id is left to the order list', async ({ page }) => {
  // Without an id there is no cashier to open, but the order may exist, so the member is sent to
  // the list instead of being invited to order again.
  await answer(page, 'f_shop.order.create', {})
  await open(page, purchase, members.signed)
  await button(page, '确认').click()
  await expect(page.getByText('请在订单列表中支付')).toBeVisible()
  await expect(title(page)).toHaveText('我的订单')
})

test('the result of an unpaid order is the error panel, until the order is known to be paid', async ({ page }) => {
  const panel = top(page).getByRole('dialog')
  const success = top(page).getByText(/支付成功|快递正在打包中/)
  await open(page, 'fshop/pay/success?id=50007', members.signed)
  await expect(panel).toContainText('订单尚未支付')
  await expect(success).toHaveCount(0)

  await answer(page, 'f_shop.order.pay_success', { order_sn: 'F50007' })
  // The reply to the first return still says unpaid and is held, while the second return gets the
  // paid order. Released last, the older reply must not bring the error panel back.
  const release = await holdReply(page, 'f_shop.order.pay_success')
  await comeBack(page) // the order is still unpaid
  await comeBack(page)
  // Two texts fit the pattern on a paid order, so both have to be there.
  await expect(success).toHaveCount(2)
  await release()
  await expect(panel).toBeHidden()
})

test('an order goes out though the member looks into another application while its costs load again', async ({
  page,
}) => {
  // Installed before the page loads, so that the two minutes below make its costs old and the tap
  // on 确认 has to load them again.
  await page.clock.install()
  await open(page, purchase, members.signed)
  await expect(button(page, '确认')).toBeVisible()
  await advance(page, 2 * MINUTE)
  // Listening starts after the first load, so the count covers only the reload by the tap and the
  // one by coming back.
  const previews = listen(page, 'f_shop.order.create_detail')
  const release = await hold(page, 'f_shop.order.create_detail')
  await button(page, '确认').click()
  await expect.poll(() => previews.length).toBe(1)
  // The second load overlaps the one the order is waiting for. It must not cancel the order: once
  // both are answered, the cashier has to open without another tap.
  await comeBack(page)
  await expect.poll(() => previews.length).toBe(2)
  await release()
  await expect(page).toHaveURL(/fshop\/pay/)
})
