/*
 * Takes a member through the settings: picture and nickname, a new phone number, the cancelling of
 * the account, and the favourites. Where a test must prove that something was not sent, or only
 * once, it starts `listen` before the first action and checks the collected requests at the end.
 * `fillCode` serves both the change of number and the cancelling. `changeNumber` ends with the
 * last tap and leaves the outcome to its caller, so that success, a new login and a refused logout
 * can be tested from the same path.
 */
import type { Page } from '@playwright/test'
import {
  comeBack,
  askMall,
  codeOn,
  doubleTap,
  expect,
  flush,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'
import { submitLogin } from './logIn'

const picture = {
  name: 'face.gif',
  mimeType: 'image/gif',
  buffer: Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs=', 'base64'),
}
const button = (page: Page, name: string) => top(page).getByRole('button', { name })

async function fillCode(page: Page, mobile: string) {
  await button(page, '获取验证码').click()
  // The message confirms that a code has been sent. Without this wait `codeOn` might look for one
  // too early.
  await expect(page.getByText('手机验证码发送成功')).toBeVisible()
  const field = top(page).getByPlaceholder('验证码')
  await field.fill(await codeOn(page, mobile))
}

test('a save waits for the new picture, and picture and nickname are there on reopening', async ({ page }) => {
  const saves = listen(page, 'member.info.submit')
  let finishUpload!: () => void
  // The promise keeps the upload waiting until the test calls `finishUpload`. Its callback runs at
  // once, so the variable is set before anything can use it, which the `!` in its declaration
  // tells the compiler.
  const uploadMayFinish = new Promise<void>((resolve) => (finishUpload = resolve))
  await page.route('**/*util.uploader', (route) => uploadMayFinish.then(() => route.continue()))
  await open(page, 'tabbar/mine', members.signed)
  await button(page, '设置').click()
  await expect(top(page).getByLabel('昵称')).toHaveValue('林晓禾')
  await top(page).getByLabel('昵称').fill('禾苗')

  const chooser = page.waitForEvent('filechooser')
  await button(page, '更换头像').click()
  // A phone's picker sends the application to the background and back.
  await comeBack(page)
  await (await chooser).setFiles(picture)
  await expect(top(page).getByRole('progressbar')).toBeVisible()
  await button(page, '保存修改').click()
  // The tap on save gets time to take effect first. Otherwise the empty list would prove only that
  // the test was quick.
  await flush(page)
  expect(saves).toEqual([])
  finishUpload()
  await expect(page.getByText('设置成功')).toBeVisible()

  await page.goBack()
  await button(page, '禾苗').click()
  await expect(top(page).getByLabel('昵称')).toHaveValue('禾苗')
  await expect(button(page, '更换头像').locator('img')).toHaveAttribute('src', /uploads/)
  // The one tap made during the upload is enough: the save follows by itself once the picture is
  // there, and only once.
  expect(saves).toHaveLength(1)
})

test('an unsaved nickname outlasts a look at the address book', async ({ page }) => {
  await open(page, 'mine/set', members.signed)
  await expect(top(page).getByLabel('昵称')).toHaveValue('林晓禾')
  await top(page).getByLabel('昵称').fill('禾苗')
  await top(page).getByText('收货地址管理').click()
  await expect(button(page, '添加地址')).toBeVisible()
  // Waiting starts before the step back, as the response could otherwise arrive unnoticed.
  const reload = page.waitForResponse(/get_userinfo/)
  await page.goBack()
  await reload
  // The server still has the old nickname. Only after its answer has been worked in does the check
  // show that the typed one was not overwritten.
  await flush(page)
  await expect(top(page).getByLabel('昵称')).toHaveValue('禾苗')
})

test('after a failed load a save wipes nothing, and loads again', async ({ page }) => {
  const saves = listen(page, 'member.info.submit')
  await refuse(page, 'member.get_userinfo', '系统繁忙', 1)
  await open(page, 'mine/set', members.signed)
  // The form is empty after the refused load, and saving it would wipe the nickname. The tap must
  // load the data instead, which succeeds because the refusal holds for one request.
  await button(page, '保存修改').click()
  await expect(top(page).getByLabel('昵称')).toHaveValue('林晓禾')
  expect(saves).toEqual([])
})

async function changeNumber(page: Page, mobile: string) {
  await open(page, 'mine/set', members.signed)
  await top(page).getByText(members.signed).click()
  await top(page).getByLabel('新手机号').fill(mobile)
  await fillCode(page, mobile)
  await top(page).getByLabel('登录密码').fill('123456')
  await button(page, '确认修改').click()
  await expect(page.getByText('请输入交易密码')).toBeVisible()
  await top(page).getByLabel('交易密码').fill('123456')
  // The double tap is there for the callers: the first test below expects exactly one change to
  // reach the server.
  await doubleTap(button(page, '确认修改'))
}

test('a member changes the number, logs in with the new one, and gets the next code there', async ({ page }) => {
  const changes = listen(page, 'member.bind')
  await open(page, 'tabbar/mine', members.signed)
  await expect(top(page).getByText('林晓禾')).toBeVisible()
  await changeNumber(page, '13922223333')
  await expect(page.getByText('更换绑定成功')).toBeVisible()
  await submitLogin(page, '13922223333')
  await expect(top(page).getByText('13922223333')).toBeVisible()
  expect(changes).toHaveLength(1)
  await open(page, 'mine/tradepwd')
  await expect(top(page).getByPlaceholder('请输入手机号')).toHaveValue('13922223333')
})

test("the settings beneath the login never save a former member's picture and nickname for the next one", async ({
  page,
}) => {
  const saves = listen(page, 'member.info.submit')
  await changeNumber(page, '13922223333')
  // No count is given, so the refusal lasts. Both the load after the login and the one that the
  // save brings about fail, and the form has no data of the new member to send.
  await refuse(page, 'member.get_userinfo', '系统繁忙')
  await submitLogin(page, members.verified)
  // An empty field shows that the former member's nickname is gone, although the new member's
  // could not be loaded.
  await expect(top(page).getByLabel('昵称')).toHaveValue('')
  await button(page, '保存修改').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  expect(saves).toEqual([])
})

test('a changed number is a success also when the logout after it is refused', async ({ page }) => {
  await refuse(page, 'account.logout', '退出失败')
  const logout = page.waitForResponse('**/*account.logout')
  await changeNumber(page, '13922223333')
  await logout
  // The refusal must have been dealt with before the check, since it is what could replace the
  // message of success.
  await flush(page)
  await expect(page.getByText('更换绑定成功')).toBeVisible()
})

test('a cancelled account is logged out and gone', async ({ page }) => {
  await open(page, 'mine/set', members.verified)
  await top(page).getByText('用户账户注销').click()
  await expect(top(page).getByText('账户注销须知')).toBeVisible()
  await button(page, '下一步').click()
  await fillCode(page, members.verified)
  // Five characters are one too few for the required 6 to 12.
  await top(page).getByPlaceholder('请输入登录密码').fill('12345')
  await button(page, '立即注销').click()
  await expect(page.getByText('请输入长度6-12位登录密码')).toBeVisible()
  // With its blanks this entry has eight characters and would pass the check of length either way.
  // It matches the password only if the blanks are cut off.
  await top(page).getByPlaceholder('请输入登录密码').fill(' 123456 ')
  await button(page, '立即注销').click()
  await expect(page.getByText('账户注销成功')).toBeVisible()
  expect(await page.evaluate(() => [localStorage.UserState, localStorage.TradeState])).toEqual(['0', '0'])
  await submitLogin(page, members.verified)
  await expect(page.getByText('该手机号尚未注册')).toBeVisible()
})

test('favourites are removed by selection, and a refusal keeps the marks', async ({ page }) => {
  await open(page, 'mine/favorite', members.signed)
  const { list } = await askMall(page, 'member.favorite.get_list')
  const all = top(page).getByRole('checkbox', { name: '全选' })
  const remove = async () => {
    await button(page, '删除').click()
    await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  }
  await button(page, '编辑').click()
  await expect(button(page, '删除')).toBeDisabled()
  await all.click()
  // Marking everything and then taking the second one out leaves the others marked, and the box
  // for all must follow.
  await top(page).getByRole('checkbox', { name: list[1].title }).click()
  await expect(all).not.toBeChecked()

  await refuse(page, 'member.favorite.remove', '系统繁忙', 1)
  await remove()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // Nothing is marked anew here, so this second attempt works only if the refusal has left the
  // marks in place.
  await remove()
  // An array of one pattern also demands that exactly one item is left.
  await expect(top(page).getByRole('listitem')).toHaveText([new RegExp(list[1].marketprice)])

  await top(page).getByRole('checkbox', { name: list[1].title }).click()
  // With a single favourite left, marking it is the same as marking all.
  await expect(all).toBeChecked()
  await remove()
  await expect(top(page).getByText('您还没有收藏商品哦')).toBeVisible()
  await expect(button(page, '完成')).toBeHidden()
})
