/*
 * Browser tests of the update flow, in which a mocked version.txt decides what is on offer and the
 * tests follow the update button to a browser download, a page load, a shell installation or an
 * iOS URL. The phone tests put a shell into the page with an init script, so that has to happen
 * before the app is opened. Whatever the shell is asked lands in window.calls, which the tests
 * read back from the page.
 */
import type { Page } from '@playwright/test'
import { comeBack, expect, open, test, top } from '../support'

/**
 * Fields in release override or extend the defaults, so an empty object offers a plain release
 * without a link. Playwright tries the handler registered last first, so calling this again
 * changes the offer.
 */
const publish = (page: Page, release: object) =>
  page.route('**/version.txt', (route) => route.fulfill({ json: { version: '1.0.0', update: ['修复'], ...release } }))
const downloadButton = (page: Page) => top(page).getByRole('button', { name: 'APP 下载更新' })

/** A phone shell whose downloads stop at 42.9 % until `finishDownload()`, and which notes what it is asked. */
const installShell = (page: Page, platform = 'android') =>
  page.addInitScript((platform) => {
    // The init script runs anew in each document, so calls is empty again after a reload or a
    // navigation.
    const calls: string[] = []
    const download = (url: string, progress: (step: object) => void) => {
      calls.push(url)
      progress({ state: 'receiving', percent: 42.9 })
      return new Promise((resolve) => {
        // The promise resolves to a function that stands for the installation: 'install' enters
        // calls when the app runs it, not when the download ends.
        Object.assign(window, { finishDownload: () => resolve(() => calls.push('install')) })
      })
    }
    Object.assign(window, { calls, open: (url: URL) => calls.push(String(url)) })
    addEventListener('DOMContentLoaded', () =>
      Object.assign(window.shell ?? {}, { download, platform: () => platform }),
    )
  }, platform)

test('a forced update on the home tab leads to the download', async ({ page }) => {
  await publish(page, { link: '/app_upload/lanhe-2.0.3.apk', force_update: 1 })
  await open(page, 'tabbar/index')
  await page.getByRole('button', { name: '去更新' }).click()
  // The wait starts before the click, or a quick download would go unnoticed.
  const download = page.waitForEvent('download')
  await downloadButton(page).click()
  expect((await download).suggestedFilename()).toBe('lanhe-2.0.3.apk')
  expect(await (await download).failure()).toBeNull()
})

test('after a release, 去更新 and a link to a screen that is new load the page anew', async ({ page }) => {
  await publish(page, {})
  await page.route('**/*r=get_index_item', async (route) => {
    const reply = await (await route.fetch()).json()
    reply.result.nav_icon = [{ navname: '新品', url: 'newzone/index?id=1' }]
    await route.fulfill({ json: reply })
  })
  // What the page asks for tells of the new build; what the browser loads is this one, which knows no such screen.
  await page.route('/', async (route) => {
    if (route.request().resourceType() !== 'fetch') return route.fallback()
    const index = await (await route.fetch()).text()
    // The match ends at the first character outside \w: assets/main.js would become
    // assets/01234567.js.
    await route.fulfill({ body: index.replace(/assets\/\w+/g, 'assets/01234567') })
  })
  await open(page, 'tabbar/index')
  const update = page.waitForEvent('load')
  await page.getByRole('button', { name: '去更新' }).click()
  await update
  // The mock still offers the release, so the page asks again after loading and has to be answered
  // before the icon can be used.
  await page.getByRole('button', { name: '取消' }).click()
  // A move inside the app would change the URL too; only the load event proves that the browser
  // fetched the page anew.
  const opened = [page.waitForURL(/newzone\/index\?id=1/, { waitUntil: 'commit' }), page.waitForEvent('load')]
  await page.getByText('新品', { exact: true }).click()
  await Promise.all(opened)
})

test('a phone downloads only over http or https, shows the progress and installs on request', async ({ page }) => {
  await installShell(page)
  await publish(page, { link: 'file:///sdcard/other.apk' })
  await open(page, 'mine/update')
  await downloadButton(page).click()
  await expect(page.getByText('更新失败')).toBeVisible()
  expect(await page.evaluate('calls')).toEqual([])

  await publish(page, { link: 'https://mall.example/app.apk' })
  await page.reload()
  await downloadButton(page).click()
  // 42.9 is cut to 42, not rounded to 43.
  await expect(page.getByText('请勿关闭，正在下载42%')).toBeVisible()
  await page.evaluate('finishDownload()')
  await page.getByRole('button', { name: '重启' }).click()
  expect(await page.evaluate('calls')).toEqual(['https://mall.example/app.apk', 'install'])
})

test('an iPhone opens its installation URL unless that is a script or data', async ({ page }) => {
  await installShell(page, 'ios')
  const manifest = 'itms-services://?action=download-manifest'
  // URL parsing drops the leading space and the line break and ignores case, so the first entry is
  // a javascript: URL that a plain comparison of prefixes would miss.
  for (const ios of [' Java\nScript:alert(1)', 'data:text/html,hello', manifest]) {
    await publish(page, { ios })
    // Leaving the app gives the next round a new document, and with it an empty calls.
    await page.goto('about:blank')
    await open(page, 'mine/app')
    await downloadButton(page).click()
    expect(await page.evaluate('calls')).toEqual(ios === manifest ? [manifest] : [])
  }
})

test('the installed version, and a version file that is no JSON, offer no download until the next has come', async ({
  page,
}) => {
  await open(page, 'mine/update')
  await expect(page.getByRole('button', { name: '已经是最新版本' })).toBeDisabled()
  await page.route('**/version.txt', (route) => route.fulfill({ body: '<html>' }))
  await page.reload()
  await expect(page.getByText('获取版本信息失败')).toBeVisible()
  await expect(top(page).getByRole('button', { name: /下载|最新/ })).toHaveCount(0)
  // Nothing is reloaded after this, so the return to the page must itself fetch the version file.
  await publish(page, {})
  await comeBack(page)
  await expect(downloadButton(page)).toBeVisible()
})
