/*
 * Walks through whole purchases by tapping, from the home tab to an order that is activated,
 * tracked, returned, picked up or settled. The helpers cover the steps that several roads share,
 * and each expects the screen on which the step before it ended. Shipping and settling take time
 * in the mall, which `advanceMall` lets pass without waiting. The screens are opened after that,
 * so that they load the new state.
 */
import type { Page } from '@playwright/test'
import { advanceMall, button, enterTradePassword, expect, members, MINUTE, open, test, top } from '../support'

// Each road begins on the home tab and ends where a zone lets go of its goods, by tapping only. That takes a while.
test.describe.configure({ timeout: 120_000 })

/**
 * Looks only inside the dialog, because the page beneath can have a button of the same name, such
 * as 立即购买. The exact name keeps 确认 from matching longer labels.
 */
const inSheet = (page: Page, name: string) =>
  top(page).getByRole('dialog').getByRole('button', { name, exact: true }).click()
/**
 * Relies on the list having the latest order on top, which is the one the road has just placed.
 */
const newestOrder = (page: Page) => top(page).locator('.order').first()

/**
 * The exact text matters: E购 is also the beginning of E购特区.
 */
async function enter(page: Page, zone: string) {
  await open(page, 'tabbar/index', members.signed)
  await top(page).getByText(zone, { exact: true }).click()
}

/**
 * Ends on the page that confirms the payment, from where a road goes on to the home tab or
 * straight to the order.
 */
async function payFromBalance(page: Page) {
  await top(page).getByText('余额支付', { exact: true }).click()
  await enterTradePassword(page)
  await expect(top(page).getByText('快递正在打包中…')).toBeVisible()
}

async function activate(page: Page) {
  await button(page, '激活订单').first().click()
  await top(page).getByText('入门档').click()
  await button(page, '确认激活').click()
  await enterTradePassword(page)
  await expect(page.getByText('订单激活成功')).toBeVisible()
}

/**
 * Needs an order that has been shipped, so the mall's time must have moved on before. It leaves
 * the tracking open; one step back leads to the order again.
 */
async function track(page: Page) {
  await newestOrder(page).click()
  await top(page).getByText('快递单号：').click()
  await expect(top(page).getByText('商家已发货，等待快递员揽收')).toBeVisible()
}

test('goods of E购 stand among its orders, where they are activated and tracked', async ({ page }) => {
  await enter(page, 'E购')
  await button(page, '一键领取').click()
  await top(page).getByText('四川爱媛38号果冻橙').first().click()
  await button(page, '立即购买').click()
  await inSheet(page, '确认')
  await button(page, '提交订单').click()
  await payFromBalance(page)

  // Goes round by the home tab instead of 查看订单, to prove that the zone's own list has the order.
  await button(page, '返回首页').click()
  await top(page).getByText('E购', { exact: true }).click()
  await top(page).getByText('订单', { exact: true }).click()
  await expect(newestOrder(page)).toContainText('四川爱媛38号果冻橙')
  await activate(page)
  await expect(newestOrder(page).getByRole('button', { name: '解锁订单' })).toBeVisible()
  await advanceMall(page, 2 * MINUTE)
  await track(page)
})

test('goods of E购特区 lead to their order, which is activated', async ({ page }) => {
  await enter(page, 'E购特区')
  await top(page).getByText('福鼎白茶').click()
  await button(page, '立即购买').click()
  await inSheet(page, '立即购买')
  await button(page, '确认提交').click()
  await payFromBalance(page)
  await button(page, '查看订单').click()
  await activate(page)
  await expect(button(page, '激活订单')).toBeHidden()
})

test('goods of dezo cost what their page says, are tracked, and can be returned', async ({ page }) => {
  await enter(page, 'dezo')
  await button(page, '一键领取').click()
  await top(page).getByText('护眼台灯').click()
  await button(page, '立即购买').click()
  await expect(top(page).getByRole('dialog')).toContainText('会员价 ￥84.55')
  await inSheet(page, '立即购买')
  await expect(top(page).getByText('￥84.55')).toHaveCount(2)
  // 84.55 + 8.00 = 92.55. This sum may stand in one place only, as the check fails when several
  // elements match.
  await expect(top(page).getByText('￥92.55')).toBeVisible() // with 8 yuan of freight
  await button(page, '确认提交').click()
  await top(page).getByRole('radio', { name: '优选区' }).click()
  await inSheet(page, '确认')
  await payFromBalance(page)

  await advanceMall(page, 2 * MINUTE)
  await button(page, '查看订单').click()
  await track(page)
  await page.goBack()
  await button(page, '申请售后').click()
  await button(page, '提交申请').click()
  await expect(button(page, '查看进度')).toBeVisible()
})

test('goods taken in a session of 品宣商城 are picked up instead of sold, and tracked', async ({ page }) => {
  await enter(page, '品宣商城')
  await top(page).getByText('品牌专场').click()
  // The goods on sale aren't fixed, so the title of the first row is kept to recognise the order
  // later. The first button below has to belong to the same row.
  const title = (await top(page).locator('article.row h3').first().textContent())!
  await button(page, '立即抢购').first().click()
  await button(page, '确认提交').click()
  // This payment has a password field of its own, unlike the pick-up further down, which uses the
  // shared entry.
  await page.getByPlaceholder('请输入交易密码').fill('123456')
  await button(page, '确认支付').click()
  await button(page, '提货').first().click()
  await inSheet(page, '确认提货')
  await enterTradePassword(page)
  await expect(page.getByText('确认提货成功')).toBeVisible()

  await advanceMall(page, 2 * MINUTE)
  await top(page).getByText('我的订单', { exact: true }).click()
  await expect(newestOrder(page)).toContainText(title)
  await track(page)
})

test('a booking of 团购 stands among its orders until it is settled', async ({ page }) => {
  await enter(page, '团购')
  await button(page, '立即参团').click()
  await expect(top(page).getByText('当前可预约积分：100.00')).toBeVisible()
  await top(page).getByPlaceholder('请输入积分数量').fill('10')
  // The fuel follows from the amount entered: 10 points need 0.20. The booking repeats both
  // figures once it is made.
  await expect(top(page).getByText('预约需消耗0.20燃料')).toBeVisible()
  await button(page, '确认预约').click()
  await inSheet(page, '确认')
  await enterTradePassword(page)
  await expect(top(page).getByText('10.00积分+0.20燃料')).toBeVisible()

  await advanceMall(page, 3 * MINUTE)
  await page.goBack()
  await top(page).getByText('团购订单', { exact: true }).click()
  await expect(newestOrder(page)).toContainText('已结算')
})
