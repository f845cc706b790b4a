import { test, type Browser, type CDPSession, type Page } from '@playwright/test'
import { newPhone, serveBuild, cpuSlowdown } from './phone.ts'

const rows = 2000

/** What became of a frame, as the browser tells it. */
interface Frame {
  args: { frame_reporter?: { state: string } }
}

test('a long list, scrolled fast on a slow phone', async ({ browser }) => {
  const server = serveBuild()
  const { page, open, phone } = await newPhone(browser, '13800000006')
  await open('/#/pages/fuel/records/fuel')
  const entries = page.locator('.entry')
  await entries.first().waitFor()
  const scroller = page.locator('.screen:not(.covered) > .scroller')
  while ((await entries.count()) < rows) await scroller.evaluate((list) => list.scrollTo(0, list.scrollHeight))

  await measureScroll(`${rows} rows`, -1, { browser, page, phone })
  server.close()
})

test('a waterfall of goods, scrolled fast on a slow phone', async ({ browser }) => {
  const server = serveBuild()
  const { page, open, phone } = await newPhone(browser, '13800000003')
  await page.route('**/*r=goods.get_list', async (route) => {
    const json = await (await route.fetch()).json()
    const { list } = json.result
    json.result.list = Array.from({ length: rows }, (_, index) => list[index % list.length])
    await route.fulfill({ json })
  })
  await open('/#/pages/goods/search')
  await page.locator('article').first().waitFor()
  await measureScroll(`${rows} goods`, 1, { browser, page, phone })
  server.close()
})

async function measureScroll(
  name: string,
  direction: 1 | -1,
  { browser, page, phone }: { browser: Browser; page: Page; phone: CDPSession },
) {
  await phone.send('Emulation.setCPUThrottlingRate', { rate: cpuSlowdown })
  await browser.startTracing(page, { categories: ['benchmark'] })
  const swipe = { x: 200, y: 400, speed: 6000, gestureSourceType: 'mouse' as const }
  await phone.send('Input.synthesizeScrollGesture', { ...swipe, yDistance: -direction * 30_000 })
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: Frame[] }
  const frames = (state: string) =>
    traceEvents.filter(({ args }) => args.frame_reporter?.state.startsWith(state)).length
  console.table({
    [name]: { 'frames shown': frames('STATE_PRESENTED'), 'frames dropped': frames('STATE_DROPPED') },
  })
}
