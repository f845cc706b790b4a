/*
 * Plays an account's life in a browser: SMS codes, trade password, binding, login, logout, user
 * centre and registration. The tests set up a lost, delayed or changed reply before the tap that
 * it concerns, then judge by the messages, the screen and the requests sent. A code is read with
 * codeOn once the success message shows, since only then does one exist. Where a countdown
 * matters, the browser's clock is replaced before the first screen opens.
 */
import type { Page } from '@playwright/test'
import {
  answer,
  api,
  codeOn,
  drop,
  dropReply,
  expect,
  hold,
  listen,
  members,
  open,
  pressKeys,
  test,
  top,
} from '../support'
import { submitLogin } from './logIn'

test('the code button counts a minute by the clock, also while the member is elsewhere', async ({ page }) => {
  // The clock must be replaced before the app loads, or timers already started would keep to real
  // time.
  await page.clock.install()
  await open(page, 'user/forget')
  // Three attempts fail first: no number, an unregistered one and a broken connection. None of
  // them may start the countdown, or the next tap would find no 获取验证码 button.
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('请输入正确手机号')).toBeVisible()

  await page.getByPlaceholder('请输入手机号').fill('13911112222')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('该手机号尚未注册')).toBeVisible()
  // Only one request is aborted, so the same button works again afterwards.
  await page.route('**/*verifycode', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('网络不给力')).toBeVisible()

  // Listening starts after the failed attempts. The single request expected at the end therefore
  // proves that the tap on 60秒 sent nothing.
  const sent = listen(page, 'account.verifycode')
  await page.getByPlaceholder('请输入手机号').fill(members.signed)
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功，请注意查收')).toBeVisible()
  await expect(page.getByRole('button', { name: '获取中...' })).toBeVisible()
  await page.clock.runFor(1100)
  await page.getByRole('button', { name: '60秒' }).click()
  // fastForward jumps and fires due timers at most once, as when a device wakes from sleep. A
  // button that counted its ticks would still show nearly a minute; one that reads the clock shows
  // 3秒.
  await page.clock.fastForward(57_000)
  await expect(page.getByRole('button', { name: '3秒' })).toBeVisible()
  // 1.1, 57 and 2 seconds make 60.1, so the minute is over.
  await page.clock.runFor(2000)
  await expect(page.getByRole('button', { name: '获取验证码' })).toBeVisible()
  expect(sent).toHaveLength(1)
})

test('a forgotten trade password is set anew in the middle of a payment, which then goes on', async ({ page }) => {
  await open(page, 'pay/pay?id=20031', members.signed)
  await page.getByRole('radio', { name: '余额支付' }).click()
  // Two digits are left behind here. The whole new password is typed after the return, so these
  // two must not be in front of it.
  await pressKeys(page, '12')
  await page.getByRole('button', { name: '忘记密码?' }).click()
  // The topmost screen is looked up at each use, so this means the password screen now and the
  // payment after the return.
  const screen = top(page)
  await expect(screen.getByPlaceholder('请输入手机号')).toHaveValue(members.signed)
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await screen.getByPlaceholder('验证码').fill(await codeOn(page, members.signed))
  // One digit too few, one too many, a letter, and six digits behind a blank: the blank is refused
  // and not trimmed away.
  for (const wrong of ['12345', '1234567', '12345a', ' 123456']) {
    await screen.getByPlaceholder('设置新密码').fill(wrong)
    await screen.getByRole('button', { name: '立即修改' }).click()
    await expect(page.getByText('请输入长度6位且为纯数字的交易密码')).toBeVisible()
  }
  // The leading zero has to survive, so the password must be handled as text: as a number it would
  // be down to five digits.
  await screen.getByPlaceholder('设置新密码').fill('012345')
  await screen.getByRole('button', { name: '立即修改' }).dblclick()
  await expect(page.getByText('修改成功')).toBeVisible()

  // The payment asks for the password by itself; nobody chooses 余额支付 again.
  await expect(screen.getByText('请输入交易密码')).toBeVisible()
  await page.keyboard.type('012345')
  await expect(page.getByText('支付成功').first()).toBeVisible()
})

test('a number that has an account is merged only after a question, and the next number brings a new one', async ({
  page,
}) => {
  const sent = listen(page, 'member.bind.new_mergebind')
  const bind = () => page.getByRole('button', { name: '立即绑定' }).click()
  const choose = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click()

  await page.goto(`${api}account.wx_login&back_url=pages/user/bind?mid=3&e_team=21&team_index=2`)
  // The channel from the link, e_team and team_index, is appended to the invitation code with
  // underscores.
  await expect(page.getByPlaceholder('请输入邀请码')).toHaveValue(/^\w+_21_2$/)
  await page.getByPlaceholder('请输入手机号').fill(members.signed)
  await expect(page.getByPlaceholder('请设置长度6-12位登录密码')).toBeHidden()
  // A wrong code does not prevent the question; it is refused only after 确认.
  await page.getByPlaceholder('验证码').fill('000000')
  await bind()
  await choose('取消')
  await bind()
  await choose('确认')
  await expect(page.getByText('短信验证码错误')).toBeVisible()

  await page.getByPlaceholder('请输入手机号').fill(members.verified)
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await page.getByPlaceholder('验证码').fill(await codeOn(page, members.verified))
  await bind()
  await choose('确认')
  await expect(page.getByText('绑定成功')).toBeVisible()
  // The first tap sends 0 and brings the question, and 取消 sends nothing. The second tap sends 0
  // again, and 确认 sends 1, which fails on the code. The new number starts over with 0 before its
  // own 1, so consent to merge one number never counts for another.
  expect(sent.map(({ confirm }) => confirm)).toEqual(['0', '0', '1', '0', '1'])
  await expect(page.getByRole('heading', { name: '首页' })).toBeVisible()
})

test('a mobile that was bound without a reply is bound at the next tap', async ({ page }) => {
  await page.goto(`${api}account.wx_login&back_url=pages/user/bind?mid=3&e_team=21&team_index=2`)
  await page.getByPlaceholder('请输入手机号').fill('13911112222')
  await page.getByPlaceholder('请设置长度6-12位登录密码').fill('newcomer')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await page.getByPlaceholder('验证码').fill(await codeOn(page, '13911112222'))
  // The server gets this request and binds the mobile; only its reply is lost. The next tap
  // therefore meets a number that is already bound, with a code already used, and must still end
  // in success.
  await dropReply(page, 'member.bind.new_mergebind', 1)
  await page.getByRole('button', { name: '立即绑定' }).click()
  await expect(page.getByText('网络不给力')).toBeVisible()
  await page.getByRole('button', { name: '立即绑定' }).click()
  await expect(page.getByText('绑定成功')).toBeVisible()
})

test('whoever binds a known number needs no new password, also where the first look at the number got lost', async ({
  page,
}) => {
  // The first look at whether the number needs a password fails, so the tap on 立即绑定 has to find
  // out again. That the missing code is complained about, and not a password, shows that it did.
  await drop(page, 'member.bind.isneed', 1)
  await open(page, 'user/bind')
  await page.getByPlaceholder('请输入手机号').fill(members.signed)
  await page.getByRole('button', { name: '立即绑定' }).click()
  await expect(page.getByText('请输入短信验证码')).toBeVisible()
  await expect(page.getByPlaceholder('请设置长度6-12位登录密码')).toBeHidden()
})

test('a wrong password keeps what was typed, and the right one returns to the screen that asked', async ({ page }) => {
  await open(page, 'tabbar/mine')
  await page.getByRole('button', { name: '我的收藏' }).click()
  await page.getByRole('button', { name: '去登录' }).click()
  await page.getByPlaceholder('输入手机号').fill(members.signed)
  await page.getByPlaceholder('输入密码').fill('654321')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await expect(page.getByPlaceholder('输入密码')).toHaveValue('654321')

  // Blanks around the password must not make it wrong, and a double tap must not disturb the
  // login.
  await page.getByPlaceholder('输入密码').fill(' 123456 ')
  await page.getByRole('button', { name: '登录', exact: true }).dblclick()
  await expect(page.getByText('登录成功')).toBeVisible()
  // The login screen has closed and the tab beneath shows the member's name and balance without a
  // reload by hand.
  await expect(top(page).getByRole('heading', { name: '林晓禾' })).toBeVisible()
  await expect(top(page).getByRole('button', { name: /我的余额 \d+\.\d\d/ })).toBeVisible()
})

test('a hidden password that is typed again replaces the old one, and a visible one is corrected', async ({ page }) => {
  await open(page, 'user/login')
  const password = page.getByPlaceholder('输入密码')
  // The second round taps the filled field and types without clearing it. The value matches only
  // if the first key replaces the old text as a whole.
  for (const typed of ['654321', '123456']) {
    await password.tap()
    await page.keyboard.type(typed)
    await expect(password).toHaveValue(typed)
  }
  await page.getByRole('button', { name: '显示密码' }).tap()
  await password.tap()
  await page.keyboard.type('7')
  // A visible password is kept and the 7 is added to its six digits. Where it lands depends on
  // where the tap put the caret, so only the length is checked.
  await expect(password).toHaveValue(/^\d{7}$/)
})

test('a login counts once the server knows the member, and after a lost check the next tap logs in', async ({
  page,
}) => {
  // The login itself goes through; it is the check after it that finds no member, which the app
  // puts down to a missing cookie.
  await answer(page, 'account.get_userinfo', {}, { status: 2, times: 2 }) // the start asks as well
  await open(page, 'user/login')
  await submitLogin(page, members.signed)
  await expect(page.getByText('登录状态未保存，请检查浏览器是否允许Cookie')).toBeVisible()

  // This time the check gets no answer at all, so the app can't tell whether the login holds. It
  // reports the network, and the next tap does everything again.
  await drop(page, 'account.get_userinfo', 1)
  await submitLogin(page, members.signed)
  await expect(page.getByText('网络不给力')).toBeVisible()
  await submitLogin(page, members.signed)
  await expect(page.getByText('登录成功')).toBeVisible()
})

test('a refused login lets nobody into the account of whoever has tried before', async ({ page }) => {
  await open(page, 'user/login')
  await drop(page, 'account.login', 1)
  await submitLogin(page, '13911112222')
  await expect(page.getByText('网络不给力')).toBeVisible()
  // The server logs this member in, but the app never hears of it, so a session exists that nobody
  // on the screen knows about.
  await dropReply(page, 'account.login', 1)
  // Waiting has to begin before the tap, or a quick failure would be missed.
  const lost = page.waitForEvent('requestfailed')
  await submitLogin(page, members.signed)
  await lost
  // Whoever asked only for the current member would now find the one from the lost login. The
  // refusal of this number has to count instead.
  await submitLogin(page, '13911112222')
  await expect(page.getByText('该手机号尚未注册')).toBeVisible()
})

test('after a logout nothing of the member is left, whoever logs in next', async ({ page }) => {
  await open(page, 'tabbar/mine', members.signed)
  // This member has the 核销台 and the next one has not, so the button shows whether anything is
  // carried over.
  await expect(page.getByRole('button', { name: '核销台' })).toBeVisible()
  // The account is stored some time after the screen appears, hence the polling. Without this step
  // the search at the end could pass because nothing had ever been stored.
  await expect.poll(() => page.evaluate(() => localStorage.TradeAccount)).toContain('林晓禾')

  // The balance is held back until the logout is complete. Its late reply must not put the old
  // member's money on the screen again.
  const release = await hold(page, 'member.info.get_member_credit')
  await page.getByRole('button', { name: '更新我的余额' }).click()
  await expect(page.getByText('更新中...')).toBeVisible()
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('您已经成功退出啦')).toBeVisible()
  release()
  await expect(page.getByRole('button', { name: '我的余额 0.00' })).toBeVisible()
  await expect(page.getByRole('button', { name: '退出登录' })).toBeHidden()

  await page.getByRole('button', { name: '您还没有登录' }).click()
  await page.getByText('验证码登录').click()
  const letter = top(page)
  await letter.getByPlaceholder('输入手机号').fill(members.unverified)
  await letter.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await letter.getByPlaceholder('短信验证码').fill(await codeOn(page, members.unverified))
  await letter.getByRole('button', { name: '登录' }).click()
  await expect(top(page).getByRole('heading', { name: '夏小满' })).toBeVisible()
  await expect(top(page).getByRole('button', { name: '核销台' })).toBeHidden()
  await expect(page.getByRole('button', { name: '我的余额 0.00' })).toBeVisible()
  // All of the storage is searched as one text, so a leftover is found under whatever key it lies.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/林晓禾|6222/)
})

test('the user centre tells what waits, and what a signed account still lacks', async ({ page }) => {
  // Called a second time further down, so that the same screen meets an account whose agreements
  // are signed.
  const sign = (is_sign: number) => answer(page, 'member.sign.get_sign_state', { info: { status: 1, is_sign } })
  await sign(0)
  await open(page, 'tabbar/index', members.signed)
  // The state has to be stored before the tab is opened, or the hint might be judged by what was
  // known earlier.
  await expect.poll(() => page.evaluate(() => localStorage.TradeState)).toBe('2')
  await page.getByRole('button', { name: '我的' }).click()
  await expect(page.getByText('您部分签约协议还未签名,去签名？')).toBeVisible()

  await sign(1)
  // The server's reply is fetched and changed in two places, so the rest of it stays real. order_1
  // supplies the 2 of 2 待发货, and is_pay_pwd brings the button for setting a trade password.
  await page.route('**/*member.get_userinfo', async (route) => {
    const reply = await (await route.fetch()).json()
    reply.result.member.is_pay_pwd = 0
    reply.result.statics.order_1 = '2'
    await route.fulfill({ json: reply })
  })
  await page.getByRole('button', { name: '去签名' }).click()
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('button', { name: '2 待发货' })).toBeVisible()
  await page.getByRole('button', { name: '设置交易密码' }).click()
  await expect(top(page).getByPlaceholder('请输入手机号')).toHaveValue(members.signed)
  // From here on the server's own reply counts again. The button can only vanish if coming back to
  // the tab loads the member anew.
  await page.unroute('**/*member.get_userinfo')
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('button', { name: '设置交易密码' })).toBeHidden()
})

/** Keeps the registration agreement open until it counts as read. */
async function readAgreement(page: Page) {
  await page.getByText('《注册服务协议》').click()
  // The countdown has to be running before the clock is moved, as a timer that starts later would
  // miss the time. Callers must have installed the clock.
  await expect(top(page).getByRole('timer')).toBeVisible()
  // 11.5 seconds are enough for the agreement to count as read; the 9 seconds of the next test are
  // not.
  await page.clock.runFor(11_500)
  await top(page).getByRole('button', { name: '我已阅读并确认' }).click()
}

test('a newcomer has to read the agreement, and joins in the channel of the invitation', async ({ page }) => {
  await page.clock.install()
  await open(page, 'user/login')
  await page.getByText('注册账号').click()
  const screen = top(page)
  await screen.getByPlaceholder('输入手机号').fill('13911112222')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await screen.getByPlaceholder('短信验证码').fill(await codeOn(page, '13911112222'))
  await screen.getByPlaceholder('设置登录密码').fill('newcomer')
  await screen.getByPlaceholder('输入邀请码').fill('JSRX_21_2')

  // The click lands at the left end of the text and not in its middle. It must not tick the box,
  // since the agreement hasn't been read.
  await page.getByText('已阅读并同意').click({ position: { x: 5, y: 5 } })
  await expect(page.getByText('请您先仔细阅读用户注册服务协议')).toBeVisible()
  await page.getByText('《注册服务协议》').click()
  await page.clock.runFor(9000)
  // Leaving too early earns nothing: the registration that follows is still refused for the
  // missing tick.
  await top(page).getByRole('button', { name: '返回' }).click()
  await screen.getByRole('button', { name: '注册' }).click()
  await expect(page.getByText('请先勾选已阅读并同意')).toBeVisible()

  await readAgreement(page)
  await expect(page.getByRole('checkbox')).toBeChecked()
  const sent = page.waitForRequest('**/*account.register')
  await screen.getByRole('button', { name: '注册' }).dblclick()
  // JSRX_21_2 is taken apart at the underscores: the code goes out as yqm, 21 as e_team and 2 as
  // team_index.
  expect((await sent).postDataJSON()).toMatchObject({ yqm: 'JSRX', e_team: '21', team_index: '2' })
  await expect(page.getByText('恭喜您，注册成功')).toBeVisible()

  // Registering does not log anybody in; it leads to the login, where the new password has to
  // work.
  await expect(screen.getByRole('heading', { name: '账号登录' })).toBeVisible()
  await screen.getByPlaceholder('输入手机号').fill('13911112222')
  await screen.getByPlaceholder('输入密码').fill('newcomer')
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('登录成功')).toBeVisible()
})

test('an invitation link registers in its channel, and a later binding on the phone belongs to it too', async ({
  page,
}) => {
  await page.clock.install()
  await page.goto(`${api}account.wx_login&back_url=pages/mine/share_reg?mid=3&e_team=21&team_index=2`)
  await expect(page.getByPlaceholder('请输入邀请码')).toHaveValue('JSRX_21_2')
  // The channel is removed from the field, so the e_team and team_index that are sent can only
  // come from the link.
  await page.getByPlaceholder('请输入邀请码').fill('JSRX')
  await page.getByPlaceholder('请输入手机号').fill('13911112222')
  await page.getByPlaceholder('请设置长度6-12位登录密码').fill('newcomer')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await page.getByPlaceholder('验证码').fill(await codeOn(page, '13911112222'))
  await readAgreement(page)
  const sent = page.waitForRequest('**/*account.register')
  await page.getByRole('button', { name: '立即注册' }).click()
  expect((await sent).postDataJSON()).toMatchObject({ yqm: 'JSRX', e_team: '21', team_index: '2' })
  await expect(page.getByText('恭喜您注册成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '立即注册' })).toBeEnabled()

  // Only the hash changes and the app runs on. The new address names no channel, so the one in the
  // field must have been remembered from the invitation.
  await page.evaluate(() => (location.hash = '#/pages/user/bind?mid=3'))
  await expect(top(page).getByPlaceholder('请输入邀请码')).toHaveValue('JSRX_21_2')
})

test('a phone field keeps the digits of what is pasted, and the SMS code goes to the number that it shows', async ({
  page,
}) => {
  const sent = listen(page, 'account.verifycode')
  await open(page, 'mine/share_reg?mid=3')
  const field = page.getByPlaceholder('请输入手机号')
  // Direction marks, blanks, dashes and the country code go, and full-width digits become plain
  // ones. The prefix is dropped only where a complete number follows: 86139 0000 is too short and
  // keeps its 86. A text with letters stays as it is, blank included.
  for (const [pasted, shown] of [
    ['\u202d13900001234\u202c', '13900001234'], // copied from an iPhone's contacts
    ['+86 139 0000 1234', '13900001234'],
    ['0086-139-0000-1234', '13900001234'],
    ['１３９００００１２３４', '13900001234'],
    ['86139 0000', '861390000'],
    ['lin 1234', 'lin 1234'],
    ['139 0000 1234', '13900001234'],
  ] as const) {
    await field.fill(pasted)
    await expect(field).toHaveValue(shown)
  }

  // A saved number may hold blanks. The caret stays where the member corrects it.
  await field.evaluate((input: HTMLInputElement) => {
    // A value set by script fires no input event, so the blanks are still there when the first key
    // is pressed.
    input.value = '139 0000 1234'
    input.setSelectionRange(6, 6)
  })
  // The caret stands behind 139 00. Backspace takes the second of these zeros and the blanks go,
  // which leaves 1390 before the caret and 001234 after it. Typing 56 gives 139056 and 001234, and
  // Delete takes the next zero: 13905601234. A caret that jumped to the end would give another
  // number.
  await page.keyboard.press('Backspace')
  await page.keyboard.type('56')
  await page.keyboard.press('Delete')
  await expect(field).toHaveValue('13905601234')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect.poll(() => sent).toEqual([{ mobile: '13905601234', temp: 'sms_reg' }])
})
