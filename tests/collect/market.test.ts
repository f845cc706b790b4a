/*
 * Trades fuel between members: one lists it, another buys it, and the balances of both are
 * compared before and after. Further tests revoke a listing, put up the whole balance, and delay,
 * change or lose the quote of the costs while the form is in use. They all rest on one rule, that
 * a member confirms only costs that belong to the amount on the screen. Where two members take
 * part they share one page, and `switchMember` changes between them.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  balanceOf,
  button,
  comeBack,
  confirmQuestion,
  drop,
  enterAmount,
  enterTradePassword,
  expect,
  flush,
  hold,
  labelled,
  listen,
  members,
  open,
  pressKeys,
  switchMember,
  test,
  top,
} from '../support'

/**
 * The label after the number closes it off, so 20 does not also match a listing of 200.
 */
const listing = (page: Page, num: number) => top(page).locator('article', { hasText: `挂卖数量：${num}挂卖价格` })
/**
 * Both amounts are in hundredths: 57 units of fuel are 5700, and 67.26 in money is 6726.
 */
const holdings = async (page: Page) => ({
  fuel: await balanceOf(page, 'fuel'),
  money: await balanceOf(page, 'credit2'),
})

test('one member lists fuel and another buys it: the listing is gone for both, and the ledgers agree', async ({
  page,
}) => {
  await open(page, 'collect/trade/index', members.signed)
  const seller = await holdings(page)
  await button(page, '挂牌卖出').click()
  await enterAmount(page, '挂卖数量', '5')
  await expect(top(page).getByText('￥5.78')).toBeVisible()

  // The keyboard is closed by its mask.
  await labelled(page, '挂卖数量').click()
  // The 7 is added to the 5 that is already there, making 57. The proceeds for 5 must vanish at
  // once, and those for 57 appear after the keyboard has closed.
  await pressKeys(page, '7')
  await expect(top(page).getByText('￥5.78')).toBeHidden()
  // A click goes to the middle of an element by default, so a point near the upper left corner is
  // named instead.
  await top(page)
    .locator('.van-overlay')
    .click({ position: { x: 20, y: 120 } })
  await expect(top(page).getByText('￥65.91')).toBeVisible()
  await button(page, '确认卖出').click()
  await enterTradePassword(page)
  await expect(listing(page, 57)).toContainText('撤销卖出')

  await switchMember(page, members.blocked, 'collect/trade/index')
  const buyer = await holdings(page)
  await listing(page, 57).getByRole('button', { name: '立即买入' }).click()
  await expect(top(page).getByText('￥67.26')).toBeVisible()
  await button(page, '立即买入').click()
  await confirmQuestion(page, '您确认立即买入当前挂卖？')
  await enterTradePassword(page)
  // The listing of 20 shows that the list has loaded, so the missing 57 is really gone.
  await expect(listing(page, 20)).toBeVisible()
  await expect(listing(page, 57)).toBeHidden()
  expect(await holdings(page)).toEqual({ fuel: buyer.fuel + 5700, money: buyer.money - 6726 })

  await switchMember(page, members.signed, 'collect/trade/index')
  await expect(listing(page, 20)).toBeVisible()
  await expect(listing(page, 57)).toBeHidden()
  // The buyer paid 67.26 and the seller receives 65.91, so the two sides of the trade differ by
  // 1.35.
  expect(await holdings(page)).toEqual({ fuel: seller.fuel - 5700, money: seller.money + 6591 })
  await button(page, '买卖记录').click()
  await expect(top(page).locator('article').first()).toContainText(/周明远摘牌方.*实际到账金额：￥65.91/)
})

test('a listing made from the fuel home leads back there, and is revoked with the password', async ({ page }) => {
  await open(page, 'collect/trade/sale?fuel=1', members.signed)
  const fuel = await balanceOf(page, 'fuel')
  await enterAmount(page, '挂卖数量', '99999')
  await expect(page.getByText('抱歉，您的可售燃料不足')).toBeVisible()
  // The reload gives an empty form, so 33 is not appended to the refused number.
  await page.reload()
  await enterAmount(page, '挂卖数量', '33')
  await expect(top(page).getByText('￥38.16')).toBeVisible()
  await button(page, '确认卖出').click()
  await enterTradePassword(page)
  await button(page, '买入').click()
  await button(page, '我的挂牌').click()
  await expect(page).toHaveURL(/trade\/mine/)

  // The wrong password goes first, since the listing must still be there to be revoked in the
  // second round.
  for (const [password, outcome] of [
    ['111111', '交易密码错误'],
    ['123456', '恭喜您，撤销卖出成功'],
  ] as const) {
    await listing(page, 33).getByRole('button', { name: '撤销卖出' }).click()
    await confirmQuestion(page, '确认撤销卖出当前选中挂卖？')
    await enterTradePassword(page, password)
    await expect(page.getByText(outcome)).toBeVisible()
  }
  await expect(listing(page, 33)).toContainText('已撤销')
  // The fuel is back to the very amount read before the listing was made.
  expect(await balanceOf(page, 'fuel')).toBe(fuel)
})

test('one tap puts up all the fuel, also where the balance had got lost, and its costs read -- until they come', async ({
  page,
}) => {
  const route = 'gather.fuel.fuel_deal_create_check'
  // The first quote is lost and has to be fetched again before the tap can know how much there is
  // to sell.
  await drop(page, route, 1)
  // Holds only quotes for a number. Those without one still come through, as the form needs them
  // for the balance.
  const release = await hold(page, route, ({ sale_num }) => sale_num)
  await open(page, 'collect/trade/sale', members.signed)
  await button(page, '全部').click()
  // Whole units only: a balance of 12345 hundredths would put up 123.
  await expect(labelled(page, '挂卖数量')).toHaveText(`${Math.trunc((await balanceOf(page, 'fuel')) / 100)}`)
  await expect(top(page).getByText('￥--')).toBeVisible()
  await release()
  await expect(top(page).getByText(/￥[1-9]/)).toBeVisible()
})

test('a tap after a lost reload waits for the new costs, not for the form alone', async ({ page }) => {
  const route = 'gather.fuel.fuel_deal_create_check'
  await open(page, 'collect/trade/sale', members.signed)
  await enterAmount(page, '挂卖数量', '20')
  await expect(top(page).getByText(/手续费合计：[\d.]/)).toBeVisible()
  await drop(page, route, 1)
  // Waiting for the failure starts before `comeBack` causes it. The new fee is then set only after
  // the reload has certainly been lost.
  const lost = page.waitForEvent('requestfailed')
  await comeBack(page)
  await lost
  await amend(page, route, (quote) => Object.assign(quote, { fuel_fee_price: '7.77' }))
  const release = await hold(page, route, ({ sale_num }) => sale_num)
  // The quote without a number is let through and answers first. With it the form is complete
  // again, but the costs for 20 are still held, so the password must not be asked for yet.
  const loaded = page.waitForResponse(`**/*r=${route}`)
  await button(page, '确认卖出').click()
  await loaded
  await flush(page)
  await expect(top(page).getByText('请输入交易密码')).toBeHidden()
  await release()
  // The popup names the fee of the new quote, not the one shown before the reload was lost.
  await expect(page.getByRole('dialog').filter({ hasText: '请输入交易密码' })).toContainText('手续费合计￥7.77')
})

test('a range that is gone gives way to the first, and a stored listing shows only under its own id', async ({
  page,
}) => {
  const lists = listen(page, 'gather.fuel.fuel_deal_list')
  await open(page, 'collect/trade/index', members.signed)
  await top(page).getByRole('tab', { name: '501-1000' }).click()
  await listing(page, 900).getByRole('button').click()
  await expect(top(page).getByText('￥1062.00')).toBeVisible()

  // Leaves one range without a lower bound. The chosen 501-1000 no longer exists, so the list is
  // asked for up to 50, with `fuel_min` left empty.
  await amend(page, 'gather.fuel.fuel_deal_create_check', (result) => (result.fuel_select_limit = [{ max: 50 }]))
  await page.goBack()
  await expect(listing(page, 20)).toBeVisible()
  expect(lists.at(-1)).toMatchObject({ fuel_min: '', fuel_max: '50', status: '1', psize: '10' })

  // The listing of 900 was opened before, but this address names another id. Its price must not
  // appear here, and buying ends in a notice.
  await open(page, 'collect/trade/buy?id=9001')
  await expect(top(page).getByText('￥0.00')).toBeVisible()
  await button(page, '立即买入').click()
  await expect(page.getByText('挂卖信息已失效')).toBeVisible()
})
