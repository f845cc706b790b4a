/*
 * Puts the home tab under good and bad conditions: slow pictures, lost or refused replies,
 * adverts, swipes and a new version. Failures are set up with page.route or the support helpers
 * before the tab opens, and later lifted to show that the content still comes. Several tests also
 * count requests, so that recovery neither repeats itself nor starts unasked. Where time matters
 * the clock of the page is replaced, and nothing has to wait for real.
 */
import {
  amend,
  answer,
  drop,
  expect,
  flush,
  hold,
  listen,
  logIn,
  members,
  open,
  pullDown,
  refuse,
  swipe,
  test,
  top,
  watchShifts,
} from '../support'

test('the home stands in the order of the server, and nothing jumps while pictures arrive', async ({ page }) => {
  const shifts = await watchShifts(page)
  // The function given to a Promise runs at once, so releasePictures is set before its first use;
  // the exclamation mark tells the compiler so.
  let releasePictures!: () => void
  const released = new Promise<void>((resolve) => (releasePictures = resolve))
  await page.route('**/*.svg', (route) => released.then(() => route.continue()))
  await logIn(page, members.signed)
  // The svg pictures are held back, and waiting for the load event as usual could wait for them
  // forever. With commit, goto returns as soon as the document begins to arrive.
  await page.goto('/#/pages/tabbar/index', { waitUntil: 'commit' })
  await expect(top(page).getByText('商品推荐')).toBeVisible()
  const places = await Promise.all(
    ['搜索关键词', '新鲜水果', '春日鲜果季开启', '商品推荐'].map(
      async (text) => (await top(page).getByText(text).first().boundingBox())!.y,
    ),
  )
  // toSorted returns a sorted copy, so the comparison holds only if the positions already run from
  // top to bottom.
  expect(places).toEqual(places.toSorted((a, b) => a - b))
  await expect(top(page).getByRole('button', { name: '购物车' })).toHaveText('7')
  releasePictures()
  // The shifts may be read only after the released pictures have arrived, otherwise an empty list
  // would prove nothing.
  await page.waitForLoadState('networkidle')
  expect(await shifts()).toEqual([])

  await top(page).getByText('海鲜水产').click()
  await expect(top(page).getByRole('heading', { name: '海鲜水产' })).toBeVisible()
})

test('adverts follow one another, and begin anew when the member comes back', async ({ page }) => {
  const advert = (id: number, more: object) => ({ id, image: '', content: `<p>第${id}则</p>`, words: '', ...more })
  // The three adverts differ in how they close: the first by 关闭, the second only by its own button
  // 知道了. The third carries the string '0' instead of the number and still has 关闭.
  await answer(page, 'ads_list', {
    list: [
      advert(1, { is_close: 1 }),
      advert(2, { is_close: 0, words: '知道了', type: 2 }),
      advert(3, { is_close: '0' }),
    ],
  })
  await open(page, 'tabbar/index')
  await expect(page.getByText('第1则')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await expect(page.getByText('第2则')).toBeVisible()
  await expect(page.getByRole('dialog').getByRole('button', { name: '关闭' })).toHaveCount(0)
  await page.getByRole('button', { name: '知道了' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await expect(page.getByText('第3则')).toBeHidden()
  // Leaving the tab and returning starts the row again at the first advert, although all three
  // were closed before.
  await top(page).getByRole('button', { name: '我的' }).click()
  await top(page).getByRole('button', { name: '首页' }).click()
  await expect(page.getByText('第1则')).toBeVisible()
})

test('after a swipe over the pictures with a mouse, a key still presses a button', async ({ page }) => {
  await open(page, 'tabbar/index', members.signed)
  const { x, y } = (await top(page).locator('.van-swipe').first().boundingBox())!
  await page.mouse.move(x + 250, y + 30)
  await page.mouse.down()
  // The mouse travels 150 pixels to the left in five moves, so the page sees a drag and not a
  // single jump.
  await page.mouse.move(x + 100, y + 30, { steps: 5 })
  await page.mouse.up()
  // Enter reaches a button as a click. Whatever keeps the end of a swipe from counting as a click
  // must therefore not swallow this one.
  await top(page).getByRole('button', { name: '全部服务', exact: true }).press('Enter')
  await expect(page).toHaveURL(/notice/)
})

test('a key opens the banner that shows after a swipe', async ({ page }) => {
  await amend(page, 'get_index_item', ({ banner }) => (banner[1].link = 'notice/list'))
  // The wait is registered before the page opens, as a reply that came earlier would be missed. It
  // is awaited only after the opening.
  const prompts = page.waitForResponse(/prompts/)
  await open(page, 'tabbar/index', members.signed)
  await prompts
  const { x, y } = (await top(page).locator('.van-swipe').first().boundingBox())!
  // A move of 250 pixels to the left brings the second banner into view, the one that was given
  // the link above.
  await swipe(page, { x: x + 300, y: y + 30 }, { dx: -250 })
  await top(page).getByRole('link', { name: '广告2' }).first().press('Enter')
  await expect(page).toHaveURL(/notice/)
})

test('another version is offered on every visit, and a forced one can not be put off', async ({ page }) => {
  // The second line of news would change the title of the page to 1 if it were inserted as markup.
  // The check at the end of the test shows that this did not happen.
  const news = { version: '9.0.0', update: ['更快', '<img src=x onerror="document.title=1">更稳'], force_update: 1 }
  await page.route('**/version.txt', (route) => route.fulfill({ json: news }))
  await open(page, 'tabbar/index')
  await expect(page.getByText('更新提示')).toBeVisible()
  await expect(page.getByText('更快')).toBeVisible()
  // With force_update set to 1 there is no 取消, and coming back from the update screen brings the
  // question up again.
  await expect(page.getByRole('button', { name: '取消' })).toHaveCount(0)
  await page.getByRole('button', { name: '去更新' }).click()
  await expect(top(page).getByRole('heading', { name: '版本更新' })).toBeVisible()
  await page.goBack()
  await expect(page.getByText('更新提示')).toBeVisible()
  expect(await page.title()).not.toBe('1')
})

test('a home that the server did not give can be asked for again', async ({ page }) => {
  // The pattern catches each address with get_ in it, so the home is left without its content
  // until unroute is called with the same pattern.
  await page.route('**/*get_*', (route) => route.abort())
  await open(page, 'tabbar/index')
  const again = page.getByRole('button', { name: '重新加载' })
  await expect(again).toBeVisible()
  await page.unroute('**/*get_*')
  await again.click()
  await expect(top(page).getByText('商品推荐')).toBeVisible()
})

test('lost ways into the zones come by one request as the member next touches the screen, and not before', async ({
  page,
}) => {
  // The clock must be replaced before the page opens, or the page would set its timers on the real
  // one.
  await page.clock.install()
  const asked = listen(page, 'get_index_item')
  await drop(page, 'get_index_item')
  await open(page, 'tabbar/index')
  const heading = top(page).getByText('商品推荐')
  await expect(heading).toBeVisible()
  await page.clock.runFor(1000)
  await pullDown(heading) // a touch, and then the pull itself
  await page.clock.runFor(1000)
  // One request belongs to the opening, one to the touch and one to the pull. Each is lost,
  // because the drop has no count.
  await expect.poll(() => asked.length).toBe(3)
  await flush(page)
  // Half a minute passes on the clock of the page without a fourth request, so no timer repeats
  // the lost one.
  await page.clock.runFor(30_000)
  await flush(page)
  expect(asked).toHaveLength(3)

  await page.unrouteAll()
  // With the drop lifted, a single tap is enough, and it costs exactly one more request.
  await heading.tap()
  await page.clock.runFor(1000)
  await expect(top(page).getByText('海鲜水产')).toBeVisible()
  expect(asked).toHaveLength(4)
})

test('tab pictures that got lost at the start come with the network', async ({ page, context }) => {
  const pictures = '**/static/images/tabbar/*'
  await page.route(pictures, (route) => route.abort())
  await open(page, 'tabbar/index')
  // A picture that failed is complete but has no natural width. One that is still loading is not
  // complete and is not counted.
  const missing = () =>
    top(page)
      .locator('nav.tabs img')
      .evaluateAll((all: HTMLImageElement[]) => all.filter((one) => one.complete && !one.naturalWidth).length)
  await expect.poll(missing).toBe(10) // two for each tab
  await page.unroute(pictures)
  // Going offline and back makes the browser report a returned network. The route has to be lifted
  // first, or the renewed requests would fail again.
  await context.setOffline(true)
  await context.setOffline(false)
  await expect.poll(missing).toBe(0)
})

test('the recommended goods come when the member scrolls to them, and open', async ({ page }) => {
  await open(page, 'tabbar/index')
  const heading = top(page).getByText('商品推荐')
  const goods = top(page).getByRole('article')
  await expect(heading).toBeVisible()
  // A count of 0 is also true before anything had time to arrive, so the page is given the chance
  // to load goods too early first.
  await flush(page)
  await expect(goods).toHaveCount(0)

  await heading.scrollIntoViewIfNeeded()
  await goods.first().click()
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
})

test('slow section items hold back neither sections nor adverts', async ({ page }) => {
  await answer(page, 'ads_list', { list: [{ id: 1, image: '', content: '<p>新品上市</p>' }] })
  const release = await hold(page, 'get_index_item')
  await open(page, 'tabbar/index')
  // Sections and advert must be visible while the items are still held; only the zone 海鲜水产 may
  // wait for the release.
  await expect(top(page).getByText('商品推荐')).toBeVisible()
  await expect(page.getByText('新品上市')).toBeVisible()
  await release()
  await expect(top(page).getByText('海鲜水产')).toBeVisible()
})

test('sections that the server refuses are not blamed on the network, and can be asked for again', async ({ page }) => {
  await refuse(page, 'get_indexsort', '系统维护中', 1)
  await open(page, 'tabbar/index')
  await expect(page.getByText('已经到底啦~')).toBeVisible()
  // A refusal is an answer, so the network must not be named as the cause, and the text of the
  // server is not shown either.
  await expect(page.getByText(/网络不给力|系统维护中/)).toHaveCount(0)
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(top(page).getByText('商品推荐')).toBeVisible()
})
