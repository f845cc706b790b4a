import type { Page } from '@playwright/test'
import {
  balanceOf,
  chatAppAsked,
  comeBack,
  confirmQuestion,
  doubleTap,
  drop,
  dropReply,
  expect,
  listen,
  members,
  open,
  refuse,
  silenceChatApp,
  test,
  top,
} from '../support'

const button = (page: Page, name: string | RegExp) => top(page).getByRole('button', { name })
async function claim(page: Page, verb: string) {
  await button(page, `立即${verb}`).click()
  await expect(page.getByText(`是否确认立即${verb}？`)).toBeVisible()
  await doubleTap(page.getByRole('dialog').getByRole('button', { name: '确认' }))
}

test('a coupon is claimed for points, once, and used on an order', async ({ page }) => {
  const claims = listen(page, 'sale.coupon.detail.pay')
  await open(page, 'coupon/mine', members.signed)
  const points = await balanceOf(page, 'expense_credit')
  await button(page, '领取更多优惠券').click()
  await expect(button(page, '已发完')).toBeDisabled()
  await top(page).getByRole('tab', { name: '积分兑' }).click()
  await button(page, '积分专享8元券').click()
  await claim(page, '兑换')
  await expect(page.getByText('兑换成功')).toBeVisible()
  await expect(top(page).getByRole('heading', { name: '领券中心' })).toBeVisible()
  expect(claims).toHaveLength(1)
  expect(points - (await balanceOf(page, 'expense_credit'))).toBe(500)
  await page.goBack()
  await expect(button(page, /积分专享8元券.*使用/)).toBeEnabled()

  await open(page, 'order/confirm?goodsid=1080&optionid=108001&total=1')
  await top(page).getByText('优惠券', { exact: true }).click()
  await page.getByRole('listitem').filter({ hasText: '积分专享8元券' }).getByRole('button').click()
  await expect(top(page).getByText('优惠券优惠')).toBeVisible()
  await button(page, '提交订单').click()
  await expect(top(page).getByText('订单号')).toBeVisible()
  await open(page, 'coupon/mine')
  await top(page).getByRole('tab', { name: '已使用' }).click()
  await expect(button(page, /积分专享8元券.*已使用/)).toBeDisabled()
})

test('a refused claim goes on at the next tap; after a lost reply the member checks and sees how it stands', async ({
  page,
}) => {
  await dropReply(page, 'sale.coupon.detail.payresult')
  await refuse(page, 'sale.coupon.detail.payresult', '系统繁忙', 1)
  const claims = listen(page, 'sale.coupon.detail.pay')
  const bookings = listen(page, 'sale.coupon.detail.payresult')
  await open(page, 'coupon/detail?id=5', members.signed)
  await claim(page, '兑换')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await claim(page, '兑换')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await expect(button(page, '您已领取过该优惠券')).toBeDisabled()
  expect(claims).toHaveLength(1)
  expect(bookings).toEqual([{ logid: '1' }, { logid: '1' }])
})

test('a coupon whose payment in points got no reply is paid for again only after a yes, also once opened anew', async ({
  page,
}) => {
  const bookings = listen(page, 'sale.coupon.detail.payresult')
  await drop(page, 'sale.coupon.detail.payresult', 1)
  await open(page, 'coupon/detail?id=5', members.signed)
  await claim(page, '兑换')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await page.reload()
  await claim(page, '兑换')
  await expect(page.getByText('上次提交没有收到回复')).toBeVisible()
  expect(bookings).toHaveLength(1)
  await confirmQuestion(page, '上次提交没有收到回复')
  await expect(page.getByText('兑换成功')).toBeVisible()
})

test('a coupon that costs money is bought in the chat app, also after a cancelled payment', async ({ page }) => {
  const results = listen(page, 'sale.coupon.detail.payresult')
  await open(page, 'coupon/detail?id=6', members.signed)
  for (const outcome of ['取消支付', '支付成功']) {
    await button(page, '立即购买').click()
    await page.getByRole('button', { name: '确认' }).click()
    await page.getByRole('button', { name: outcome }).click()
  }
  await expect(page.getByText('购买成功')).toBeVisible()
  expect(results).toEqual([])
  await open(page, 'coupon/mine')
  await expect(button(page, '1元购满79减15')).toBeEnabled()
})

test('a coupon that the chat app left without an answer is paid by the same order, however busy the mall is', async ({
  page,
}) => {
  const claims = listen(page, 'sale.coupon.detail.pay')
  await page.clock.install()
  await open(page, 'coupon/detail?id=6', members.signed)
  await expect(button(page, '立即购买')).toBeVisible()
  const answer = await silenceChatApp(page)
  await claim(page, '购买')
  await chatAppAsked(page)
  await expect(button(page, '立即购买')).toBeDisabled()
  await refuse(page, 'sale.coupon.detail.info', '系统繁忙', 1)
  await comeBack(page)
  await page.clock.runFor(3000)
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await claim(page, '购买')
  await expect(button(page, '立即购买')).toBeDisabled()
  await answer('paid')
  await expect(page.getByText('购买成功')).toBeVisible()
  expect(claims).toHaveLength(1)
})
