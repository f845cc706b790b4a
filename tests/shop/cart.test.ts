/*
 * Tests the cart from ticking and counting to favourites, removal and checkout, with the server's
 * replies held, lost, refused or rewritten. The recurring question is whether the screen, the
 * server and the checkout agree after a change. The local `listen` keeps just the route names,
 * because what matters here is how many requests go out and in which order. Several tests share
 * the same starting cart: six lines, and ticked goods worth 97.50.
 */
import type { Page } from '@playwright/test'
import { amend, api, drop, expect, hold, members, open, pullDown, refuse, test, top } from '../support'

/**
 * The name matches as a part of the label, so '林间散养土鸡蛋' is enough for goods with a longer title.
 * The same helper finds the box of a line, of a shop and of the whole cart.
 */
const tick = (page: Page, name: string) => top(page).getByRole('checkbox', { name })
const total = (page: Page) => top(page).getByText('合计')

/** The names of the cart routes that the screen asks, in order. */
function listen(page: Page) {
  // Returned at once and filled as requests leave, so requests made before the call are missing.
  // Callers compare it after waiting for something on the screen, or poll it.
  const asked: string[] = []
  page.on('request', (request) => {
    // A URL ending in '&r=member.cart.select' gives 'select'. Any other URL has no second part, so
    // `route` is undefined and the request is skipped.
    const [, route] = request.url().split('&r=member.cart.')
    if (route) asked.push(route)
  })
  return asked
}

test('a shop ticked as a whole is settled as shown', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await expect(total(page)).toHaveText('合计：￥97.50')
  await tick(page, '全选').click()
  await expect(total(page)).toHaveText(/￥323.10/)
  // Clears every tick, so that the shop ticked next is all that the later total and checkout
  // contain.
  await tick(page, '全选').click()
  await expect(total(page)).toHaveText('合计：￥0.00')
  await expect(top(page).getByRole('button', { name: '结算' })).toBeDisabled()

  const asked = listen(page)
  const release = await hold(page, 'member.cart.select')
  await tick(page, '澜禾鲜生').click()
  // The shop has three lines and each gets its own request. All three must be out while none has
  // been answered, so they do not wait for one another.
  await expect.poll(() => asked.slice(-3)).toEqual(['select', 'select', 'select'])
  await release()
  await expect(total(page)).toHaveText('合计：￥147.40')
  // Three changes are followed by a single reload of the cart, not by one reload each.
  expect(asked.slice(-4)).toEqual(['select', 'select', 'select', 'get_list'])
  // The number on the button counts pieces: the lines X1, X2 and X1 make 4. Two quick taps must
  // submit once.
  await top(page).getByRole('button', { name: '结算(4)' }).dblclick()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect(top(page).getByText('￥147.40')).toBeVisible()
  await expect(top(page).getByText(/^X\d$/)).toHaveText(['X1', 'X2', 'X1'])
  expect(asked.filter((route) => route === 'submit')).toHaveLength(1)
})

test('a cart from which the server has taken a shop and a line shows the rest', async ({ page }) => {
  // Drops the first row and numbers the rest from 1: [a, b, c] becomes {1: b, 2: c}. The screen
  // thus gets an object where it otherwise gets an array.
  const withGap = ([, ...rest]: object[]) => Object.fromEntries(rest.map((row, i) => [i + 1, row]))
  await amend(page, 'member.cart.get_list', (cart) => {
    cart.merchlist = withGap(cart.merchlist)
    // Key 1 is the former second shop, since the line above has already renumbered the shops. That
    // shop now loses its first line too.
    cart.merchlist[1].list = withGap(cart.merchlist[1].list)
  })
  await open(page, 'tabbar/cart', members.signed)
  await expect(top(page).getByRole('listitem')).toHaveCount(2)
})

test('the first tick opens the checkout, which shows that it still waits for the cart', async ({ page }) => {
  const spinner = top(page).getByRole('status', { name: '加载中' })
  await open(page, 'tabbar/cart', members.signed)
  // All on, then all off: the cart ends with nothing ticked, so the tick that follows is the first
  // one.
  for (const sum of ['323.10', '0.00']) {
    await tick(page, '全选').click()
    await expect(total(page)).toHaveText(`合计：￥${sum}`)
  }
  await expect(spinner).toHaveCount(0) // the white mask has one too, and fades
  // The change itself gets through but the reload after it is held. The tap on the checkout must
  // be accepted in this gap and show the spinner until the cart arrives.
  const release = await hold(page, 'member.cart.get_list')
  await tick(page, '林间散养土鸡蛋').click()
  await top(page).getByRole('button', { name: '结算' }).click()
  await expect(spinner).toBeVisible()
  await release()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect(top(page).getByText(/^X\d$/)).toHaveText(['X1'])
})

test('quick steps all count, and whoever settles right after them gets what the screen shows', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await expect(total(page)).toHaveText('合计：￥97.50')
  const asked = listen(page)
  const release = await hold(page, 'member.cart.update')
  const more = top(page).getByRole('listitem').filter({ hasText: '西兰花' }).getByRole('button', { name: '增加' })
  // The taps come while the first update is still unanswered, so the quantity has to grow on the
  // screen without the server.
  for (let n = 0; n < 5; n++) await more.tap()
  await top(page).getByRole('button', { name: '结算' }).tap()
  await release()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  // The line started at 2, and five steps make 7. A step lost during the wait would show as a
  // smaller number.
  await expect(top(page).getByText(/^X\d$/)).toHaveText(['X1', 'X7'])
  // Five taps need two updates: the first goes out at once, the other four are gathered into the
  // second. The checkout comes last, after the reload, although it was tapped while the first
  // update was held.
  expect(asked).toEqual(['update', 'update', 'get_list', 'submit'])
})

test('what the server refuses is told, and the screen goes back to the cart that it has', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await refuse(page, 'member.cart.select', '已下架')
  await tick(page, '林间散养土鸡蛋').click()
  await expect(page.getByText('已下架')).toBeVisible()
  // The member's tick may not survive the refusal, or the screen would differ from the cart on the
  // server.
  await expect(tick(page, '林间散养土鸡蛋')).not.toBeChecked()
})

test('quantities move within their limits, and are put right once when those have changed', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  const eggs = top(page).getByRole('listitem').filter({ hasText: '土鸡蛋' })
  // The line holds one piece, its lowest quantity, so a step down must be turned away.
  await eggs.getByRole('button', { name: '减少' }).click()
  await expect(page.getByText('超出购买范围')).toBeVisible()
  const list = page.waitForResponse('**/*cart.get_list')
  await eggs.getByRole('button', { name: '增加' }).click()
  await expect(eggs.getByRole('status')).toHaveText('2')
  // The first change has to be over before the listener and the rewritten reply come in, or its
  // reload would be counted with the second change.
  await list

  // A server that would never take the correction is not asked for ever.
  const asked = listen(page)
  // Passes the real reply on with contradictory limits: at most 1 in stock, at least 3 to buy. No
  // quantity meets both, so each reload would call for another correction if nothing stopped it.
  await page.route('**/*cart.get_list', async (route) => {
    const reply = await (await route.fetch()).json()
    for (const line of reply.result.list)
      if (line.title.includes('土鸡蛋')) Object.assign(line, { stock: 1, minbuy: 3 })
    await route.fulfill({ json: reply })
  })
  await eggs.getByRole('button', { name: '增加' }).click()
  // The first pair belongs to the tap, the second to the one correction. After that the screen
  // rests at 1, so the stock outweighs the minimum.
  await expect.poll(() => asked).toEqual(['update', 'get_list', 'update', 'get_list'])
  await expect(eggs.getByRole('status')).toHaveText('1')
})

test('ticked goods move to the favourites or go, after a question, and no longer count on the home', async ({
  page,
}) => {
  await open(page, 'tabbar/index', members.signed)
  const cart = top(page).getByRole('button', { name: '购物车' }).first()
  // Counts pieces and not lines: the cart has six lines, one of them with two pieces.
  await expect(cart).toHaveText('7')
  await cart.click()
  await top(page).getByRole('button', { name: '管理' }).click()
  await top(page).getByRole('button', { name: '收藏' }).click()
  await expect(page.getByText('确认将选中商品添加至收藏？')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('成功添加收藏')).toBeVisible()
  // Two of the six lines were ticked and have moved to the favourites.
  await expect(top(page).getByRole('listitem')).toHaveCount(4)

  await tick(page, '全选').click()
  await top(page).getByRole('button', { name: '管理' }).click()
  await top(page).getByRole('button', { name: '删除' }).click()
  await expect(page.getByRole('dialog')).toContainText(/商品.+ 等4种/)
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('购物车空空如也')).toBeVisible()
  await top(page).getByText('首页', { exact: true }).click()
  // An empty cart leaves the badge without text, not with a 0. The locator is evaluated anew here,
  // so it reads the home as it is now.
  await expect(cart).toHaveText('')
})

test('goods go after a checkout, also where the cart could not be loaded again', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await top(page).getByRole('button', { name: '结算' }).click()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  await drop(page, 'member.cart.get_list', 1)
  // Waits for the reload to fail before going on, so the removal works with the cart that the
  // screen still held from before the checkout.
  const lost = page.waitForEvent('requestfailed')
  await page.goBack()
  await lost
  await top(page).getByRole('button', { name: '管理' }).click()
  await top(page).getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByRole('listitem')).toHaveCount(4)
})

test('removed goods go at once, and stay away where the cart can not be loaded again', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await expect(top(page).getByRole('listitem')).toHaveCount(6)
  await drop(page, 'member.cart.get_list')
  // The same request is both held and doomed. That lets the test look twice: while the reload is
  // pending and after it has failed. The removed lines may not come back at either point.
  const lose = await hold(page, 'member.cart.get_list')
  await top(page).getByRole('button', { name: '管理' }).click()
  await top(page).getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(total(page)).toHaveText('合计：￥0.00')
  await expect(top(page).getByRole('listitem')).toHaveCount(4)
  await lose()
  await expect(top(page).getByRole('listitem')).toHaveCount(4)
})

test('a cart leaves the screen with its member', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await expect(top(page).getByRole('listitem')).toHaveCount(6)
  // Requests made this way share the cookies of the page, so the member is signed out without the
  // screen noticing.
  await page.request.post(`${api}account.logout`)
  // Stands for a return to the page, which makes the screen ask who is signed in.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByText('购物车空空如也')).toBeVisible()
})

test('a change that the network loses is taken back, and the cart is settled as shown', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  const eggs = tick(page, '林间散养土鸡蛋')
  await expect(eggs).not.toBeChecked()
  // Covers the reload as well as the change, so the screen has to restore the earlier tick from
  // what it remembers.
  await page.route('**/*member.cart.*', (route) => route.abort())
  await eggs.click()
  await expect(page.getByText('网络不给力，请稍后再试')).toBeVisible()
  await expect(eggs).not.toBeChecked()
  await page.unroute('**/*member.cart.*')
  await top(page).getByRole('button', { name: '结算' }).click()
  await expect(top(page).getByRole('heading', { name: '确认订单' })).toBeVisible()
  // 97.50 is the total from before the lost tick; with the eggs it would be 147.40.
  await expect(top(page).getByText('￥97.50')).toBeVisible()
})

test('a pull-down without a network says so, also after a change', async ({ page }) => {
  await open(page, 'tabbar/cart', members.signed)
  await tick(page, '林间散养土鸡蛋').click()
  // The change must be complete before the network goes, so that the message below can come from
  // the pull-down alone.
  await expect(total(page)).toHaveText('合计：￥147.40')
  await page.route('**/*member.cart.*', (route) => route.abort())
  await pullDown(tick(page, '林间散养土鸡蛋'))
  await expect(page.getByText('网络不给力')).toBeVisible()
})

test('a cart that the server refuses is not blamed on the network', async ({ page }) => {
  await refuse(page, 'member.cart.get_list', '系统维护中')
  await open(page, 'tabbar/cart', members.signed)
  await expect(page.getByText('购物车空空如也')).toBeVisible()
  // Checked after the empty cart is on the screen, since a count of zero would also hold before
  // anything had loaded.
  await expect(page.getByText(/网络不给力|系统维护中/)).toHaveCount(0)
})
