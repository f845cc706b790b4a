import { test } from '@playwright/test'
import { newPhone, serveBuild, slowness } from './phone.ts'

const rows = 2000

/** What the browser notes of each piece of work: the thread, and the time that the processor took for it, in microseconds. */
interface Task {
  name: string
  tid: number
  tdur?: number
  args: { name?: string }
}

test('a long list, scrolled fast on a slow phone', async ({ browser }) => {
  const server = serveBuild()
  const { page, open, phone } = await newPhone(browser, '13800000006')
  await open('/#/pages/fuel/records/fuel')
  const entries = page.locator('.entry')
  await entries.first().waitFor()
  const scroller = page.locator('.screen:not(.covered) > .scroller')
  while ((await entries.count()) < rows) await scroller.evaluate((list) => list.scrollTo(0, list.scrollHeight))

  await browser.startTracing(page, { categories: ['toplevel'] })
  const swipe = { x: 200, y: 400, speed: 6000, gestureSourceType: 'mouse' as const }
  await phone.send('Input.synthesizeScrollGesture', { ...swipe, yDistance: 30_000 })
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: Task[] }

  const main = traceEvents.find(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain')!.tid
  const work = traceEvents
    .filter(({ name, tid, tdur }) => tid === main && tdur && name.endsWith('RunTask'))
    .map(({ tdur }) => (tdur! / 1000) * slowness)
    .sort((a, b) => b - a)
  console.table({
    [`${rows} rows`]: {
      'busiest frame ms': Math.round(work[0]!),
      'frames over 16 ms': work.filter((ms) => ms > 16).length,
    },
  })
  server.close()
})
