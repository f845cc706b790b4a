import { expect, test as base } from '@playwright/test'
import { loadZones } from '../../mall/core/loadZones'
import { fromZones, type Sample } from '../../mall/core/zone'
import { paths } from '../../src/screens/paths'
import { createWalker, type EmptyLists } from '../support/walker'

// Opens every screen at the samples that the mall's zones give. One folder: `playwright test walk -g ' fuel/'`.

/** One page serves all folders of a worker: starting the application costs more than opening a screen. */
const test = base.extend<object, { visit: Awaited<ReturnType<typeof createWalker>> }>({
  visit: [
    async ({ browser }, use, { project }) => use(await createWalker(await browser.newPage(project.use))),
    { scope: 'worker' },
  ],
})

await loadZones()
const samples = fromZones('samples').flatMap((byScreen) => Object.entries(byScreen))

function samplesOf(screen: string): Sample[] {
  const given = samples.filter(([path]) => path === screen).flatMap(([, sample]) => sample)
  return given.length ? given.map((sample) => (typeof sample === 'string' ? { query: sample } : sample)) : [{}]
}

test('every sample belongs to a declared screen', () => {
  expect(samples.map(([screen]) => screen).filter((screen) => !paths.includes(screen))).toEqual([])
})

for (const folder of new Set(paths.map((path) => path.split('/')[0]))) {
  const stops = paths
    .filter((path) => path.startsWith(`${folder}/`))
    .flatMap((screen) => samplesOf(screen).map((sample) => ({ screen, sample })))

  test(`the screens of ${folder}/ open with their data, and with every list as false`, async ({ visit }) => {
    test.setTimeout(60_000 + stops.length * 15_000)
    const found: string[] = []

    async function walk(route: typeof stops, lists: EmptyLists) {
      const withInnerLists = []
      for (const { screen, sample } of route) {
        const { faults, hasInnerLists } = await visit(screen, sample, lists)
        const url = sample.query ? `${screen}?${sample.query}` : screen
        found.push(...faults.map((fault) => `${url}${lists === 'none' ? '' : ` (${lists} lists false)`}: ${fault}`))
        if (hasInnerLists) withInnerLists.push({ screen, sample })
      }
      return withInnerLists
    }

    const withInnerLists = await walk(stops, 'none')
    await walk(stops, 'all')
    // An outer list that is false hides the lists in its rows, so these get a walk of their own.
    await walk(withInnerLists, 'inner')
    expect(found).toEqual([])
  })
}
