/*
 * Checks what lists keep and what they ask for when they are reloaded, left, scrolled, filtered or
 * changed by an action. The tests set the replies of a route and compare the pages requested with
 * the rows and the scroll position on the screen. Replies stack up: the one set last is used
 * first, and one limited by times then gives way to the one set before it. Their order within a
 * test therefore matters.
 */
import type { Page } from '@playwright/test'
import {
  answer,
  button,
  comeBack,
  confirmQuestion,
  drop,
  expect,
  flush,
  hold,
  linkTo,
  listen,
  members,
  open,
  refuse,
  swipe,
  test,
  top,
} from '../support'
import { supplier } from '../supplier/people'

/**
 * Ten rows make one page. The same reply serves all pages, so a list with a total of 30 shows ids
 * 1 to 10 three times over. Fields in row are added to each entry.
 */
const rows = (name: string, row: object = {}) =>
  Array.from({ length: 10 }, (_, i) => ({ id: i + 1, order_sn: `${name}-${i + 1}`, ...row }))

const place = (page: Page) =>
  top(page)
    .locator('.scroller')
    .evaluate(({ scrollTop }) => scrollTop)

test('whoever comes back to a list finds the same place in it, with the newest rows or without a network', async ({
  page,
}) => {
  const route = 'ryb.order.sale_order_list'
  await answer(page, route, { total: 30, list: rows('old') })
  await open(page, 'pinxuan/sale/index', members.signed)
  const shown = (name: string) => top(page).getByText(`${name}-`)
  // Reaching the last row brings the next page, so each count has to be there before the scroll
  // that follows it.
  for (const count of [10, 20, 30]) {
    await expect(shown('old')).toHaveCount(count)
    await shown('old').last().scrollIntoViewIfNeeded()
  }
  // The fifteenth row is on the second page, so this place can not be found again unless more than
  // the first page comes back.
  await shown('old').nth(14).scrollIntoViewIfNeeded()
  const left = await place(page)
  const rules = await linkTo(page, 'pinxuan/rule')
  async function lookElsewhere() {
    await rules.click()
    await expect(page).toHaveURL(/rule/)
    await page.goBack()
    await expect(page).toHaveURL(/sale/)
  }

  // The changed name tells rows that were fetched again from rows that were merely kept.
  await answer(page, route, { total: 30, list: rows('new') })
  await lookElsewhere()
  await expect(shown('new')).toHaveCount(30)
  expect(await place(page)).toBe(left)

  // From here on the reloads fail, so the rows expected below are those of the last successful
  // one.
  await drop(page, route)
  await lookElsewhere()
  await expect(top(page).getByText('未能更新')).toBeVisible()
  await expect(button(page, '重新加载')).toHaveCount(0) // it would lie under the notice
  await expect(shown('new')).toHaveCount(30)
  expect(await place(page)).toBe(left)
})

/** Scrolls to the 26th of 30 orders, and returns where that is. */
async function scrollDown(page: Page) {
  const orders = top(page).locator('.order')
  // Scrolling and counting are retried together, because the last order is another one as soon as
  // a page arrives.
  await expect(async () => {
    await orders.last().scrollIntoViewIfNeeded()
    expect(await orders.count()).toBe(30)
  }).toPass()
  await orders.nth(25).scrollIntoViewIfNeeded()
  return place(page)
}

test('a list that begins anew after another screen stays where it is after a look into another application', async ({
  page,
}) => {
  const asked = listen(page, 'order.get_list')
  await answer(page, 'order.get_list', { total: 30, list: rows('order') })
  await open(page, 'order/order', members.signed)
  const left = await scrollDown(page)
  // Emptied in place, since listen goes on adding to this same array.
  asked.length = 0
  await comeBack(page)
  // Keeping the place takes all three pages, not just the first.
  await expect.poll(() => asked.map(({ page }) => page).join()).toBe('1,2,3')
  await flush(page)
  expect(await place(page)).toBe(left)

  await (await linkTo(page, 'pinxuan/rule')).click()
  await expect(page).toHaveURL(/rule/)
  await page.goBack()
  // Unlike the look into another application, a visit to another screen makes this list begin at
  // its top.
  await expect.poll(() => place(page)).toBe(0)
})

test('stores are asked for again from another place, but not from a few metres away', async ({ page, context }) => {
  await context.grantPermissions(['geolocation'])
  const moveTo = (latitude: number) => context.setGeolocation({ latitude, longitude: 119.3 })
  const asked = listen(page, 'store.selector.get_list')
  const from = () => asked.at(-1)?.lat
  await moveTo(26)
  await open(page, 'verify/store/index?ids=1')
  await expect.poll(from).toBeTruthy()
  const start = from()
  // A ten-thousandth of a degree of latitude is about 11 metres, a thousandth about 111. After the
  // short move the former latitude must be sent again, after the long one a new one.
  for (const [latitude, isNear] of [
    [26.0001, true],
    [26.001, false],
  ] as const) {
    // Without this, from() would still give the earlier request, and the poll would pass before a
    // new one was sent.
    asked.length = 0
    await moveTo(latitude)
    await comeBack(page)
    await expect.poll(from).toBeTruthy()
    expect(from() === start).toBe(isNear)
  }
})

for (const [screen, route, field] of [
  ['wallet/index', 'member.wallet.get_list', 'low'],
  ['fshop/cdprice/index', 'f_shop.credit_warehouse', 'min_price'],
] as const)
  test(`a price that is typed but not yet searched for narrows no list: ${screen}`, async ({ page }) => {
    const asked = listen(page, route)
    await open(page, screen, members.signed)
    // No request and one request with an empty field both join to an empty string, so the number
    // of requests is checked as well.
    const sent = () => asked.map((fields) => fields[field]).join()
    await expect.poll(() => asked.length).toBe(1)
    await expect.poll(sent).toBe('')
    await top(page).getByPlaceholder('最低价').fill('9')
    asked.length = 0
    await comeBack(page)
    await expect.poll(() => asked.length).toBe(1)
    expect(sent()).toBe('')
    await button(page, '搜索').click()
    // Two values: the empty one from the return, then the 9 from the search.
    await expect.poll(sent).toBe(',9')
  })

test('a new tab begins at its top, also where the former rows stay until the new ones have come', async ({ page }) => {
  const asked = listen(page, 'ryb.order.order_list')
  await answer(page, 'ryb.order.order_list', { total: 30, list: rows('order') })
  await open(page, 'pinxuan/order/index', members.signed)
  await scrollDown(page)
  asked.length = 0
  await top(page).getByRole('tab', { name: '待发货' }).click()
  await expect(top(page).locator('.order')).toHaveCount(10)
  // The list was scrolled far down before the tap, so a scroll position carried over from the
  // former tab would show here.
  expect(await place(page)).toBe(0)
  await flush(page)
  expect(asked.map(({ page }) => page)).toEqual(['1']) // the end of the former rows counts for nothing
})

test('where a list fits on the screen, a swipe asks once for the page that was refused, and a pull-down does not', async ({
  page,
}) => {
  const route = 'gather.pay.buy_log_list'
  const requests = listen(page, route)
  const list = rows('order')
  await refuse(page, route)
  // Used before the refusal: page 1 brings one row of two, and page 2 is then refused.
  await answer(page, route, { total: 2, list: list.slice(0, 1) }, { times: 1 })
  await open(page, 'collect/order/list', members.signed)
  // One row does not fill the screen, so the second page is asked for without a swipe.
  await expect.poll(() => requests.length).toBe(2)
  await expect(top(page).getByText('加载中...')).toBeHidden()

  const middle = { x: 200, y: 500 }
  // The finger moves down here, which must not count as asking for more; the upward swipe further
  // on must.
  await swipe(page, middle, { dy: 60 })
  await flush(page)
  expect(requests).toHaveLength(2)
  await answer(page, route, { total: 2, list: list.slice(1, 2) })
  await swipe(page, middle, { dy: -60 })
  await expect(top(page).locator('.order')).toHaveCount(2)
  expect(requests.map(({ page }) => page)).toEqual(['1', '2', '2'])
})

for (const [screen, route] of [
  ['others/index/goods', 'goods.get_list'],
  ['pinxuan/sale/index', 'ryb.order.sale_order_list'],
] as const)
  test(`a lost page is asked for again only by the button: ${screen}`, async ({ page }) => {
    const asked = listen(page, route)
    const pages = () => asked.map(({ page }) => page).join()
    await drop(page, route)
    // Page 1 is answered once, and page 2 then falls to the drop set before it.
    await answer(page, route, { total: 20, list: rows('row', { title: '新米' }) }, { times: 1 })
    await open(page, screen, members.signed)
    const again = button(page, '重新加载')
    // The button comes only after page 2 has failed, so swipe and check are repeated. The short
    // timeout lets a vain attempt end quickly.
    await expect(async () => {
      await swipe(page, { x: 200, y: 600 }, { dy: -500 })
      await expect(again).toBeInViewport({ timeout: 500 })
    }).toPass()
    // A list that kept retrying by itself would have ample occasion to do so here.
    for (let n = 0; n < 50; n++) await flush(page)
    expect(pages()).toBe('1,2')

    await answer(page, route, { total: 20, list: rows('row', { title: '新米' }) })
    await again.tap()
    await expect(again).toBeHidden()
    await expect.poll(pages).toBe('1,2,2')
  })

test('a supplier who adds stock far down the list stays there, and the next tap adds to the next row', async ({
  page,
}) => {
  const added = listen(page, 'settled.stock_edit')
  await answer(page, 'settled.stock_edit', {})
  await answer(page, 'settled.stock_list', { total: 30, list: rows('stock', { title: '新米', total: 5 }) })
  await open(page, 'supplier/goods/index', supplier)
  const add = button(page, '添加库存')
  for (const count of [10, 20, 30]) {
    await expect(add).toHaveCount(count)
    await add.last().scrollIntoViewIfNeeded()
  }
  async function addTo(row: number) {
    await add.nth(row).click()
    await top(page).getByPlaceholder('请输入添加库存数量').fill('3')
    await top(page).getByRole('dialog').getByRole('button', { name: '添加库存' }).click()
  }
  // Counting from 0 with ids repeating every ten rows, row 24 has id 5 and row 25 has id 6. A list
  // that jumped or shrank after the first change would send another id or have no such row.
  await addTo(24)
  await expect(page.getByText('添加库存成功')).toBeVisible()
  await addTo(25)
  await expect.poll(() => added.map(({ id }) => id)).toEqual(['5', '6'])
  await expect(add).toHaveCount(30)
})

test('a list that begins at its top anew keeps its rows where the network is gone by then', async ({ page }) => {
  await open(page, 'order/order', members.signed)
  const orders = top(page).locator('.order')
  await expect(orders.first()).toBeVisible()
  // No reply is set for this list, so the number of rows is taken from the screen.
  const count = await orders.count()
  await (await linkTo(page, 'pinxuan/rule')).click()
  await expect(page).toHaveURL(/rule/)
  await drop(page, 'order.get_list', 1)
  await page.goBack()
  await expect(top(page).getByText('未能更新')).toBeVisible()
  await expect(orders).toHaveCount(count)
})

test('countdowns that end together ask once, and the ticked orders that are still there stay ticked', async ({
  page,
}) => {
  // The clock is replaced before the page opens, so that the countdowns run on it from the start.
  await page.clock.install()
  const route = 'ryb.order.end_order_list'
  const requests = listen(page, route)
  const list = rows('order', { is_show_appreciate: 1, buy_price: '10.00' })
  // All ten countdowns end after five seconds, and runFor(6000) takes the page past that point at
  // once.
  await answer(page, route, { total: 10, list: list.map((row) => ({ ...row, left_delivery_time: 5 })) })
  await open(page, 'pinxuan/jiaoshou/index', members.signed)
  for (const n of [0, 1, 2]) await top(page).getByRole('checkbox', { name: '选择' }).nth(n).click()
  await expect(top(page).getByText('已选3件')).toBeVisible()

  // The first of the three ticked orders is gone from this reply, leaving two at 10.00 each, hence
  // 20.00. The rows no longer carry a countdown, so further time must bring no further request.
  await answer(page, route, { total: 9, list: list.slice(1) })
  await page.clock.runFor(6000)
  await expect(top(page).getByText('已选2件')).toBeVisible()
  await expect(top(page).getByText('￥20.00')).toBeVisible()
  await page.clock.runFor(6000)
  await flush(page)
  // One request from opening the screen and one for all ten countdowns together.
  expect(requests).toHaveLength(2)
})

test('a refusal after a lost reply is not blamed on the network', async ({ page }) => {
  await drop(page, 'e_shop.share_list')
  await open(page, 'eshop/divvy/index', members.signed)
  const again = top(page).getByText('未能更新')
  await expect(again).toBeVisible()
  // Set after the drop, so the next attempt gets an answer, though a refusing one. The notice
  // about the failed update must then go.
  await refuse(page, 'e_shop.share_list')
  await again.click()
  await expect(again).toBeHidden()
})

test('while a list reloads behind a change the next button goes on, unless its own order has changed', async ({
  page,
}) => {
  const route = 'f_shop.order.order_list'
  const requests = listen(page, route)
  const orders = rows('order', { status: 2 })
  const question = '确认收货当前订单？'
  const receive = (n: number) => button(page, '确认收货').nth(n).click()
  await answer(page, route, { total: 10, list: orders })
  await answer(page, 'f_shop.order.order_finish', {})
  await open(page, 'fshop/order/index', members.signed)
  await receive(0)
  await confirmQuestion(page, question)
  await expect(page.getByText('确认收货成功')).toBeVisible()

  // Only the order just received changes. The one tapped next stays as it was, which is the
  // condition for its question to appear.
  orders[0] = { ...orders[0]!, status: 3 } as never
  // Takes away the handlers registered under this pattern, so that the reload gets the changed
  // list set next.
  await page.unroute('**')
  await answer(page, route, { total: 10, list: orders })
  // Holding the reload keeps the former rows on the screen, so the button at index 1 still belongs
  // to the second order.
  const release = await hold(page, route)
  await receive(1)
  // The reload that was due comes on top of the tap's own.
  await expect.poll(() => requests.length).toBe(3)
  await release()
  // The question may come only once the reload has shown that the second order is unchanged.
  await expect(page.getByText(question)).toBeVisible()
  await expect(page.getByText('网络不给力')).toBeHidden()
})
