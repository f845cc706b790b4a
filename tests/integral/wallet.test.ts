/*
 * Drives the points wallet in a browser: sending points by a scanned code, sending out an older
 * order, releasing a pledge and changing the password by SMS. The tests act on the screen in
 * front, found through top, and check what the member sees as well as the requests noted by
 * listen. Listeners and altered answers have to be in place before the tap or page load that they
 * concern. Where two members take part, switchMember passes from one to the other within the same
 * page.
 */
import type { Page } from '@playwright/test'
import encodeQR from 'qr'
import {
  amend,
  balanceOf,
  confirmQuestion,
  drop,
  enterAmount,
  enterTradePassword,
  expect,
  listen,
  members,
  open,
  showToCamera,
  switchMember,
  test,
  top,
} from '../support'

/**
 * The lookup is limited to the screen in front, so a button of the same name on a screen beneath
 * can't be hit.
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name })

test("a receive code fills another member's transfer form, and a code without an address changes nothing", async ({
  page,
}) => {
  await open(page, 'integral/integral', members.verified)
  await expect(button(page, '转入')).toBeVisible()
  await expect(button(page, '转出')).toBeHidden()
  await open(page, 'integral/into?address=0xstranger') // a link can't put another address in place of the member's
  const code = (await page.getByAltText('钱包地址二维码').getAttribute('src'))!
  // The address is read from the screen rather than written down here, so the scan is compared
  // with what the first member was shown.
  const address = (await top(page).getByText(/0x\w+/).innerText()).trim()

  await switchMember(page, members.signed, 'integral/integral')
  await button(page, '转出').click()
  await showToCamera(page, code)
  await button(page, '扫码').click()
  await expect(page.getByLabel('积分转入地址')).toHaveValue(address)

  // A readable code with a goods path instead of an address tests the refusal itself, not a
  // failure to decode. The field must then keep the address from the first scan.
  const otherCode = Buffer.from(encodeQR('goods/goods?id=1001', 'gif', { scale: 8 })).toString('base64')
  await showToCamera(page, `data:image/gif;base64,${otherCode}`)
  await button(page, '扫码').click()
  await expect(page.getByText('未识别到钱包地址')).toBeVisible()
  await expect(page.getByLabel('积分转入地址')).toHaveValue(address)

  await enterAmount(page, '转出数量', '8')
  await button(page, '确认转出').click()
  await enterTradePassword(page)
  await expect(page.getByText('转出申请提交成功')).toBeVisible()
  await switchMember(page, members.verified, 'integral/records/integral')
  // A list of one pattern also demands that there is exactly one entry, so a transfer booked twice
  // would fail here.
  await expect(page.locator('.entry')).toHaveText([/积分转入\+8\.00/])
})

test('the older send-out keeps the chosen order when the member comes back from the password reset', async ({
  page,
}) => {
  const posts = listen(page, 'member.send_hxq_stock')
  await open(page, 'integral/out', members.blocked)
  await expect(page.getByText('该单当日最大可兑出数量：30.00')).toBeVisible()
  await button(page, '查看可兑换').click()
  await expect(button(page, '已过期')).toBeDisabled()
  await button(page, '去兑换').nth(1).click()
  await button(page, '申请兑出').click()
  await button(page, '忘记密码?').click()
  await expect(top(page).getByText('兑出数量')).toBeHidden()

  // The wait starts before going back, since a response that came in between would be missed. The
  // password is typed after the order has been loaded again.
  const reloaded = page.waitForResponse('**/*r=member.get_hxq_id')
  await page.goBack()
  await reloaded
  await enterTradePassword(page)
  await expect(page.getByText('申请兑出成功')).toBeVisible()
  // The single post carries the order chosen before the detour, so neither the amount nor the
  // exchange_id got lost on the way through the password reset.
  expect(posts).toEqual([{ amount: '12.5', exchange_id: '32', password: '123456' }])
})

test('a pledge release is posted once and listed, and its payments open from an older one', async ({ page }) => {
  await open(page, 'integral/integral', members.signed)
  const before = await balanceOf(page, 'frozen_credit1')
  await button(page, '质押释放').first().click()
  const amount = page.getByPlaceholder('请输入质押释放数量')
  // Three decimals are refused on the form, before the request that is dropped below.
  await amount.fill('1.234')
  await button(page, '提交申请').click()
  await expect(page.getByText('请输入正确的质押释放数量')).toBeVisible()
  await amount.fill('12')
  await drop(page, 'member.release_credit', 1)
  await button(page, '提交申请').click()
  await expect(page.getByText('请先核对')).toBeVisible()
  await button(page, '质押释放').first().click()
  await expect(amount).toHaveValue('12')
  await button(page, '提交申请').dblclick()
  await confirmQuestion(page, '可能已经成功，确认再次释放？')
  await expect(page.getByText('质押释放申请提交成功')).toBeVisible()
  // The balance counts in hundredths: 12 released makes 1200. A double click that posted twice, or
  // a lost first attempt that had counted, would give 2400.
  expect(before - (await balanceOf(page, 'frozen_credit1'))).toBe(1200)
  await expect(amount).toHaveValue('')

  await top(page).getByText('质押释放记录').click()
  await expect(page.locator('.entry').first()).toContainText('释放数量：12.000/30')
  await page.locator('.entry').nth(1).click()
  await expect(top(page).locator('.entry')).toHaveCount(4)
})

test('a scanner that can not be fetched says so', async ({ page }) => {
  await open(page, 'integral/integral', members.signed)
  await button(page, '转出').click()
  // The script is blocked after the page has loaded, so the failure hits the scanner and not the
  // screen around it.
  await page.route('**/assets/*/overlay*.js', (request) => request.abort())
  await button(page, '扫码').click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
})

test('the code goes to the number that the server knows, not to a former one, also once it failed to load', async ({
  page,
}) => {
  const codes = listen(page, 'account.verifycode')
  await amend(page, 'member.get_userinfo', ({ member }) => (member.mobile = '13900000000'))
  await open(page, 'tabbar/mine', members.signed)
  // The former number must have reached the storage before the next screen opens, or there would
  // be nothing stale to fall back on.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('UserInfo'))).toContain('13900000000')
  const lost = page.waitForEvent('requestfailed')
  await drop(page, 'member.get_userinfo')
  await open(page, 'integral/forget')
  // The tap has to come after the failed load. Before it, a missing number could just mean that
  // the answer was still on its way.
  await lost
  await button(page, '获取验证码').click()
  await expect(page.getByText('请输入正确手机号')).toBeVisible()
  await page.unrouteAll()
  await button(page, '获取验证码').click()
  // One entry in all proves two things: the first tap sent nothing, and the second asked for the
  // number again and used the server's instead of the stored 13900000000.
  await expect.poll(() => codes).toEqual([{ mobile: members.signed, temp: 'sms_changepwd' }])
})
