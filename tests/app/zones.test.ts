/*
 * Checks that the zones can be entered from the home tab, and that a screen keeps its title bar or
 * a way out when its code is late, its drawing throws or its first load is lost. The attribute
 * `data-path` on the top screen tells where a tap has led.
 */
import { button, drop, expect, hold, linkTo, members, open, test, top } from '../support'

const buttons = {
  'eshop/index': 'E购',
  'egtequ/index': 'E购特区',
  'fshop/index': 'F商城',
  'huigou/index': 'dezo',
  'pingou/index': '拼购',
  'pinxuan/index': '品宣商城',
  'bid/bid': '摘挂',
  'collect/index': '团购',
  'pointsmall/index': '兑换区',
  'acdan/index': 'A仓单',
}

test('every zone is reached by tapping from the home tab', async ({ page }) => {
  test.slow()
  for (const [screen, name] of Object.entries(buttons)) {
    // The screens differ in the hash alone, so a blank page in between makes the next opening a
    // full load.
    await page.goto('about:blank')
    await open(page, 'tabbar/index', members.signed)
    // Without `exact`, 'E购' would also match 'E购特区'.
    await top(page).getByRole('button', { name, exact: true }).last().click()
    await expect(top(page)).toHaveAttribute('data-path', `/pages/${screen}`)
    await expect(top(page).locator('.hide-load, .error-panel')).toBeHidden()
  }
})

test('the title bar of a zone looks the same before its code has come', async ({ page }) => {
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/assets/**/eshop.js*', (route) => released.then(() => route.continue()))
  await open(page, 'eshop/index', members.signed)
  const look = () =>
    top(page)
      .locator('header.bar')
      .evaluate((bar) => {
        const { backgroundColor } = getComputedStyle(bar)
        return [backgroundColor, bar.querySelector('h1')!.textContent]
      })
  const before = await look()
  // Rules out a plain white bar, which could look the same both times without being the zone's
  // own.
  expect(before).not.toContain('rgb(255, 255, 255)')
  await expect(top(page).getByLabel('返回')).toBeVisible()
  release()
  await expect(top(page).getByText('绿色积分')).toBeVisible()
  expect(await look()).toEqual(before)
})

test('a screen that throws while it draws keeps a way back', async ({ page, allowError }) => {
  allowError('broken')
  // No reply makes a screen throw any more, so the test breaks what amounts are drawn with.
  await page.addInitScript(`Number.prototype.toFixed = () => { throw new Error('broken') }`)
  // The wait is set up before the screen opens, since the error may be logged during the opening.
  const thrown = page.waitForEvent('console', (line) => line.text().includes('broken'))
  await open(page, 'pinxuan/jiaoshou/index', members.signed)
  await thrown
  await top(page).locator('.error-panel').getByRole('button').click()
  await expect(top(page)).toHaveAttribute('data-path', '/pages/tabbar/index')
})

test('after a lost first load the screen begins anew, without the spinner of its other requests, or is left', async ({
  page,
}) => {
  await open(page, 'pingou/rule', members.signed)
  // Two losses, the first load and the first retry, are why the button is tapped twice below.
  await drop(page, 'groupbuy.session.get_session_goods_detail', 2)
  let asked = 0
  // `!asked++` is true for the first request alone: that one stays unanswered, and its spinner
  // must not outlive the new start.
  await hold(page, 'groupbuy.pay.buy_detail', () => !asked++)
  await (await linkTo(page, 'pingou/goods/goods?id=1001&playid=1')).click()
  const panel = top(page).getByRole('dialog').filter({ hasText: '网络不给力' })
  const again = panel.getByRole('button', { name: '重新加载' })
  await again.click()
  await again.click()
  await expect(button(page, '拼购首页')).toBeVisible()
  await expect(top(page).locator('.page-load, .hide-load')).toHaveCount(0)

  await drop(page, 'groupbuy.session.get_session_goods_detail', 1)
  await page.reload()
  await panel.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/pingou\/rule/)
})
