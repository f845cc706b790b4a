/*
 * Checks what a login, a logout, an ended session or a change of member does to open screens,
 * half-filled forms and the values in local storage. The tests fire visibilitychange or online
 * events to make the application ask again who is logged in, and hold, drop or refuse replies to
 * fix the order in which answers arrive. Stored keys such as UserState show when a check has taken
 * effect. The session can end by the logout button or on the server alone, and the application
 * learns of the latter with its next check.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  answer,
  askMall,
  button,
  comeBack,
  drop,
  enterAmount,
  expect,
  flush,
  hold,
  holdReply,
  linkTo,
  listen,
  logIn,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'
import { submitLogin } from './logIn'

/**
 * Values are kept as JSON, so '"21"' is read as '21'. A missing key gives null, which differs from
 * a key that was emptied to ''.
 */
const stored = (page: Page, key: string) => page.evaluate((key) => JSON.parse(localStorage[key] ?? 'null'), key)
const returnToForeground = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))
/**
 * Changing the hash doesn't load the document again, so the application keeps its memory and its
 * open screens.
 */
const goTo = (page: Page, screen: string) => page.evaluate((screen) => (location.hash = `#/pages/${screen}`), screen)

/** The server no longer knows the member, and the application hears of it. */
async function loseSession(page: Page) {
  // Without this wait, a state that was still 0 would satisfy the last poll before the application
  // had heard of anything.
  await expect.poll(() => stored(page, 'UserState')).toBe(1)
  await expect(page.locator('.hide-load')).toHaveCount(0)
  await askMall(page, 'account.logout')
  await returnToForeground(page)
  await expect.poll(() => stored(page, 'UserState')).toBe(0)
}

async function logOut(page: Page) {
  await top(page).getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  // Waits for the message, so that the caller goes on after a finished logout.
  await expect(page.getByText('您已经成功退出啦')).toBeVisible()
}

async function logInBy(page: Page, mobile: string) {
  await top(page).getByRole('button', { name: '您还没有登录' }).click()
  await submitLogin(page, mobile)
  await expect(top(page).getByRole('button', { name: '退出登录' })).toBeVisible()
}

test('a logout during the login check leaves later gated screens their prompt', async ({ page }) => {
  await open(page, 'tabbar/mine', members.signed)
  await expect(page.getByRole('button', { name: '核销台' })).toBeVisible()
  // After the reload the login check stays open while the member logs out, and is let go
  // afterwards. The gated screen must still offer the login.
  const release = await hold(page, 'account.get_userinfo')
  await page.reload()
  await logOut(page)
  await release()
  await goTo(page, 'bank/bank')
  await expect(page.getByRole('button', { name: '去登录' })).toBeVisible()
})

test("a first login keeps the invitation; another member's wipes all keys, also of code that isn't loaded", async ({
  page,
}) => {
  await open(page, 'mine/share_reg?mid=4&e_team=21&team_index=2')
  await expect(page.getByPlaceholder('请输入邀请码')).not.toHaveValue('')
  await goTo(page, 'tabbar/mine')
  await logInBy(page, members.signed)
  // The value comes from e_team=21 in the invitation link, and the first login on this phone must
  // not remove it.
  expect(await stored(page, 'e_team_user_id')).toBe('21')

  await top(page).getByRole('button', { name: '分享邀请' }).click()
  await top(page).getByRole('radio', { name: '惠州东江渠道' }).click()
  await top(page).getByRole('button', { name: '生成推广码分享海报' }).click()
  await expect.poll(() => stored(page, 'invite_post')).toBeTruthy()
  // Leaving for a blank page makes the next open load the application afresh, without the code of
  // the share screen. The wiping of invite_post can then not depend on that code.
  await page.goto('about:blank')
  await page.route('**/assets/*/share*', (route) => route.abort()) // not even prefetched
  await open(page, 'tabbar/mine')
  await page.evaluate(() => localStorage.setItem('web_link', '"https://outside.example/?key=1"'))
  await logOut(page)
  expect(await stored(page, 'web_link')).toBeNull() // it may hold the key to the member's account there
  await logInBy(page, members.verified)
  expect([await stored(page, 'e_team_user_id'), await stored(page, 'invite_post')]).toEqual([null, null])
})

test('what the home was still loading as the member logged out loads anew', async ({ page }) => {
  // The list is requested for the member and answered after the logout. The home tab must still
  // end up with its goods.
  const release = await holdReply(page, 'f_shop.goods.get_list')
  await open(page, 'tabbar/index', members.signed)
  await top(page).getByRole('button', { name: '我的' }).click()
  await logOut(page)
  await release()
  await top(page).getByRole('button', { name: '首页' }).click()
  await expect(top(page).getByRole('heading', { name: '商品推荐' })).toBeVisible()
})

test('whoever goes back after a logout finds nothing of the member, and no screen loads before', async ({ page }) => {
  await open(page, 'address/address', members.signed)
  await expect(top(page).getByText('林妈妈')).toBeVisible()
  const requests = listen(page, 'member.address.get_list')
  // For a logged-in member the registration screen first asks to confirm the logout.
  await goTo(page, 'mine/share_reg')
  await button(page, '确认').click()
  await expect(page.getByText('您已经成功退出啦')).toBeVisible()
  await goTo(page, 'mine/tradepwd')
  await expect(top(page).getByPlaceholder('请输入手机号')).toHaveValue('')
  // This step leads back to the registration screen. The address screen lies one step deeper and
  // must not load its list yet; the second step back reaches it and finds the login prompt.
  await page.goBack()
  await flush(page)
  expect(requests).toEqual([])
  await page.goBack()
  await expect(top(page).getByText('请先登录')).toBeVisible()
})

test("after a logout the browser's forward button leads to nothing that the member had open", async ({ page }) => {
  await open(page, 'tabbar/mine', members.signed)
  await goTo(page, `mine/password?tel=${members.signed}`)
  await expect(top(page).getByPlaceholder('请输入手机号')).toHaveValue(members.signed)
  await page.goBack()
  await logOut(page)
  // The browser still holds the entry of the password screen, whose address even contains the
  // mobile number, so going forward must end at the home tab.
  await page.goForward()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})

test('no reminder of the trade password comes without a fresh record of the member', async ({ page }) => {
  // A record with is_pay_pwd 0 would call for the reminder. It is refused from the second loading
  // on, and without a fresh record the reminder must stay away.
  await amend(page, 'member.get_userinfo', ({ member }) => (member.is_pay_pwd = 0))
  await open(page, 'tabbar/mine', members.signed)
  await expect.poll(() => stored(page, 'TradeState')).toBe(2)
  await expect(page.getByRole('button', { name: '核销台' })).toBeVisible()
  await refuse(page, 'member.get_userinfo')
  // The login check lowers the stored state for a moment; the screen must open while it is still "signed".
  await page.addInitScript(() => localStorage.setItem('TradeState', '2'))
  const release = await hold(page, 'member.info.get_realname')
  // Waiting is set up before the reload, since the reply may come while the page is still loading.
  // The identity check is released after it.
  const signState = page.waitForResponse('**/*get_sign_state')
  await page.reload()
  await signState
  await release()
  await expect(page.getByRole('status', { name: '加载中' })).toBeHidden()
  await flush(page)
  await expect(page.getByText('您还未设置交易密码')).toBeHidden()
})

test('the stored account shows without a request', async ({ page }) => {
  await open(page, 'credit/credit', members.signed)
  await expect.poll(() => stored(page, 'TradeAccount')).toMatchObject({ receive_account: '林晓禾' })
  await flush(page)
  // Listening starts once the account is stored and earlier requests are over, so the empty list
  // speaks for the tap on 充值 alone.
  const requests = listen(page, 'member.info.get_member_account')
  await top(page).getByRole('button', { name: '充值' }).click()
  await expect(page.getByText('收款户名：林晓禾')).toBeVisible()
  expect(requests).toEqual([])
})

test('the signing form stays usable and silent when its loads are refused', async ({ page }) => {
  for (const route of ['member.get_userinfo', 'member.info.get_cardtype', 'member.sign.get_protocol_list'])
    await refuse(page, route, '系统繁忙')
  await answer(page, 'member.info.get_member_account', false)
  await open(page, 'bank/sign', members.verified)
  // Playwright's click needs a field that nothing covers, so this line tests that the form can be
  // used.
  await top(page).getByLabel('银行卡号').click()
  await expect(page.getByText(/系统繁忙|网络不给力/)).toHaveCount(0)
})

test('checks without an answer change nothing, and are asked again with the network', async ({ page, context }) => {
  await open(page, 'tabbar/mine', members.signed)
  await expect.poll(() => stored(page, 'TradeState')).toBe(2)
  for (const route of ['account.get_userinfo', 'member.info.get_realname', 'member.info.get_member_account']) {
    // Each of the three checks is lost in its own turn. Neither state may change, as silence
    // doesn't tell whether the member is still logged in or signed.
    await drop(page, route)
    await returnToForeground(page)
    await flush(page)
    expect([await stored(page, 'UserState'), await stored(page, 'TradeState')]).toEqual([1, 2])
    await page.unrouteAll()
  }

  // With storage empty and the first check lost, the member looks like a visitor. Going offline
  // and online again has to trigger a new check.
  await drop(page, 'account.get_userinfo', 1)
  await page.evaluate(() => localStorage.clear())
  await page.reload()
  await expect(page.getByText('您还没有登录')).toBeVisible()
  await context.setOffline(true)
  await context.setOffline(false)
  await expect(page.getByText('林晓禾')).toBeVisible()
})

test('a busy mall, which refuses every route, logs nobody out', async ({ page }) => {
  await open(page, 'fuel/gift', members.signed)
  const receiver = top(page).getByLabel('转赠用户')
  await receiver.fill('13900001111')
  await expect.poll(() => stored(page, 'UserState')).toBe(1)
  const known = [await stored(page, 'UserMid'), await stored(page, 'UserCarts')]
  await refuse(page, 'account.get_userinfo', '系统繁忙')
  // A correct run changes nothing on the screen, so the test waits for the refused reply itself
  // before it compares the values.
  const refused = page.waitForResponse('**/*account.get_userinfo')
  await returnToForeground(page)
  await refused
  await flush(page)
  expect([await stored(page, 'UserMid'), await stored(page, 'UserCarts')]).toEqual(known)
  await expect(receiver).toHaveValue('13900001111')
})

test('a refusal tells of a session that has ended; where the mall is only busy, it asks once a minute and changes nothing', async ({
  page,
}) => {
  // The page's clock is taken over before the opening, so that a minute can be skipped further
  // down.
  await page.clock.install()
  await open(page, 'tabbar/mine', members.signed)
  await expect.poll(() => stored(page, 'TradeState')).toBe(2)
  const checks = listen(page, 'account.get_userinfo')
  for (const route of ['order.get_list', 'member.info.get_realname']) await refuse(page, route, '系统繁忙')
  // Two lists are refused within the same minute, yet a single check may follow.
  for (const cur of [0, 1]) {
    await goTo(page, `order/order?cur=${cur}`)
    await expect(top(page).getByText('系统繁忙')).toBeVisible()
    await flush(page)
  }
  expect(checks).toHaveLength(1)
  expect([await stored(page, 'UserState'), await stored(page, 'TradeState')]).toEqual([1, 2])

  await askMall(page, 'account.logout')
  // Once the minute has passed, the application may ask again and find that the session is over.
  await page.clock.fastForward(60_000)
  await goTo(page, 'tabbar/mine')
  await expect(page.getByText('您还没有登录')).toBeVisible()
})

test('a tap that needs a login asks again where the check was lost, and says so without a network', async ({
  page,
}) => {
  await drop(page, 'account.get_userinfo')
  await open(page, 'goods/goods?id=1084', members.signed)
  const buy = top(page).getByRole('button', { name: '立即购买' })
  await buy.click()
  await expect(page.getByText('网络不给力')).toBeVisible()
  // A check without an answer doesn't prove that nobody is logged in, so the screen must blame the
  // network and not ask for a login.
  await expect(page.getByText('您当前还未登录')).toBeHidden()
  await page.unrouteAll()
  await buy.click()
  await expect(top(page).getByRole('dialog').getByRole('button', { name: '确认' })).toBeVisible()
})

test('a check from before the login does not log the member out again', async ({ page }) => {
  // A promise runs its callback at once, so release is set before anything uses it.
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(
    '**/*account.get_userinfo',
    async (route) => {
      await released
      // Status -1 says that nobody is logged in, which was true when the check was sent. It
      // arrives after the login and must then count for nothing; later checks reach the server
      // because the route serves once.
      await route.fulfill({ json: { status: -1, result: {} } })
    },
    { times: 1 },
  )
  await open(page, 'user/login')
  await submitLogin(page, members.signed)
  await expect(page.getByText('登录成功')).toBeVisible()
  release()
  await flush(page)
  expect(await stored(page, 'UserState')).toBe(1)
})

test('whoever logs in next finds nothing in the forms that the former member left open', async ({ page }) => {
  await open(page, 'fuel/gift', members.signed)
  await top(page).getByLabel('转赠用户').fill('13900001111')
  await (await linkTo(page, 'user/login')).click()
  await submitLogin(page, members.verified)
  const receiver = top(page).getByLabel('转赠用户')
  await expect(receiver).toHaveValue('')

  await receiver.fill('13900002222')
  // This login goes past the application's own form, so the open screen learns of the new member
  // when the page returns to the foreground.
  await logIn(page, members.signed)
  await returnToForeground(page)
  await expect(receiver).toHaveValue('')

  // A lost check is made up for with the network.
  await receiver.fill('13900001111')
  await logIn(page, members.verified)
  await drop(page, 'account.get_userinfo', 1)
  await returnToForeground(page)
  await flush(page)
  await expect(receiver).toHaveValue('13900001111')
  await page.evaluate(() => void dispatchEvent(new Event('online')))
  await expect(receiver).toHaveValue('')
})

test("whoever logs in finds nothing of a member whose session has ended, also where the login's check got lost", async ({
  page,
}) => {
  await open(page, `mine/tradepwd?tel=${members.verified}`, members.verified)
  const mobile = top(page).getByPlaceholder('请输入手机号')
  const password = top(page).getByPlaceholder('设置新密码')
  await password.fill('112233')
  // The session ends while the new password stands in the field. The next member logs in above
  // this screen and then goes back to it.
  await loseSession(page)
  await (await linkTo(page, 'user/login')).click()
  await drop(page, 'account.get_userinfo')
  await submitLogin(page, members.signed)
  await expect(page.getByText('网络不给力')).toBeVisible()
  await page.goBack()
  // The address still carries the former member's number as tel, but the field has to show the
  // number of whoever logged in last.
  await expect(mobile).toHaveValue(members.signed)
  await expect(password).toHaveValue('')
})

test("a member finds the form as it was left, also where the login's check came only later", async ({ page }) => {
  await open(page, 'fuel/gift', members.signed)
  const receiver = top(page).getByLabel('转赠用户')
  await receiver.fill('13900001111')
  await loseSession(page)
  await (await linkTo(page, 'user/login')).click()
  await drop(page, 'account.get_userinfo')
  await submitLogin(page, members.signed)
  await expect(page.getByText('网络不给力')).toBeVisible()
  await page.unrouteAll()
  // Until this check it isn't known who has come. It turns out to be the same member, so clearing
  // the form at the login would have lost the text for nothing.
  await page.evaluate(() => void dispatchEvent(new Event('online')))
  await expect.poll(() => stored(page, 'UserState')).toBe(1)
  await page.goBack()
  await expect(receiver).toHaveValue('13900001111')
})

test('whoever sends a form after the session has ended is led to the login, and then sends it as it stood', async ({
  page,
}) => {
  await open(page, 'gongdan/apply', members.signed)
  const field = top(page).getByPlaceholder('请填写工单问题描述')
  const send = () => button(page, '提交').click()
  await field.fill('发票')
  await loseSession(page)
  await send()
  // Declining the login must not use up the prompt: the next attempt to send has to bring it
  // again.
  await button(page, '取消').click()
  await send()
  await expect(button(page, '去登录')).toBeVisible()
  await logIn(page, members.signed) // at another window
  await returnToForeground(page)
  // A prompt already open has to close by itself once a check finds the member logged in
  // elsewhere.
  await expect(button(page, '去登录')).toBeHidden()

  await loseSession(page)
  await send()
  await button(page, '去登录').click()
  await submitLogin(page, members.signed)
  await expect(field).toHaveValue('发票')

  await loseSession(page)
  await send()
  await button(page, '去登录').click()
  // The same steps as before, but with another member, so the text that was kept for the first one
  // must now be gone.
  await submitLogin(page, members.verified)
  await expect(field).toHaveValue('')
  await field.fill('退款')
  await send()
  await expect(page.getByText('添加工单提交成功')).toBeVisible()
})

test('an amount typed after the session has ended leads to the login, and no password is asked before its costs show', async ({
  page,
}) => {
  await open(page, 'fuel/gift', members.signed)
  await top(page).getByLabel('转赠用户').fill(members.blocked)
  await loseSession(page)
  await enterAmount(page, '转赠数量', '20')
  await page.getByRole('dialog').filter({ hasText: '未登录' }).getByRole('button', { name: '取消' }).click()
  // The costs couldn't load without a session, so this tap leads to the login instead of the
  // password. After it they load for the amount kept in the form, 0.20 for 20, and the next tap
  // opens the confirmation that repeats them.
  await button(page, '确认转赠').click()
  await button(page, '去登录').click()
  await submitLogin(page, members.signed)
  await expect(top(page).locator('.costs')).toContainText('手续费0.20')
  await button(page, '确认转赠').click()
  await expect(page.getByRole('dialog').filter({ hasText: '您确认转赠燃料吗？' })).toContainText('手续费0.20')
})

test('costs that load by themselves after the session has ended ask for no login', async ({ page }) => {
  const route = 'gather.fuel.fuel_deal_create_check'
  await open(page, 'collect/trade/sale', members.signed)
  await enterAmount(page, '挂卖数量', '20')
  await expect(button(page, '确认卖出')).toBeEnabled()
  await flush(page)
  // Just the requests for an amount of 20 are held. The one awaited here is started by the
  // screen's return and not by a tap.
  const release = await hold(page, route, ({ sale_num }) => sale_num === '20')
  const asked = page.waitForRequest((request) => !!request.postData()?.includes('sale_num=20'))
  await comeBack(page)
  await asked
  await loseSession(page)
  await release()
  // The refusal of a request that nobody asked for stays silent, whereas the tap on 确认卖出 that
  // follows does lead to the login.
  await expect(button(page, '去登录')).toBeHidden()
  await button(page, '确认卖出').click()
  await expect(button(page, '去登录')).toBeVisible()
})

test('a late refusal leaves the gate before a screen that may no longer be seen', async ({ page }) => {
  const record = {
    is_realname: 0,
    truename: '夏小满',
    idcard: '11010519491231002X',
    idaddress: '广州',
    email: 'a@b.cn',
  }
  // With a complete record the form can be sent without typing anything.
  await answer(page, 'member.info.get_realname', { ...record, idimg1: 'a.png', idimg2: 'b.png' })
  await open(page, 'bank/realname', members.unverified)
  const release = await hold(page, 'member.info.to_realname')
  await button(page, '提交认证').click()
  await loseSession(page)
  await comeBack(page)
  await expect(button(page, '去登录')).toBeVisible()
  await release()
  // The gate offers 去登录 alone, while the prompt after a refused request also has 取消. If that
  // button showed, the late refusal would have put its prompt in place of the gate.
  await expect(button(page, '取消')).toBeHidden()
})

test('a refused newcomer reads why, also on a phone whose member has just logged out', async ({ page }) => {
  await open(page, 'mine/share_reg', members.signed)
  await button(page, '确认').click()
  await expect(page.getByText('您已经成功退出啦')).toBeVisible()
  await returnToForeground(page)
  // The refusal concerns the mobile number and has nothing to do with the logout just before, so
  // its own words must reach the newcomer.
  await refuse(page, 'account.verifycode', '该手机号已注册')
  await top(page).getByPlaceholder('请输入手机号').fill('13900001111')
  await button(page, '获取验证码').click()
  await expect(page.getByText('该手机号已注册')).toBeVisible()
})

test('a form behind a gate is empty for another member, however that one has come', async ({ page }) => {
  await open(page, 'bank/sign', members.verified)
  await top(page).getByLabel('银行卡号').fill('6222000011112222')
  await loseSession(page)
  await (await linkTo(page, 'pact/policy')).click()
  await logIn(page, members.signed)
  // The member changes while the form lies under another screen, and the check that would reveal
  // it is lost. The form is then opened again with the next check still on its way.
  await drop(page, 'account.get_userinfo', 1)
  await returnToForeground(page)
  await flush(page)
  const release = await hold(page, 'account.get_userinfo')
  await page.goBack()
  await expect(top(page).locator('.hide-load')).toBeVisible() // nobody knows yet who has come
  await release()
  // Excludes the former number instead of demanding an empty field, as the new member's own card
  // could rightly stand there.
  await expect(top(page).getByLabel('银行卡号')).not.toHaveValue('6222000011112222')
})

test("a late reply to a former member doesn't reach the next one", async ({ page }) => {
  const release = await holdReply(page, 'member.get_userinfo')
  const asked = page.waitForRequest('**/*member.get_userinfo') // on a slow phone the login is known before the tab opens
  await open(page, 'tabbar/mine', members.verified)
  await asked
  await loseSession(page)
  await goTo(page, 'user/login')
  await submitLogin(page, members.signed)
  await expect(page.getByText('林晓禾')).toBeVisible()
  // The old reply is let in after the new member's name shows, when it could still overwrite the
  // record. The form opened next takes its number from the member and would betray that.
  await release()
  await goTo(page, 'mine/tradepwd')
  await expect(top(page).getByPlaceholder('请输入手机号')).toHaveValue(members.signed)
})

test("a session that ends takes the member's accounts along, here and outside; a visitor's web page stays", async ({
  page,
}) => {
  await open(page, 'tabbar/mine', members.signed)
  for (const key of ['UserInfo', 'TradeAccount']) await expect.poll(() => stored(page, key)).toBeTruthy()
  const link = 'https://outside.example/?key=1'
  // The link is stored twice. The first belongs to the member and must go with the session; the
  // second is stored when nobody is logged in and must outlast the next check.
  const keepLink = () => page.evaluate((link) => localStorage.setItem('web_link', JSON.stringify(link)), link)
  await keepLink()
  await loseSession(page)
  // An ended session empties these keys to '', unlike the logout tested above, after which
  // web_link is missing.
  for (const key of ['UserInfo', 'TradeAccount', 'web_link']) expect(await stored(page, key)).toBe('')
  await keepLink()
  await returnToForeground(page)
  await flush(page)
  expect(await stored(page, 'web_link')).toBe(link)
})

test('whoever comes through the chat app finds nothing, keeps all when binding a mobile, and leaves nothing', async ({
  page,
}) => {
  await open(page, 'fuel/gift', members.signed)
  const receiver = top(page).getByLabel('转赠用户')
  await receiver.fill('13900001111')
  await expect.poll(() => stored(page, 'TradeAccount')).toMatchObject({ receive_account: '林晓禾' })
  await page.evaluate(() => localStorage.setItem('DadMid', '"7"'))

  const comeBackAs = async (status: number, mid?: number) => {
    await answer(page, 'account.get_userinfo', { mid }, { status })
    await returnToForeground(page)
    // Status 0 leads to state 1, status 1 to state 2, and any other, such as 2, falls outside the
    // list and gives 0.
    await expect.poll(() => stored(page, 'UserState')).toBe([1, 2][status] ?? 0)
  }
  await comeBackAs(1)
  await expect(receiver).toHaveValue('')
  expect([await stored(page, 'TradeAccount'), await stored(page, 'DadMid')]).toEqual(['', '7'])

  await receiver.fill('13900002222')
  // Going from state 2 to a full login is the same person binding a mobile, so the typed text
  // stays.
  await comeBackAs(0, 5)
  await expect(receiver).toHaveValue('13900002222')

  await comeBackAs(2)
  await comeBackAs(1)
  await receiver.fill('13900003333')
  // Here the visitor leaves before member 5 logs in. The two can no longer be taken for one
  // person, so the form must be empty.
  await comeBackAs(2)
  await comeBackAs(0, 5)
  await expect(receiver).toHaveValue('')
})

test('another window starts anew with another member and after a logout, and keeps what a visitor has typed before', async ({
  page,
}) => {
  await open(page, 'fuel/gift')
  const receiver = top(page).getByLabel('转赠用户')
  await receiver.fill('13900001111')
  // Pages of one context share cookies and local storage, so a login in the second window also
  // concerns the first.
  const other = await page.context().newPage()
  const logInThere = async (mobile: string, name: string) => {
    await other.goto('about:blank')
    await open(other, 'tabbar/mine', mobile)
    await expect(other.getByText(name)).toBeVisible()
    await flush(page)
  }
  await logInThere(members.signed, '林晓禾')
  // A visitor who logs in keeps the typed text. A change from one member to another clears it, and
  // so does a logout.
  await expect(receiver).toHaveValue('13900001111')
  await logInThere(members.verified, '陈知秋')
  await expect(receiver).toHaveValue('')
  await receiver.fill('13900002222')
  await logOut(other)
  await expect(receiver).toHaveValue('')
})

test('a login succeeds also for a member who looks at another application meanwhile', async ({ page }) => {
  await open(page, 'tabbar/mine', members.signed)
  await expect(page.getByText('林晓禾')).toBeVisible()
  await logOut(page)
  // The server already knows the member while its reply to the login is still on the way.
  const release = await holdReply(page, 'account.login')
  await top(page).getByRole('button', { name: '您还没有登录' }).click()
  await submitLogin(page, members.verified)
  await expect
    .poll(async () => {
      // The event is fired in every turn, because an early check may reach the server before the
      // login does. State 1 is thus reached by a check, and the login's own reply must then still
      // end well.
      await returnToForeground(page)
      return stored(page, 'UserState')
    })
    .toBe(1)
  await release()
  await expect(page.getByText('陈知秋')).toBeVisible()
})
