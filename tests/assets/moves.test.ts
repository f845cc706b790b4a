import type { Page } from '@playwright/test'
import { expect, members, open, test, top } from '../support'

const friend = members.blocked

async function press(page: Page, keys: string) {
  for (const key of keys) await top(page).getByRole('button', { name: key, exact: true }).tap()
}

/** Types an amount on the pad. */
async function enter(page: Page, field: string, keys: string) {
  await page.getByLabel(field, { exact: true }).click()
  await press(page, keys)
  await top(page).getByRole('button', { name: '确认', exact: true }).click()
}

async function fillGift(page: Page, amount: string, screen = 'xiaofei/gift/apply') {
  await open(page, screen, members.signed)
  await page.getByText('请选择我的转增钱包').click()
  await page.locator('td').getByRole('radio').first().click()
  await page.getByLabel('转赠用户', { exact: true }).fill(friend)
  await page.getByLabel('转赠用户钱包').fill('QB88040')
  await enter(page, '转赠数量', amount)
}

async function confirm(page: Page, button: string) {
  await page.getByRole('button', { name: button }).dblclick()
  await top(page).getByRole('dialog').getByRole('button', { name: '确认', exact: true }).click()
}

test('a gift goes out once, and both sides find it in their records', async ({ page }) => {
  let gifts = 0
  await page.route('**/*r=member.bestow', async (route) => {
    gifts++
    await page.waitForTimeout(300)
    await route.continue()
  })
  await fillGift(page, '10')
  await confirm(page, '确认转赠')
  await press(page, '654321')
  await expect(page.getByText('交易密码错误')).toBeVisible()
  await press(page, '123456')
  await page.keyboard.type('6')
  await expect(page.getByText('转赠提交成功')).toBeVisible()
  expect(gifts).toBe(2)

  await open(page, 'xiaofei/records/index')
  await expect(page.locator('.entry', { hasText: `转赠给${friend}` })).toHaveCount(1)
  await expect(page.locator('.entry').first()).toContainText('-10.50')
  for (const [mobile, tab, line] of [
    [members.signed, '转赠方', '转赠数量：10.00'],
    [friend, '接收方', '接收数量：10.00'],
  ] as const) {
    await page.goto('about:blank')
    await open(page, 'xiaofei/gift/records', mobile)
    await page.getByRole('tab', { name: tab }).click()
    await expect(page.locator('.record').first()).toContainText(line)
  }
})

test('whoever changes the amount or the receiver and confirms at once is asked about the costs of the new gift', async ({
  page,
}) => {
  await page.route('**/*r=member.bestow_detail', async (route) => {
    const num = new URLSearchParams(route.request().postData()!).get('bestow_num')
    await new Promise((done) => setTimeout(done, num === '10' ? 1500 : 700))
    await route.continue()
  })
  await fillGift(page, '10')
  await enter(page, '转赠数量', '0')
  await page.getByRole('button', { name: '确认转赠' }).click()
  const question = top(page).getByRole('dialog')
  await expect(question).toContainText('实际扣除数量105.00')
  await page.waitForTimeout(1000)
  await expect(question).toContainText('实际扣除数量105.00')

  await question.getByRole('button', { name: '取消' }).click()
  await page.getByLabel('转赠用户', { exact: true }).fill(members.verified)
  const asked = page.waitForRequest('**/*r=member.bestow_detail')
  await page.getByRole('button', { name: '确认转赠' }).click()
  expect((await asked).postDataJSON()).toMatchObject({ mobile: members.verified, bestow_num: '100' })
  await expect(question).toBeVisible()
})

test('a gift whose answer is lost is not tried again before the figures have come anew', async ({ page }) => {
  await fillGift(page, '10')
  await confirm(page, '确认转赠')
  await page.route('**/*r=member.*', async (route) => {
    if (route.request().url().endsWith('bestow')) await route.fetch()
    await route.abort()
  })
  await press(page, '123456')
  await expect(page.getByText('请先核对')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toBeHidden()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  await expect(page.getByRole('definition').filter({ hasText: '181.00' })).toBeVisible()

  await page.unrouteAll()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('您确认转赠消费积分吗？')).toBeVisible()
  await expect(page.getByRole('definition').filter({ hasText: '170.50' })).toBeVisible()
})

test('receipts go through a channel, which has its own costs and may ask before the password', async ({ page }) => {
  await fillGift(page, '10', 'tcangdan/gift/apply')
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByText('请选择转赠渠道')).toBeVisible()
  await page.getByRole('radio', { name: '免销毁转赠' }).click()
  await page.getByRole('button', { name: '确认转赠' }).click()
  const question = top(page).getByRole('dialog')
  await expect(question).toContainText('免销毁转赠按每个0.20元收取手续费')
  await expect(question).toContainText('手续费(元)2.00')
  await question.getByRole('button', { name: '取消' }).click()

  await page.getByRole('radio', { name: '普通转赠' }).click()
  await page.getByRole('button', { name: '确认转赠' }).click()
  await expect(page.getByLabel('交易密码')).toBeVisible()
  await expect(question.filter({ hasText: '请输入交易密码' })).toContainText('销毁T仓单0.50')
})

test('fuel goes to a number pasted with blanks around it, and the finished form goes, also from under its records', async ({
  page,
}) => {
  await open(page, 'fuel/fuel', members.signed)
  await page.getByRole('button', { name: '转赠' }).first().click()
  await page.getByLabel('转赠用户').fill(` ${friend} `)
  await enter(page, '转赠数量', '20')
  await confirm(page, '确认转赠')
  await press(page, '123456')
  await page.getByRole('button', { name: '查看转赠明细' }).click()
  await expect(page.locator('.record').first()).toContainText('转赠数量：20.00')
  await page.waitForTimeout(600)
  await page.goBack()
  await expect(top(page).getByText('可用燃料')).toBeVisible()
})

test('green points unlocked from a wallet stand in their ledger', async ({ page }) => {
  await open(page, 'wallet/green/unlock?id=30', members.signed)
  await enter(page, '解锁数量', '9999')
  await page.getByRole('button', { name: '确认解锁' }).click()
  await expect(page.getByText('可解锁数量不足')).toBeVisible()
  await page.getByLabel('解锁数量').click()
  for (const _ of '999') await top(page).locator('.van-key--delete').tap()
  await top(page).getByRole('button', { name: '确认', exact: true }).click()
  await confirm(page, '确认解锁')
  await press(page, '123456')
  await expect(page.getByText('解锁提交成功')).toBeVisible()
  await open(page, 'wallet/green/index')
  await expect(page.locator('.entry').first()).toContainText('+9.00')
})

test('an exchange keeps its fee when the wallet changes, and its password serves one try', async ({ page }) => {
  await open(page, 'xiaofei/exchange/apply', members.signed)
  await page.getByLabel('兑换E仓单').pressSequentially('12')
  await page.getByText('请选择我的兑换钱包').click()
  await page.getByRole('radio').first().click()
  await expect(page.getByText('￥0.36')).toBeVisible()
  await page.getByLabel('交易密码').fill('654321')
  await page.getByRole('button', { name: '申请兑换' }).click()
  await expect(page.getByText('交易密码错误')).toBeVisible()
  await expect(page.getByLabel('交易密码')).toHaveValue('')
  await page.getByLabel('交易密码').fill('123456')
  await page.getByRole('button', { name: '申请兑换' }).dblclick()
  await expect(page.getByText('兑换申请提交成功')).toBeVisible()
  await open(page, 'xiaofei/exchange/records')
  await expect(page.locator('.record').first()).toContainText('12.00')
})

test('a typed amount is checked against what the member has, and a typed password goes nowhere else', async ({
  page,
}) => {
  await open(page, 'fuel/exchange', members.signed)
  const amount = page.getByLabel('兑换数量：')
  const exchange = page.getByRole('button', { name: '确认兑换' })
  await amount.pressSequentially('9999')
  await exchange.click()
  await expect(page.getByText('可兑换T仓单不足')).toBeVisible()
  await amount.fill('12')
  for (const [password, answer] of [
    ['654321', '交易密码错误'],
    ['123456', '兑换申请提交成功'],
  ] as const) {
    await amount.focus()
    await exchange.dispatchEvent('click')
    await expect(page.getByLabel('交易密码')).toBeVisible()
    await page.keyboard.type(password)
    await expect(page.getByText(answer)).toBeVisible()
    await expect(page.getByLabel('交易密码')).toBeHidden()
    await expect(amount).toHaveValue('12')
  }
  await open(page, 'fuel/records/exchange')
  await expect(page.locator('.entry').first()).toContainText('30.00')
})
