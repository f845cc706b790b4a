import type { Locator, Page } from '@playwright/test'
import { answer, comeBack, expect, flush, hold, linkTo, listen, open, refuse, test, top } from '../support'

const point = 'lat=26.0862&lng=119.2991'
const frameOf = (page: Page) => top(page).frameLocator('iframe').locator('.screen:not([inert])')
const stored = (page: Page, key: string) => page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '""'), key)
const store = (page: Page, key: string, value: unknown) =>
  page.addInitScript(([key, text]) => localStorage.setItem(key!, text!), [key, JSON.stringify(value)])

async function dragMap(page: Page, screen: Locator, dx: number) {
  // Unlike the bare mouse, hovering waits until the loading mask has faded.
  await screen.getByRole('application').hover()
  await page.mouse.move(200, 280)
  await page.mouse.down()
  await page.mouse.move(200 + dx, 280, { steps: 5 })
  await page.mouse.up()
}

async function openFromHome(page: Page, screen: string) {
  await open(page, 'tabbar/index')
  await (await linkTo(page, screen)).click()
}

test('a member drags the map, searches, ticks a place and hands it back', async ({ page }) => {
  await openFromHome(page, `address/app?${point}`)
  const map = frameOf(page)
  const ticked = map.getByRole('radio', { checked: true })
  const first = (await ticked.textContent())!
  await expect(map.locator('.leaflet-tile-loaded').first()).toBeVisible()
  await dragMap(page, map, 190)
  await expect(ticked).not.toHaveText(first)

  await map.getByRole('button', { name: '搜索地点' }).click()
  await map.getByRole('button', { name: '搜索', exact: true }).click()
  await expect(top(page).frameLocator('iframe').getByText('请输入搜索地点')).toBeVisible()
  await map.getByPlaceholder('搜索地点').fill('公园')
  await page.keyboard.press('Enter')
  const farthest = map.locator('.place').last()
  const found = (await farthest.locator('b').textContent())!
  await farthest.click()
  await expect(ticked).toContainText(found)

  const row = map.getByRole('radio').nth(2)
  await row.click()
  const title = (await row.locator('b').textContent())!
  await expect(map.getByRole('tooltip')).toHaveText([title])
  await map.getByRole('button', { name: '选择该地点' }).click()
  await expect(page).toHaveURL(/tabbar\/index/)
  expect(await stored(page, 'MapSelectedPoints')).toMatchObject({ title, ad_info: { city: '福州市' } })
  expect(await stored(page, 'MapSearchPoints')).toBe('')
})

test('the place that a member ticks after a search stays ticked during a look elsewhere', async ({ page }) => {
  await store(page, 'LocateAreaLast', { lat: 26, lng: 119 })
  await open(page, 'address/map')
  await page.getByRole('radio').first().waitFor()
  await page.getByRole('button', { name: '搜索地点' }).click()
  await top(page).getByPlaceholder('搜索地点').fill('公园')
  await page.keyboard.press('Enter')
  await top(page).locator('.place').last().click()
  const third = top(page).getByRole('radio').nth(2)
  await expect(top(page).getByRole('radio').first()).toBeChecked()
  await third.click()
  const asked = listen(page, 'merch.list.getaddress')
  await comeBack(page)
  await flush(page)
  await expect(third).toBeChecked()
  expect(asked).toEqual([])
})

test('a map that could not find the member looks again on return', async ({ page, context }) => {
  await open(page, 'address/map')
  const marked = top(page).getByRole('radio', { checked: true })
  const first = (await marked.textContent())!
  await comeBack(page)
  await flush(page)
  await expect(marked).toHaveText(first)
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 39.9, longitude: 116.4 })
  await comeBack(page)
  await expect(marked).not.toHaveText(first)
})

test('a place that is ticked while the phone looks for its position stays ticked', async ({ page }) => {
  await open(page, 'address/map')
  const third = top(page).getByRole('radio').nth(2)
  await third.waitFor()
  await page.evaluate(() => {
    navigator.geolocation.getCurrentPosition = (tell) => void Object.assign(window, { tell })
  })
  await comeBack(page)
  await third.click()
  await page.evaluate('tell({ coords: { latitude: 39.9, longitude: 116.4 } })')
  await flush(page)
  await expect(third).toBeChecked()
})

test('the map starts at the last choice, not at a search that a killed application left', async ({ page }) => {
  const pois = ['甲', '乙', '<b>丙</b>'].map((title, id) => ({ id, title, location: { lat: 26.1, lng: 119.3 } }))
  await store(page, 'LocateAreaLast', { lat: 26, lng: 119 })
  await store(page, 'MapSelectedPoints', pois[2])
  await store(page, 'MapSearchPoints', { id: 9, location: { lat: 39.9, lng: 116.4 } })
  await answer(page, 'merch.list.getaddress', { pois })
  const latitudes: (string | null)[] = []
  page.on(
    'request',
    (request) => request.url().includes('getaddress') && latitudes.push(new URL(request.url()).searchParams.get('lat')),
  )
  await open(page, 'address/map')
  await expect(page.getByRole('radio')).toHaveText(['<b>丙</b>', '甲', '乙'])
  await expect(page.getByRole('radio').first()).toBeChecked()
  await expect(page.getByRole('tooltip')).toHaveText('<b>丙</b>')
  expect(latitudes).toEqual(['26.1'])
})

test('without a position or places the map still shows, and a drag tries again before a place can be chosen', async ({
  page,
}) => {
  await refuse(page, 'merch.list.getaddress', '地图服务繁忙', 1)
  const asked = page.waitForRequest(/getaddress/)
  await open(page, 'address/map')
  expect((await asked).url()).toContain('lat=26.082663&lng=119.304506')
  await expect(page.getByText('地图服务繁忙')).toBeVisible()
  await expect(page.getByText('暂无数据')).toBeVisible()
  await expect(page.locator('.hide-load')).toHaveCount(0)
  const release = await hold(page, 'merch.list.getaddress')
  await dragMap(page, top(page), 100)
  await page.getByRole('button', { name: '选择该地点' }).click()
  await expect(page.getByText('正在加载地点，请稍候')).toBeVisible()
  await release()
  await expect(page.getByRole('radio').first()).toBeChecked()

  await refuse(page, 'merch.list.getaddress')
  await dragMap(page, top(page), 100)
  await expect(page.getByText('暂无数据')).toBeVisible()
  await page.getByRole('button', { name: '选择该地点' }).click()
  await expect(page).toHaveURL(/tabbar\/index/)
  expect(await stored(page, 'MapSelectedPoints')).toBe('') // not the place where the map was before
})

test('the host takes messages only from its own frame, and only a place as a place', async ({ page }) => {
  await openFromHome(page, `address/app?${point}`)
  await frameOf(page).getByRole('radio').first().waitFor()
  await page.evaluate(() => postMessage([{ action: 'submit', detail: { title: '别处' } }], '*'))
  await frameOf(page).evaluate(() => parent.postMessage([{ action: 'submit', detail: '不是地点' }], '*'))
  await expect(page).toHaveURL(/tabbar\/index/)
  expect(await page.evaluate(() => localStorage.getItem('MapSelectedPoints'))).toBe('""')
})

test('navigation shows the place whatever its name holds, and leads back', async ({ page }) => {
  await openFromHome(page, `address/gothere?${point}&name=${encodeURIComponent('A&B #1店')}&address=东街84号`)
  await frameOf(page).waitFor() // the frame starts a second copy of the application
  await expect(frameOf(page).getByRole('tooltip')).toHaveText('A&B #1店')
  await expect(frameOf(page).getByText('东街84号')).toBeVisible()
  await frameOf(page).getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/tabbar\/index/)
})

test('the regions without delivery come from the mall of the goods and can be filtered', async ({ page }) => {
  await answer(page, 'f_shop.goods.get_detail', { detail: { nodispatchareas: ['广东省', '广西壮族自治区', '青海省'] } })
  const release = await hold(page, 'f_shop.goods.get_detail')
  await open(page, 'address/bufa?id=5&type=1')
  await expect(page.getByText('加载中...')).toBeVisible()
  await release()
  for (const [keyword, count] of [
    ['广东 ', 1], // the phone's keyboard adds a blank to a word
    ['广', 2],
    ['海南', 0],
    ['', 3],
  ] as const) {
    await page.getByPlaceholder('输入关键词搜索地区').fill(keyword)
    await expect(page.getByRole('listitem')).toHaveCount(count)
  }
})
