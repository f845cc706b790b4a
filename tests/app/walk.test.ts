import { existsSync } from 'node:fs'
import { loadZones } from '../../mall/core/loadZones'
import { fromZones, type Sample } from '../../mall/core/zone'
import { titles } from '../../src/screens/titles'
import { expect, test } from '../support'
import { createWalker, type EmptyLists } from '../support/walker'

// Opens every screen at the samples that the mall's zones give. One folder: `playwright test walk -g ' fuel/'`.

await loadZones()
const samples = fromZones('samples').flatMap((byScreen) => Object.entries(byScreen))

function samplesOf(screen: string): Sample[] {
  const given = samples.filter(([path]) => path === screen).flatMap(([, sample]) => sample)
  return given.length ? given.map((sample) => (typeof sample === 'string' ? { query: sample } : sample)) : [{}]
}

const hasPage = (screen: string) => existsSync(new URL(`../../src/pages/${screen}.vue`, import.meta.url))

test('every sample belongs to a declared screen', () => {
  const declared = Object.entries(titles).flatMap(([folder, names]) => Object.keys(names).map((n) => `${folder}/${n}`))
  expect(samples.map(([screen]) => screen).filter((screen) => !declared.includes(screen))).toEqual([])
})

const walks: [promise: string, lists: EmptyLists][] = [
  ['open with their data', 'none'],
  ['survive replies whose lists are false', 'all'],
]

for (const [folder, names] of Object.entries(titles)) {
  const stops = Object.keys(names)
    .map((name) => `${folder}/${name}`)
    .filter(hasPage)
    .flatMap((screen) => samplesOf(screen).map((sample) => ({ screen, sample })))
  if (!stops.length) continue

  for (const [promise, lists] of walks)
    test(`the screens of ${folder}/ ${promise}`, async ({ page }) => {
      test.setTimeout(60_000 + stops.length * 5000)
      const visit = await createWalker(page)
      const found: string[] = []
      async function check(screen: string, sample: Sample, lists: EmptyLists) {
        const { faults, hasInnerLists } = await visit(screen, sample, lists)
        const name = `${screen}${sample.query ? `?${sample.query}` : ''}${lists === 'inner' ? ' (lists in rows)' : ''}`
        found.push(...faults.map((fault) => `${name}: ${fault}`))
        // An outer list that is false hides the lists in its rows, so these get a visit of their own.
        if (lists === 'all' && hasInnerLists) await check(screen, sample, 'inner')
      }
      for (const { screen, sample } of stops) await check(screen, sample, lists)
      expect(found).toEqual([])
    })
}
