/*
 * Drives the voucher desk in a browser against the sample mall: vouchers are found by scan, code
 * or mobile, and then spent. `switchMember` restarts the client as someone else while the mall
 * keeps its state, so one side can check what the other did. `listen` returns an array that fills
 * while the page runs, so it is set up before the steps it records. Lost requests and replies are
 * arranged just before the tap that they should hit.
 */
import {
  button,
  doubleTap,
  drop,
  dropReply,
  expect,
  labelled,
  listen,
  members,
  open,
  showToCamera,
  switchMember,
  test,
  top,
} from '../support'
import { clerk, holder } from './people'

test('a scanned voucher opens its confirmation, and spending 2 of 3 uses leaves 1, also after quick taps', async ({
  page,
}) => {
  const spent = listen(page, 'verify.verifygoods.complete')
  await open(page, 'verify/mine/index', holder)
  await top(page).getByText('三次提货卡').click()
  await expect(top(page).getByText('剩余3 / 总数3次')).toBeVisible()
  // Read now, because the holder's screen is gone after the switch.
  const code = await top(page).getByAltText('核销二维码').getAttribute('src')

  await switchMember(page, clerk, 'verify/index')
  // This replaces the camera in the running page only, so it has to follow the switch, which loads
  // a new page, and come before the scan.
  await showToCamera(page, code!)
  await button(page, '扫码').click()
  await expect(top(page).getByText('剩余次数:3')).toBeVisible()
  await labelled(page, '使用次数').click()
  await page.getByRole('textbox', { name: '输入次数' }).fill('4')
  await expect(page.getByText('最多可使用3次')).toBeVisible()
  await expect(page.getByRole('textbox', { name: '输入次数' })).toHaveValue('3')
  await page.keyboard.type('2') // takes the place of the corrected number
  await expect(page.getByRole('textbox', { name: '输入次数' })).toHaveValue('2')
  await button(page, '确认').click()
  // Up and down again, 2 to 3 to 2, so the request below must still say 2.
  await button(page, '增加').click()
  await button(page, '减少').click()

  const footerButton = top(page).locator('footer').getByRole('button', { name: '确认核销' })
  await footerButton.click()
  // The second tap lands on whatever lies there by then; the single entry in `spent` below shows
  // that it spent nothing more.
  await doubleTap(
    page.getByRole('dialog').filter({ hasText: '是否确认核销2次？' }).getByRole('button', { name: '确认核销' }),
  )
  await expect(page.getByText('核销提交成功')).toBeVisible()
  // Whether the screen has left by now or not, it offers no second confirmation.
  expect(await footerButton.and(page.locator(':enabled')).count()).toBe(0)
  await top(page).getByText('核销记录').click()
  await expect(top(page).locator('section').first()).toContainText(/三次提货卡.*核销次数：2/)
  // Fields are parsed from the posted form, so numbers are strings here. Spending 2 of 3 leaves
  // the 1 that the holder sees next.
  expect(spent).toEqual([{ id: '1', verifycode: '823200001', times: '2', remarks: '' }])

  await switchMember(page, holder, 'verify/mine/detail?id=1')
  await expect(top(page).getByText('剩余1 / 总数3次')).toBeVisible()
  await top(page).getByText('适用门店').click()
  await top(page).getByText('东街口店').click()
  await expect(top(page).getByText('福建省福州市鼓楼区八一七北路')).toBeVisible()
})

test('the desk finds vouchers by code and by mobile, and a lost reply spends none twice unasked', async ({ page }) => {
  const searched = listen(page, 'verify.verifygoods.search')
  await open(page, 'verify/index', clerk)
  const search = async (text: string) => {
    await top(page).getByPlaceholder('手动输入核销码或手机号').fill(text)
    await button(page, '查询').click()
  }
  await search('823200005')
  await expect(page.getByText('该核销码已过期')).toBeVisible()
  // The spaces must be gone from the request: the list below expects 823200002.
  await search('823 200 002')
  await expect(top(page).getByText('不限', { exact: true })).toBeVisible()
  await page.goBack()
  await search(holder)
  await top(page).getByText('五次卡').click()
  // The search by mobile adds no entry, so it must not go out as a code.
  expect(searched.map(({ verifycode }) => verifycode)).toEqual(['823200005', '823200002'])

  const spent = listen(page, 'verify.verifygoods.complete')
  async function spend(question = '是否确认核销1次？') {
    await button(page, '确认核销').click()
    await page.getByRole('dialog').filter({ hasText: question }).getByRole('button', { name: '确认核销' }).click()
  }
  // Wait for the voucher before arranging the faults: each works once, and a request from the
  // opening of this screen could use one up.
  await expect(top(page).getByText('剩余次数:3')).toBeVisible()
  await dropReply(page, 'verify.verifygoods.complete', 1)
  // The details are lost once as well, so the desk can't learn from them that the first attempt
  // went through.
  await drop(page, 'verify.verifygoods.getdetail', 1)
  await spend()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await spend('可能已经成功，确认再次核销1次？')
  await expect(page.getByText('核销提交成功')).toBeVisible()
  expect(spent).toHaveLength(2)
  // Both attempts reached the mall, the first without its reply: 3 - 1 - 1 = 1.
  await expect(top(page).locator('article', { hasText: '五次卡' })).toContainText('1可用次数')
})

test('at the desk the next code takes the place of the last one, but half a code stays', async ({ page }) => {
  const searched = listen(page, 'verify.verifygoods.search')
  await open(page, 'verify/index', clerk)
  const field = top(page).getByPlaceholder('手动输入核销码或手机号')
  // Types key by key after a tap and clears nothing itself. `fill` would replace the text and hide
  // what the field does with the old one.
  async function type(text: string) {
    await field.click()
    await page.keyboard.type(text)
  }
  await type('823200005')
  await button(page, '查询').click()
  await expect(page.getByText('该核销码已过期')).toBeVisible()
  await type('8232')
  await field.blur() // a tap beside it, or on the mask of a slow reload
  // This taps the field a second time. 8232 must survive that to make 823200002; otherwise only
  // 00002 would be searched.
  await type('00002')
  await button(page, '查询').click()
  await expect(top(page).getByText('不限', { exact: true })).toBeVisible()
  expect(searched.map(({ verifycode }) => verifycode)).toEqual(['823200005', '823200002'])
})

test('a lost reply casts no doubt on the next voucher, whose success settles nothing about the first', async ({
  page,
}) => {
  const [first, next] = ['verify/confirm?verifycode=823200002', 'verify/confirm?id=1&verifycode=823200001']
  // The text of a dialog includes its buttons, so this matches the plain question and the doubtful
  // one alike.
  const question = page.getByRole('dialog').filter({ hasText: '确认核销' })
  await open(page, first, clerk)
  await dropReply(page, 'verify.verifygoods.complete', 1)
  await button(page, '确认核销').click()
  await question.getByRole('button', { name: '确认核销' }).click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // The doubt has to outlive the page's memory, since the last step still expects it.
  await page.reload() // the phone has dropped the page
  await open(page, next)
  await button(page, '确认核销').click()
  // The plain wording shows that the doubt belongs to one voucher, not to the desk as a whole.
  await expect(question).toContainText('是否确认核销1次？')
  await question.getByRole('button', { name: '确认核销' }).click()
  await expect(page.getByText('核销提交成功')).toBeVisible()
  await open(page, first)
  await button(page, '确认核销').click()
  await expect(question).toContainText('可能已经成功')
})

test('an order for a store leads to its voucher', async ({ page }) => {
  await open(page, 'order/order', members.signed)
  // Several orders may offer this button, and a click on more than one match would fail.
  await button(page, '我要使用').first().click()
  await expect(top(page).getByAltText('核销二维码')).toBeVisible()
  await expect(top(page).getByText('适用门店')).toBeVisible()
})
