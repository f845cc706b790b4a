/*
 * Takes script and style files away from the application, at the start or while it runs, and
 * checks that it says so, recovers by a tap and keeps what was typed. Routes abort the requests,
 * and a flag or pattern that a test changes midway gives the files back. Several tests use
 * loseCode, which also plays a browser that will not repeat a failed import, so that a plain
 * second import is not enough to recover.
 */
import type { Page } from '@playwright/test'
import { button, expect, flush, linkTo, listen, members, open, test, top } from '../support'

/** Browsers from before summer 2026 remember a URL that they failed to import, until the page loads anew. */
async function loseCode(page: Page, isLost: (file: string) => boolean) {
  const failed = new Set<string>()
  // A navigation empties the set, as a freshly loaded page may import the failed files again.
  page.on('request', (request) => request.isNavigationRequest() && failed.clear())
  await page.route('**/assets/**/*.js*', (route) => {
    // The query string stays in the name, so apply.js?2 is not held back by a failed apply.js.
    const file = route.request().url().split('/').pop()!
    const isImport = route.request().resourceType() === 'script'
    if (isImport && isLost(file)) failed.add(file)
    // A file already in the set is refused only to imports: once isLost says no, a fetch of it
    // gets through. The predicate runs on every request, so a test restores the files by changing
    // a variable.
    return isLost(file) || (isImport && failed.has(file)) ? route.abort() : route.fallback()
  })
}

const question = '请填写工单问题描述'
const isPage = (url: URL) => url.pathname === '/'

const starts = { 'index.js': 'tabbar/index', 'index.css': 'tabbar/index', 'table.js': 'gongdan/apply' }
for (const [file, screen] of Object.entries(starts))
  test(`a start that has lost ${file} says so, and a tap anywhere loads it anew once the server is back`, async ({
    page,
    allowError,
  }) => {
    allowError('TypeError') // beneath the message the home measures elements that have no styles
    await page.route(`**/${file}`, (route) => route.abort())
    await open(page, screen, members.signed)
    const message = page.locator('.lost')
    await expect(message).toBeVisible()
    // Only the first tap meets the 502, and the message has to survive it; the second tap finds
    // both the page and the file restored.
    await page.route(isPage, (route) => route.fulfill({ status: 502 }), { times: 1 })
    const refused = page.waitForResponse((response) => response.status() === 502)
    await page.touchscreen.tap(200, 600)
    await refused
    await flush(page)
    await expect(message).toBeVisible()
    await page.unroute(`**/${file}`)
    await page.touchscreen.tap(200, 600)
    await expect(top(page)).toBeVisible()
    await expect(message).toHaveCount(0)
  })

for (const [code, lost] of Object.entries({ 'its own code': 'apply', 'code that others share': 'FormCard' }))
  test(`a screen that has lost ${code} opens by one tap once the network is back, and back still works`, async ({
    page,
  }) => {
    let isLost = true
    await open(page, 'tabbar/index', members.signed)
    await loseCode(page, (file) => isLost && file.startsWith(lost))
    await (await linkTo(page, 'gongdan/apply')).click()
    await expect(button(page, '重新加载')).toBeVisible()
    isLost = false
    await button(page, '重新加载').click()
    await expect(top(page).getByPlaceholder(question)).toBeVisible()
    await page.goBack()
    await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
  })

test('a newcomer types an address though the list of regions got lost at first', async ({ page }) => {
  await open(page, 'address/edit', members.unverified)
  const typed = { realname: '夏小满', mobile: '13800000001', address: '澜禾路 1 号' }
  await top(page).getByLabel('收货人').fill(typed.realname)
  await top(page).getByLabel('手机号').fill(typed.mobile)
  await top(page).getByLabel('详细地址').fill(typed.address)
  let isLost = true
  await loseCode(page, () => isLost)
  await top(page).getByLabel('选择地区').click()
  await expect(page.getByText('网络不给力')).toBeVisible()
  isLost = false
  await top(page).getByLabel('选择地区').click()
  await top(page).getByRole('button', { name: '确认' }).click()
  const sent = listen(page, 'member.address.submit')
  await button(page, '保存收货地址').click()
  await expect(page.getByText('保存成功')).toBeVisible()
  // No wheel is turned before 确认, so the region is the one the picker starts on.
  expect(sent).toEqual([expect.objectContaining({ ...typed, province: '北京市', city: '北京市', area: '东城区' })])
})

test('what was typed stays while the server has no code to give, and once it has', async ({ page, context }) => {
  await open(page, 'gongdan/apply', members.signed)
  await top(page).getByPlaceholder(question).fill('发票')
  let lost = /^set/
  await loseCode(page, (file) => lost.test(file))
  await (await linkTo(page, 'mine/set')).click()
  // The button must survive every round, and so must the text typed on the screen beneath, which
  // the end of the test checks.
  for (const [files, isOffline] of [
    [/^(set|kit)/, false], // one file of the start is enough
    [/./, false],
    [/./, true],
  ] as const) {
    lost = files
    await context.setOffline(isOffline)
    const asked = page.waitForRequest((request) => request.resourceType() === 'fetch' && isPage(new URL(request.url())))
    await button(page, '重新加载').click()
    // Offline the request fails and response() gives null instead of throwing, so the same wait
    // serves all three rounds.
    await (await asked).response()
    await expect(button(page, '重新加载')).toBeVisible()
  }
  // Matches an empty name alone, so no file is lost any more.
  lost = /^$/
  await context.setOffline(false)
  await button(page, '重新加载').click()
  await expect(top(page).getByText('登录密码')).toBeVisible()
  await page.goBack()
  await expect(top(page).getByPlaceholder(question)).toHaveValue('发票')
})

test('a screen that the next try has opened keeps what is typed, though the one before still wants the page anew', async ({
  page,
}) => {
  await open(page, 'tabbar/index', members.signed)
  const link = await linkTo(page, 'gongdan/apply')
  // The first two requests for the screen's code fail and the third gets through.
  await page.route('**/assets/**/apply*.js*', (route) => route.abort(), { times: 2 })
  let answerLate!: () => void
  const isLate = new Promise<void>((resolve) => (answerLate = resolve))
  // Holds the page's answer until answerLate runs; the first retry thus stays pending while the
  // second opens the form.
  await page.route(isPage, (route) => isLate.then(() => route.fallback()))
  await link.click()
  const asked = page.waitForRequest((request) => isPage(new URL(request.url())))
  await button(page, '重新加载').click()
  await asked
  await button(page, '重新加载').click()
  await top(page).getByPlaceholder(question).fill('发票')
  const core = page.waitForResponse('**/index.js')
  answerLate()
  await (await core).finished()
  // Gives a reload that the late answer might cause its time, as it would empty the field.
  await flush(page)
  await expect(top(page).getByPlaceholder(question)).toHaveValue('发票')
})

test('a tap that opens nothing, as the table of screens got lost, says so, and the next opens it', async ({ page }) => {
  let isLost = true
  await loseCode(page, (file) => isLost && file.startsWith('table'))
  await open(page, 'gongdan/apply', members.signed)
  await expect(page.locator('#splash.lost')).toBeVisible()
  await open(page, 'tabbar/index')
  const tap = () => top(page).getByRole('button', { name: '我的' }).click()
  await tap()
  await expect(page.getByText('网络不给力')).toBeVisible()
  // The failed table stays refused to a repeated import, so the tap passes only if the application
  // gets the code another way.
  isLost = false
  await tap()
  await expect(top(page).getByText('退出登录')).toBeVisible()
})
