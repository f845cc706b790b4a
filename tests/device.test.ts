/*
 * Calls the phone's functions from inside a real page and compares what they return with what the
 * browser did. One development server is started before the tests and closed after them, and a
 * fresh page is opened on it before each test.
 */
import { expect, test } from '@playwright/test'
import { createServer, type ViteDevServer } from 'vite'

// No screen shows the phone's functions by themselves, so a development server shows a page that has them at hand.
let server: ViteDevServer
let phonePage: string

test.describe.configure({ mode: 'default' }) // one server for all

test.beforeAll(async () => {
  // With discovery off, Vite doesn't look for packages to prebundle while it runs, which could
  // reload the page in the middle of a test.
  server = await createServer({ server: { port: 4311 }, optimizeDeps: { noDiscovery: true } })
  await server.listen()
  // The address is taken from the server because Vite moves to another port when 4311 is busy.
  phonePage = server.resolvedUrls!.local[0] + 'tests/pages/device.html'
})
test.afterAll(() => server.close())
test.beforeEach(({ page }) => page.goto(phonePage))

test('a text is copied, also where the browser has no clipboard for the page', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const copied = await page.evaluate(async () => {
    const { clipboard } = navigator
    const modern = [await phone.copy('订单号'), await clipboard.readText()]
    // The clipboard object was kept above, so it can still be read once the page no longer finds
    // it. The second copy has to work in another way.
    Object.defineProperty(navigator, 'clipboard', { value: undefined })
    return [...modern, await phone.copy('运单号'), await clipboard.readText()]
  })
  expect(copied).toEqual([true, '订单号', true, '运单号'])
})

test('a picture is saved as a file, and an error page is not', async ({ page }) => {
  const picture = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs='
  const download = page.waitForEvent('download')
  expect(await page.evaluate((address) => phone.savePicture(address), picture)).toBe(true)
  // The name is made of digits, and its ending fits the type of the picture.
  expect((await download).suggestedFilename()).toMatch(/^\d+\.gif$/)
  expect(await page.evaluate(() => phone.savePicture('/no/such/picture.png'))).toBe(false)
})

test('no more pictures are taken than asked for, and none when the member gives up', async ({ page }) => {
  const files = ['1.png', '2.png', '3.png'].map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from('') }))
  // Three files are offered where two are asked for, so the first two remain. The empty choice
  // must still settle the promise, with an empty list.
  for (const chosen of [files, []]) {
    const chooser = page.waitForEvent('filechooser')
    const picked = page.evaluate(async () => (await phone.pickPictures(2)).map(({ name }) => name))
    await (await chooser).setFiles(chosen)
    expect(await picked).toEqual(chosen.slice(0, 2).map(({ name }) => name))
  }
})

test('a phone shell takes the place of the functions that it has', async ({ page }) => {
  const answers = await page.evaluate(() => {
    // This shell has a version only, so the platform still has to be answered without it.
    window.shell = { version: () => '3.0.0' }
    return [phone.version(), phone.platform()]
  })
  expect(answers).toEqual(['3.0.0', 'android'])
})

test('what one page of ours stores, another shows', async ({ page, context }) => {
  await page.evaluate(() => {
    const badge = phone.stored<number>('UserCarts')
    // The title follows the stored value, so the test can see from outside that the first page
    // noticed the change without a reload.
    phone.watchEffect(() => (document.title = `${badge.value} in the cart`))
  })
  // A page of the same context shares the browser's storage with the first one.
  const other = await context.newPage()
  await other.goto(phonePage)
  await other.evaluate(() => phone.storage.set('UserCarts', 7))
  await expect(page).toHaveTitle('7 in the cart')
})
