/*
 * Tests the posters by which a member invites others, and the registration that their link leads
 * to. Poster tests open the screen, pick a channel where one is needed, create the poster and then
 * save it; the saved file is decoded so that the link can be compared or followed. Other tests
 * lose or alter single replies to see that a second tap makes up for them.
 */
import type { Page } from '@playwright/test'
import decodeQR from 'qr/decode.js'
import { readFileSync } from 'node:fs'
import { amend, api, codeOn, drop, expect, flush, listen, logIn, members, open, test, top } from '../support'

async function openPosters(page: Page) {
  await open(page, 'tabbar/mine', members.signed)
  await page.getByRole('button', { name: '分享邀请' }).click()
}
/**
 * Just taps the button: whether a poster or a message follows is for the test to check.
 */
const createPoster = (page: Page) => page.getByRole('button', { name: '生成推广码分享海报' }).click()

/** Saves the poster, and reads the file's proportions and the code in its lower right corner. */
async function savePoster(page: Page) {
  // The wait for the download has to exist before the tap that starts it.
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存海报' }).click()
  // The file travels into the page as base64 text, where the browser itself decodes the picture.
  const png = readFileSync(await (await download).path()).toString('base64')
  const { height, corner } = await page.evaluate(async (png) => {
    const image = Object.assign(new Image(), { src: `data:image/png;base64,${png}` })
    await image.decode()
    const context = new OffscreenCanvas(400, 400).getContext('2d')!
    // Measures refer to a poster 375 units wide, on which the code takes 110. A file 750 pixels
    // wide gives a side of 220, which is then stretched to 400.
    const side = (image.width * 110) / 375
    context.drawImage(image, image.width - side, image.height - side, side, side, 0, 0, 400, 400)
    return { height: (image.height * 375) / image.width, corner: [...context.getImageData(0, 0, 400, 400).data] }
  }, png)
  return { height, link: decodeQR({ width: 400, height: 400, data: Uint8Array.from(corner) }) }
}

test('the saved poster holds the exact link, and registering by it joins that channel', async ({ page, baseURL }) => {
  await page.clock.install()
  await openPosters(page)
  await createPoster(page)
  await expect(page.locator('.van-toast')).toHaveText('请选择推荐渠道')
  await page.getByRole('radio', { name: '佛山千灯湖渠道' }).click()
  await createPoster(page)
  const { link, height } = await savePoster(page)
  expect(link).toBe(`${baseURL}${api}account.wx_login&back_url=pages/mine/share_reg?mid=3&e_team=34&team_index=2`)
  // 375 × 720 / 560 is 482.14, rounded to 482; with the 100 units below the picture the poster is
  // 582 high.
  expect(height).toBe(Math.round((375 * 720) / 560) + 100)

  await page.context().clearCookies() // the newcomer's phone
  await page.evaluate(() => {
    localStorage.clear()
    localStorage.setItem('pact_readed', '"finished"')
  })
  const registrations = listen(page, 'account.register')
  await page.goto(link)
  // The field joins the code and both channel values with underscores, whereas the request checked
  // below carries them apart as JSRX, 34 and 2.
  await expect(page.getByPlaceholder('请输入邀请码')).toHaveValue('JSRX_34_2')
  await page.getByPlaceholder('请输入手机号').fill('13911112222')
  await page.getByPlaceholder('请设置长度6-12位登录密码').fill('newcomer')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  await page.getByPlaceholder('验证码').fill(await codeOn(page, '13911112222'))
  await page.getByRole('button', { name: '立即注册' }).click()
  await expect(page.getByText('恭喜您注册成功')).toBeVisible()
  expect(registrations).toMatchObject([{ yqm: 'JSRX', e_team: '34', team_index: '2' }])

  await logIn(page, members.signed)
  await open(page, 'distribute/team')
  await expect(top(page).getByText('新会员2222')).toBeVisible()
  // The newcomer registered by the member's own link, so the name must be missing under 间推.
  await top(page)
    .getByRole('tab', { name: /间推 \(\d+\)/ })
    .click()
  await expect(top(page).getByText('新会员2222')).toBeHidden()
})

test('a code that got lost comes with the next tap, and one that the newcomer clears stays cleared', async ({
  page,
}) => {
  const asked = listen(page, 'account.getcode')
  await drop(page, 'account.getcode', 1)
  await open(page, 'mine/share_reg?mid=3')
  const code = page.getByPlaceholder('请输入邀请码')
  const register = page.getByRole('button', { name: '立即注册' })
  await register.click()
  await expect(code).toHaveValue('JSRX')
  await code.fill('')
  await register.click()
  await flush(page)
  await expect(code).toHaveValue('')
  // One request was lost at the opening and one came with the first tap. A third would mean that
  // the cleared field was being filled again.
  expect(asked).toHaveLength(2)
})

test('without the record that holds the member’s name and code, no poster is made', async ({ page }) => {
  // The loss is set up before the screen opens and happens once, so the first tap fails and the
  // second can succeed.
  await drop(page, 'member.get_userinfo', 1)
  await open(page, 'mine/share', members.signed)
  await page.getByRole('radio', { name: '佛山千灯湖渠道' }).click()
  await createPoster(page)
  await expect(page.getByText('网络不给力')).toBeVisible()
  await createPoster(page)
  await expect(page.getByRole('button', { name: '保存海报' })).toBeVisible()
})

test('a poster needs no channel and no avatar, and one whose picture fails can be tried again', async ({ page }) => {
  await amend(page, 'member.get_userinfo', ({ member }) => (member.avatar = '/app_upload/images/gone.png'))
  await amend(page, 'member.share', (result) => {
    result.e_team = false
    result.share_imgs = [`${result.share_imgs[0]}?v=2`]
  })
  // The altered picture already has a query, so the time stamp must be added with "&". Aborting it
  // once makes the first poster fail and lets the second through.
  await page.route(/\?v=2&timeStamp=\d+$/, (route) => route.abort(), { times: 1 })
  await openPosters(page)
  await createPoster(page)
  await expect(page.getByText('海报生成失败')).toBeVisible()
  await createPoster(page)
  expect((await savePoster(page)).link).toMatch(/mid=3&e_team=&team_index=$/)
})
