import { titles } from '../../src/screens/titles'
import { expect, members, open, test, top } from '../support'

const screens = Object.entries(titles).flatMap(([folder, names]) =>
  Object.keys(names).map((name) => `${folder}/${name}`),
)
const share = 30

for (let first = 0; first < screens.length; first += share)
  test(`every screen from ${screens[first]} on opens without a fault, and the mall knows what it asks`, async ({
    page,
  }) => {
    const faults: string[] = []
    let here = ''
    let asking = 0
    const note = (fault: string) => void faults.push(`${here}: ${fault}`)
    page.on('pageerror', ({ message }) => note(message))
    page.on('console', (line) => line.type() === 'error' && note(line.text()))
    page.on('request', () => asking++)
    page.on('requestfailed', () => asking--)
    page.on('requestfinished', async (request) => {
      asking--
      if (!request.url().includes('r=')) return
      const reply = await request.response().then((response) => response!.text())
      if (reply.includes('接口不存在')) note(request.url().split('r=').at(-1)!)
    })

    await open(page, 'more/index', members.signed)
    const fresh = page.locator('.screen:not(.covered, [data-seen])')
    for (here of screens.slice(first, first + share)) {
      await top(page).evaluate((screen) => (screen.dataset.seen = ''))
      await page.goto(`/#/pages/${here}`)
      await expect(fresh.locator('.scroller > *').first()).toBeAttached()
      await expect.poll(() => asking).toBe(0)
    }
    expect(faults).toEqual([])
  })
