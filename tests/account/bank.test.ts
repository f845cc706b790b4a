/*
 * Browser tests that take a member through identity verification, the signing of a bank account
 * and the signing of agreements. Helpers fill the two forms, draw a signature with the mouse and
 * replace the camera, while the tests decide what the server's routes answer and when. Opened from
 * a tab, the identity form sits in an iframe and is reached through a frame locator; the bank
 * screens are reached through top(page). Order matters: the camera is replaced and the listeners
 * are attached before the page opens.
 */
import type { Page } from '@playwright/test'
import {
  answer,
  askMall,
  expect,
  hold,
  holdUploads,
  listen,
  logIn,
  members,
  open,
  pickFiles,
  refuse,
  test,
  top,
} from '../support'

/**
 * The last digit is a check digit. The weighted sum of the first 17 is 154, which leaves 0 modulo
 * 11, and 0 stands for a final 1. The same number ending in 2 is therefore refused by the form.
 */
const idcard = '110101199003070011'
const bankcard = '6217003320099170001'

/** A phone whose camera the member may use, or not yet, or never. */
async function camera(page: Page, state: PermissionState = 'granted') {
  // Playwright sends this function to the browser as source text, so it can use its argument and
  // browser globals but no variable of the test.
  const set = (state: PermissionState) => {
    navigator.permissions.query = async () => ({ state }) as PermissionStatus
    navigator.mediaDevices.getUserMedia = async () => {
      if (state !== 'granted') throw new DOMException('Permission denied', 'NotAllowedError')
      // A canvas stream is a genuine MediaStream, so the page gets a usable result without any
      // hardware.
      return document.createElement('canvas').captureStream()
    }
  }
  // An init script runs before the page's own scripts, in frames too, so it has to be registered
  // before the page opens.
  await page.addInitScript(set, state)
  // The returned setter changes just the main frame of the document now loaded; a later document
  // or frame starts from the initial state again.
  return (state: PermissionState) => page.evaluate(set, state)
}

async function fillIdentity(page: Page) {
  const form = page.frameLocator('iframe')
  // Uploads are caught before the first photo is picked. Each is answered with its own file name
  // as url, and the first test finds these names again in the verification request.
  const finishUpload = await holdUploads(page)
  for (const [side, photo] of [
    ['拍摄正面', 'front.png'],
    ['拍摄反面', 'back.png'],
  ] as const) {
    await pickFiles(form.getByRole('button', { name: side }), photo)
    await finishUpload(photo, { error: 0, url: photo })
  }
  await form.getByLabel('姓名').fill(' 夏小满')
  await form.getByLabel('身份证号').fill(idcard)
  await form.getByLabel('身份证住址').fill('广州市天河区体育西路191号')
  await form.getByLabel('电子邮箱').fill('xia@lanhe.example')
  return form
}

/**
 * Leaves the bank and its branch to the caller, and saves nothing.
 */
async function fillCard(page: Page, number: string, password = '123456') {
  await top(page).getByText('借记卡').click()
  await top(page).getByLabel('银行卡号').fill(number)
  await top(page).getByLabel('银行卡预留手机号').fill(members.verified)
  await top(page).getByLabel('登录密码').fill(password)
}

/** Draws a stroke on the pad, and finishes. */
async function draw(page: Page) {
  // The name must match exactly, since '我的签名' also contains '签名'. boundingBox gives null for an
  // element that isn't visible.
  const { x, y, width, height } = (await page.getByRole('img', { name: '签名', exact: true }).boundingBox())!
  await page.mouse.move(x + 20, y + height / 2)
  await page.mouse.down()
  // On a pad 300 pixels wide the stroke runs from 20 to 280. The five steps send moves in between
  // instead of one jump.
  await page.mouse.move(x + width - 20, y + height / 2, { steps: 5 })
  await page.mouse.up()
  await page.getByRole('button', { name: '完成' }).click()
}

/** Whatever could be read by others: what the page prints, keeps and names in its addresses. */
function eavesdrop(page: Page) {
  // Addresses and console lines are gathered from this call on, so it must precede the opening of
  // the page. Storage is read when the returned function is called and shows what is kept at that
  // moment. Request bodies are not gathered.
  const heard: string[] = []
  page.on('console', (message) => heard.push(message.text()))
  page.on('request', (request) => heard.push(request.url()))
  return async () =>
    [...heard, await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))].join()
}

test('a member is verified by the identity card and a face check, and a failed check can be repeated', async ({
  page,
}) => {
  await camera(page)
  const leaked = eavesdrop(page)
  const requests = listen(page, 'member.info.to_realname')
  await open(page, 'tabbar/mine', members.unverified)
  await page.getByRole('button', { name: '银行签约' }).click()
  await page.getByRole('button', { name: '去认证' }).click()
  const form = await fillIdentity(page)

  await form.getByLabel('身份证号').fill('110101199003070012')
  await form.getByRole('button', { name: '提交认证' }).click()
  await expect(form.getByText('请输入正确身份证号')).toBeVisible()
  await form.getByLabel('身份证号').fill(idcard)
  // The double tap may send one request. The list compared below has a single entry, which also
  // proves that the wrong number was stopped in the form.
  await form.getByRole('button', { name: '提交认证' }).dblclick()
  await form.getByRole('button', { name: '核验不通过' }).click()
  await expect(form.getByText(/^认证失败：人脸与证件照片不一致/)).toBeVisible()
  expect(requests).toMatchObject([{ zhengmian: 'front.png', beimian: 'back.png' }])
  await form.getByRole('button', { name: '确认' }).click()

  await form.getByRole('button', { name: '实名失败，重新认证' }).click()
  // With this reply held back, the form has returned from the face check without knowing its
  // outcome, and must not announce success yet.
  const release = await hold(page, 'member.info.verify_realname')
  await form.getByRole('button', { name: '核验通过' }).click()
  await expect(form.getByRole('button', { name: '确认' })).toBeVisible()
  await expect(form.getByText('人脸识别认证成功')).toBeHidden()
  release()
  await expect(form.getByText('人脸识别认证成功')).toBeVisible()
  await form.getByRole('button', { name: '确认' }).click()
  await expect(form.getByRole('button', { name: '实名认证已通过' })).toBeVisible()
  await form.locator('div:has(> form[inert])').click() // the locked form passes its taps to its wrapper
  await expect(form.getByText('您已经实名认证通过啦')).toBeVisible()

  await page.getByRole('button', { name: '返回' }).click()
  await top(page).getByRole('button', { name: '银行签约' }).click()
  await expect(top(page).getByText('未签约银行卡')).toBeVisible()
  expect(await leaked()).not.toContain(idcard)
})

test('a face check opens only at a safe address', async ({ page }) => {
  await camera(page)
  const record = { is_realname: 8, truename: '夏小满', idcard, idaddress: '广州市', email: 'xia@lanhe.example' }
  const photos = { idimg1: '/front.jpg', idimg2: '/back.jpg' }
  await answer(page, 'member.info.get_realname', { ...record, ...photos })
  await open(page, 'bank/realname', members.unverified)
  // Plain http, a script address and no address at all must each end in the same message.
  for (const CertifyUrl of ['http://face.example/check', 'javascript:document.write(1)', undefined]) {
    await answer(page, 'member.info.to_realname', { CertifyUrl })
    await top(page).getByRole('button', { name: '实名失败，重新认证' }).click()
    await expect(page.getByText('人脸识别链接异常')).toBeVisible()
    // The message has to vanish before the next turn, which would otherwise find the old one and
    // pass without testing its own address.
    await expect(page.getByText('人脸识别链接异常')).toBeHidden()
  }
})

test('without the camera there is no form, and once it is allowed there is', async ({ page }) => {
  const set = await camera(page, 'prompt')
  await open(page, 'tabbar/mine', members.unverified)
  await page.getByRole('button', { name: '开户认证' }).click()
  const prompt = page.getByRole('dialog')
  await expect(prompt).toContainText('您当前相机权限已被临时拒绝,去设置？')
  // The state changes while the prompt is open, so the tap on 允许 has to ask for the permission
  // anew.
  await set('denied')
  await prompt.getByRole('button', { name: '允许' }).click()
  await expect(prompt).toContainText('您当前相机权限已被永久拒绝,去设置？')
  await expect(page.locator('iframe')).toHaveCount(0)
  await set('granted')
  await prompt.getByRole('button', { name: '允许' }).click()
  await expect(page.frameLocator('iframe').getByRole('button', { name: '提交认证' })).toBeVisible()
})

test('a form that can not open closes the screen around it', async ({ page }) => {
  await camera(page)
  await open(page, 'tabbar/mine', members.unverified)
  await refuse(page, 'member.info.get_realname', '系统维护中')
  await page.getByRole('button', { name: '开户认证' }).click()
  const form = page.frameLocator('iframe')
  await expect(form.getByText('系统维护中')).toBeVisible()
  // The tap happens inside the iframe, yet the screen outside has to close: the heading expected
  // next belongs to the tab below.
  await form.getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByRole('heading', { name: '夏小满' })).toBeVisible()
})

test('who has no signed account yet signs it in the middle of a payment, and pays the same order', async ({ page }) => {
  const leaked = eavesdrop(page)
  const signings = listen(page, 'member.info.to_sign')
  const screen = top(page)
  await open(page, 'order/confirm?goodsid=1080&optionid=108001&total=1', members.verified)
  await screen.getByRole('button', { name: '提交订单' }).click()
  const order = await screen.getByText('订单号').textContent()
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await page.getByRole('button', { name: '去签约' }).click()

  await fillCard(page, '\u202d6217 0033-2009 9170 001\u202c') // copied, with invisible marks around it
  await screen.getByLabel('开户银行').fill('招商银行')
  await screen.getByRole('button', { name: '深圳科技园支行' }).click()
  const bank = await screen.getByLabel('开户银行').inputValue()
  // A bank name without a known branch must clear the code of the branch picked before. Typing the
  // branch's full name again brings its code back.
  for (const [name, code] of [
    ['福建海峡银行', ''],
    [bank, '308584001233'],
  ] as const) {
    await screen.getByLabel('开户银行').fill(name)
    await expect(screen.getByLabel('联行号')).toHaveValue(code)
  }
  await screen.getByRole('button', { name: '保存签约银行卡' }).click()
  // This first tick comes too early: no agreement is signed yet, so a message names the first one.
  // The box is tapped again after the loop.
  await screen.getByRole('checkbox').click()
  await expect(page.getByText('《资金清算账户服务协议》您还未阅读并签名')).toBeVisible()
  for (const agreement of ['资金清算账户服务协议', '电子签名授权书', '个人信息查询授权书']) {
    await screen.getByRole('button', { name: agreement }).click()
    await screen.getByText('点击签名').click()
    await draw(page)
    await expect(screen.getByRole('img', { name: '我的签名' })).toBeVisible()
    await page.goBack()
  }
  await screen.getByRole('checkbox').click()
  // A double tap must still sign once, as the count of signings below confirms.
  await screen.getByRole('button', { name: '立即签约' }).dblclick()
  await expect(page.getByText('签约提交成功')).toBeVisible()
  await expect(screen.getByText('6217 **** **** 0001')).toBeVisible()
  expect(signings).toHaveLength(1)

  // The signing began in the middle of a payment, so going back has to lead to the order whose
  // number was noted at the start, not to a new one.
  await page.goBack()
  await expect(screen.getByText(order!)).toBeVisible()
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await expect(screen.getByText('请输入交易密码')).toBeVisible()
  await page.keyboard.type('123456')
  await expect(screen.getByRole('heading', { name: '支付成功' })).toBeVisible()
  await open(page, 'tabbar/mine')
  await screen.getByText('我的余额').click()
  await expect(screen.getByRole('heading', { name: '我的余额' })).toBeVisible()
  expect(await leaked()).not.toMatch(/6217003320|654321/)
})

test('a card that the bank refuses is replaced, and only the saved one can be signed', async ({ page }) => {
  const screen = top(page)
  const tap = (name: string) => screen.getByRole('button', { name }).click()
  await logIn(page, members.verified)
  // The agreements are signed by request, after the login, so that this test can begin with the
  // card.
  for (const protocol_id of [1, 2, 3])
    await askMall(page, 'member.sign.add_sign', { protocol_id, base64_img: 'data:image/jpeg;base64,/9j/' })
  await open(page, 'bank/sign')

  // Both values are wrong, but fail at different steps: the password when the card is saved, the
  // number, which ends in 0 instead of 1, when it is signed.
  await fillCard(page, '6217003320099170000', '654321')
  // The answer to "招" comes last: it must not bring back its longer list.
  let release = () => {}
  await page.route('**/*get_bankcard_list', async (route) => {
    // Just the request for "招" waits here, and its promise hands its resolver to release. The
    // longer text is answered at once.
    if (route.request().postDataJSON().name === '招') await new Promise<void>((late) => (release = late))
    await route.continue()
  })
  await screen.getByLabel('开户银行').fill('招')
  await screen.getByLabel('开户银行').fill('招商银行股份有限公司深圳')
  await expect(screen.getByRole('button', { name: '深圳科技园支行' })).toBeVisible()
  // The wait starts before the release, or the reply could slip by unnoticed.
  const late = page.waitForResponse('**/*get_bankcard_list')
  release()
  await late
  await tap('深圳科技园支行')
  await expect(screen.getByRole('button', { name: '广州天河支行' })).toBeHidden()

  await tap('保存签约银行卡')
  await expect(page.getByText('登录密码错误')).toBeVisible()
  await screen.getByLabel('登录密码').fill('123456')
  await tap('保存签约银行卡')
  await screen.getByRole('checkbox').click()
  await tap('立即签约')
  await page.getByRole('button', { name: '去签约' }).click()
  await expect(screen.getByText('签约失败：银行卡号与开户姓名不符。')).toBeVisible()
  // Two screens are open here. The count of 1 further down shows that a successful signing closes
  // the upper one.
  await expect(page.locator('.screen')).toHaveCount(2)

  await screen.getByLabel('登录密码').fill('123456')
  await tap('修改签约银行卡')
  await expect(screen.getByRole('button', { name: '重新签约' })).toBeVisible()
  await screen.getByLabel('银行卡号').fill(bankcard)
  // The corrected number has to be saved first, because signing uses the saved card and not what
  // stands in the field.
  await tap('修改签约银行卡')
  await screen.getByRole('checkbox').click()
  await tap('重新签约')
  await expect(screen.getByText('6217 **** **** 0001')).toBeVisible()
  await expect(page.locator('.screen')).toHaveCount(1) // the form led back, and didn't open the account a second time
  await tap('查看签约账户')
  await expect(page.getByText('收款户名：陈知秋')).toBeVisible()
})

test('a rejected agreement is signed again, and a signature that was not kept is no success', async ({ page }) => {
  await open(page, 'bank/repair', members.blocked)
  await top(page).getByText('驳回需重签').click()
  // The first signature gets an empty result, which the screen must report as a failed upload. The
  // second one goes through.
  await answer(page, 'member.sign.again_sign', {}, { times: 1 })
  const former = await top(page).getByRole('img', { name: '我的签名' }).getAttribute('src')
  // Inside this loop, answer is the expected message and hides the imported helper of the same
  // name.
  for (const answer of ['签名上传失败', '恭喜您，签名成功']) {
    await top(page).getByText('点击签名').click()
    await draw(page)
    await expect(page.getByText(answer)).toBeVisible()
  }
  await expect(top(page).getByRole('img', { name: '我的签名' })).not.toHaveAttribute('src', former!)
  await page.goBack()
  await expect(top(page).getByText('驳回需重签')).toBeHidden()
  await top(page).getByRole('button', { name: '电子签名授权书' }).click()
  await top(page).getByText('我的签名').click()
  await expect(page.getByText('您已签名并成功签约，无法再修改签名')).toBeVisible()
})

test('an advert of the home tab is signed, and does not come back', async ({ page }) => {
  await open(page, 'tabbar/index', members.blocked)
  await page.getByRole('button', { name: '去签名' }).click()
  await page.getByText('点击签名').click()
  // The wait is set up before drawing, because the tap that ends draw also sends the request.
  const submitted = page.waitForRequest('**/*ads_submit')
  await draw(page)
  expect((await submitted).postDataJSON()).toMatchObject({ id: '3', image: /uploads/ })
  await expect(page.getByText('签名成功')).toBeVisible()
  await expect(page.getByText('编辑重签')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: '去签名' })).toBeHidden()
})
