/*
 * Drives the application as a whole in a browser: the first start, stored state, history, tabs,
 * dialogs, edge swipes and titles. The tests move by links, hash changes, the browser's back and
 * forward and the back key, then check which screen is on top and what it still holds. The two
 * newcomer tests use Playwright's plain test and go to an address themselves, while the others
 * start through open from the support module. A changed browser or storage is installed with
 * addInitScript before opening, since it has to be there when the application's code first runs.
 */
import { expect, flush, linkTo, members, open, swipe, test, top } from '../support'
import { test as newcomer } from '@playwright/test'

newcomer('the first start asks for consent, and only then talks to the server', async ({ page }) => {
  const asked: string[] = []
  // Keeps what follows &r=, so a URL ending in &r=account.get_userinfo is noted as
  // account.get_userinfo. A POST without that part adds undefined, and the list is then no longer
  // empty either.
  page.on('request', (request) => request.method() === 'POST' && asked.push(request.url().split('&r=')[1]!))
  await page.goto('/')
  await page.getByRole('button', { name: '拒绝' }).click()
  await expect(page.getByText('需要您同意')).toBeVisible()
  await page.getByRole('button', { name: '重新阅读' }).click()
  expect(asked).toEqual([])

  await page.getByRole('button', { name: '同意' }).click()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  await expect(page.locator('#splash')).toHaveCount(0)
  expect(asked).toContain('account.get_userinfo')
  // The home has to come up without a second question, so the consent must outlast the page.
  await page.reload()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})

newcomer('an address of the web build opens its screen at once', async ({ page }) => {
  await page.goto('/app/index.php?i=1&c=entry&m=wn_shop&do=mobile#/pages/user/forget?id=5&mid=7')
  await expect(page.getByRole('heading', { name: '忘记密码' })).toBeVisible()
  // This screen is the first one opened, so the arrow has no earlier screen to return to and the
  // home is expected in its place.
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('heading', { name: '首页' })).toBeVisible()
})

test('who the member is stands in storage, and is asked again in the foreground', async ({ page }) => {
  // A key not yet written reads as an empty string, which equals none of the expected values, so a
  // poll goes on.
  const stored = (key: string) => page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? '""'), key)
  await open(page, 'tabbar/index', members.signed)
  await expect.poll(() => stored('TradeState')).toBe(2)
  expect(await stored('UserState')).toBe(1)
  expect(await stored('TradeAccount')).toMatchObject({ receive_account: '林晓禾' })

  // page.request shares the cookies of the page, so this ends the session on the server while the
  // page learns nothing of it.
  await page.request.post('/app/index.php?r=account.logout')
  // The page is visible throughout, so the event looks to its handlers like a return to the
  // foreground.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(() => stored('UserState')).toBe(0)
})

test('the application starts with whatever stands in storage', async ({ page }) => {
  await page.addInitScript(() => {
    // Parses as JSON and has a length, yet is no array: there is no element 0 and no map or
    // forEach to call.
    for (const key of ['HandoverKeys', 'UserInfo', 'LastMember']) localStorage[key] = '{"length":1}'
  })
  await open(page, 'tabbar/index')
  await expect(top(page).getByText('商品推荐')).toBeVisible()
})

test('a form stands as it was left, and the browser goes back and forward over the screens', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  await page.goto('/')
  // A double click must open the form once: further down, one step back from it has to reach the
  // home.
  await (await linkTo(page, 'fuel/gift')).dblclick()
  await top(page).getByLabel('转赠用户').fill('139')
  await (await linkTo(page, 'fuel/records/fuel')).click()
  await expect(top(page).locator('.entry').first()).toBeVisible()
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(top(page).getByLabel('转赠用户')).toHaveValue('139')

  await page.goForward()
  await page.reload()
  await expect(top(page).getByRole('heading', { name: '燃料明细' })).toBeVisible()
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '燃料转赠' })).toBeVisible()
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  await page.goForward()
  await page.goForward()
  await expect(top(page).getByRole('heading', { name: '燃料明细' })).toBeVisible()
})

test('what the member types stays clear of the bars, also while the keyboard leaves little room', async ({ page }) => {
  await open(page, 'supplier/store/edit', members.signed)
  await page.setViewportSize({ width: 412, height: 430 })
  const bar = await top(page).locator('footer').boundingBox()
  const fields = await top(page).locator('textarea').all()
  expect(fields).not.toHaveLength(0)
  for (const field of fields) {
    await field.focus()
    const { y, height } = (await field.boundingBox())!
    // Both boxes are measured from the top of the viewport: a field at 200 that is 80 high ends at
    // 280 and needs a bar that starts lower.
    expect(y + height).toBeLessThan(bar!.y)
  }
})

test('the way back closes what stands open over a form, and only then the form', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  await (await linkTo(page, 'fuel/gift')).click()
  const amount = top(page).getByLabel('转赠数量', { exact: true })
  const press = (name: string) => top(page).getByRole('button', { name, exact: true }).click()
  await top(page).getByLabel('转赠用户').fill(members.blocked)
  await amount.click()
  await press('7')
  await page.goBack()
  await expect(top(page).getByText('输入数量')).toBeHidden()

  await amount.click()
  await press('7')
  await press('确认')
  await press('确认转赠')
  await expect(page.getByText('您确认转赠燃料吗？')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('您确认转赠燃料吗？')).toBeHidden()
  // 7 and not 77: the digit typed before the way back closed the keypad does not count.
  await expect(amount).toHaveValue('7')
  await page.goBack()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})

test('after a return by the arrow, the back button still closes a dialog alone', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  await (await linkTo(page, 'fshop/cart')).click()
  const quantity = top(page).getByRole('listitem').first().getByRole('status')
  await quantity.waitFor()
  await (await linkTo(page, 'pact/policy')).click()
  await top(page).getByRole('heading', { name: '隐私政策', exact: true }).waitFor()
  await top(page).getByRole('button', { name: '返回' }).click()
  await quantity.click()
  const dialog = page.getByText('输入数量')
  await expect(dialog).toBeVisible()
  // The arrow may have left the policy as an entry ahead; this step back must still go to the
  // dialog and not to the screen under it.
  await page.goBack()
  await expect(dialog).toBeHidden()
  await expect(page).toHaveURL(/fshop\/cart$/)
})

for (const browser of ['this', 'an older'])
  test(`in ${browser} browser, arrow and tab bar lead back from deeper than its history goes`, async ({ page }) => {
    test.slow()
    // Code that looks for the Navigation API then finds undefined, as in a browser without it.
    if (browser !== 'this')
      await page.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }))
    await open(page, 'tabbar/index', members.signed)
    const screens = page.locator('.screen')
    // 55 screens over the home make 56, and 45 steps back leave 11. A browser that keeps 50
    // entries still holds the screens 7 to 56, so after four arrows, at 7, its history ends and
    // the last three arrows have to manage without it.
    for (let n = 1; n <= 55; n++) {
      await page.evaluate((n) => void (location.hash = `#/pages/pact/policy?n=${n}`), n)
      await expect(screens).toHaveCount(n + 1)
    }
    await page.evaluate(() => history.go(-45))
    for (let left = 11; left > 4; left--) {
      await expect(screens).toHaveCount(left)
      await top(page).getByRole('button', { name: '返回' }).click()
    }
    await expect(screens).toHaveCount(4)
    if (browser === 'this') {
      await page.keyboard.press('Escape') // as a phone's back key, where the browser has nothing to go back to
      await expect(screens).toHaveCount(3)
    }

    await (await linkTo(page, 'bid/order')).click()
    await top(page).getByRole('button', { name: '首页' }).click()
    await expect(screens).toHaveCount(1)
    await page.goBack()
    await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  })

test('a tab keeps its state while another shows, and what lay on it is closed', async ({ page }) => {
  await open(page, 'tabbar/index')
  // The id sits on the live element alone; a home built anew would come without it, so finding it
  // proves that the tab was kept.
  await top(page)
    .locator('.scroller')
    .evaluate((scroller) => (scroller.firstElementChild!.id = 'kept'))
  await top(page).locator('nav.tabs').getByRole('button', { name: '拼购' }).click()
  await expect(top(page).getByRole('heading', { name: '我的拼购' })).toBeVisible()
  await page.goBack()
  await top(page).getByRole('button', { name: '我的' }).click()
  await expect(top(page).getByRole('heading', { name: '您还没有登录' })).toBeVisible()
  await page.evaluate(() => (location.hash = '#/pages/tabbar/index'))
  await expect(top(page).locator('#kept')).toBeVisible()
  await page.goForward()
  await expect(top(page).locator('#kept')).toBeVisible()
})

for (const browser of ['this', 'an older'])
  test(`in ${browser} browser, an address that comes in while tabs change is the one that opens`, async ({ page }) => {
    if (browser !== 'this')
      await page.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }))
    await open(page, 'tabbar/index')
    await expect(top(page).getByRole('navigation').first()).toBeVisible()
    await page.evaluate(async () => {
      location.hash = '#/pages/tabbar/mine'
      // Goes on as soon as the first change is announced, so the login address comes in while the
      // application may still be changing tabs.
      await new Promise((done) => addEventListener('popstate', done, { once: true }))
      location.hash = '#/pages/user/login'
    })
    await expect(top(page).getByText('注册账号')).toBeVisible()
  })

test('a swipe from the edge takes the screen along, and closes it past a third', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  await (await linkTo(page, 'fuel/gift')).click()
  await top(page).getByLabel('转赠用户').fill('139')
  // Starts 3 pixels from the edge: to 60 is a drag of 57 and to 250 one of 247. On a screen 412
  // wide a third is about 137, so only the second would close it.
  const swipe = async (to: number) => {
    await page.mouse.move(3, 400)
    await page.mouse.down()
    await page.mouse.move(to, 400, { steps: 10 })
    await page.waitForTimeout(300) // a slow drag: a quick flick would close the screen at any distance
    await page.mouse.up()
  }
  await swipe(60)
  await expect(top(page).getByLabel('转赠用户')).toHaveValue('139')
  await swipe(250)
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})

test('beside a row that takes taps, a finger at the edge swipes back, and a tap opens the row', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  const notices = await linkTo(page, 'notice/list')
  for (const [dx, opened] of [
    [250, /tabbar\/index/],
    [0, /notice\/detail/],
  ] as const) {
    await notices.click()
    const row = top(page).locator('.van-cell').first()
    await row.tap({ trial: true }) // takes no taps while its screen slides in
    const { y } = (await row.boundingBox())!
    // A dx of 250 swipes back to the home, from which the next round opens the list again; a dx of
    // 0 is a tap at the same spot.
    await swipe(page, { x: 4, y: y + 20 }, { dx })
    await expect(page).toHaveURL(opened)
  }
})

test('a swipe leaves the screen beneath open where the dragged one closes by itself', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  await (await linkTo(page, 'wallet/index')).click()
  await expect(top(page).getByPlaceholder('最低价')).toBeVisible()
  await (await linkTo(page, 'fuel/gift')).click()
  await expect(top(page).getByLabel('转赠用户')).toBeVisible()
  // The doubled :root outranks a plain :root rule that sets the same property, wherever that
  // stands.
  await page.addStyleTag({ content: ':root:root { --slide: 60s }' }) // the closing screen stays under the finger
  await page.mouse.move(3, 400)
  await page.mouse.down()
  await page.mouse.move(250, 400, { steps: 10 })
  await page.goBack()
  await expect(page).toHaveURL(/wallet\/index/)
  // The dragged screen is already closing, so letting go must not add a second step back, which
  // would end at the home.
  await page.mouse.up()
  await flush(page)
  await expect(page).toHaveURL(/wallet\/index/)
})

test('the back key closes what lies over the first screen, from which it would leave the application', async ({
  page,
}) => {
  await open(page, 'tabbar/mine', members.signed)
  const pressBack = () => page.keyboard.press('Escape') // as a phone's back key, it asks what is open to close
  await top(page).getByRole('button', { name: '查看邀请码' }).click()
  const codes = top(page).getByRole('heading', { name: '查看邀请码' })
  await expect(codes).toBeVisible()
  await pressBack()
  await expect(codes).toBeHidden()
  await top(page).getByText('退出登录').click()
  const question = page.getByText('您确认退出当前账户？')
  await expect(question).toBeVisible()
  await pressBack()
  await expect(question).toBeHidden()
})

test('the browser shows the title of the screen on top, and an unknown address opens the home', async ({ page }) => {
  await open(page, 'tabbar/index')
  await page.goto('/#/pages/user/login')
  await expect(page).toHaveTitle('账号登录')
  await page.goBack()
  await expect(page).toHaveTitle('首页')
  // Leaving the site first makes the next address a full load and not a mere change of hash.
  await page.goto('about:blank')
  // Plain objects inherit a constructor, so a lookup by this name finds something unless it looks
  // at own keys only.
  await page.goto('/#constructor')
  const home = top(page).getByRole('heading', { name: '首页' })
  await expect(home).toBeVisible()
  await page.goto('/#/pages/user/login')
  await expect(home).toBeHidden()
  await page.goBack()
  await expect(home).toBeVisible()
})
