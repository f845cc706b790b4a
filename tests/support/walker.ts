import type { Page, Request } from '@playwright/test'
import { MISSING_FIELD, UNKNOWN_ROUTE } from '../../mall/core/reply'
import type { Sample } from '../../mall/core/zone'
import { top } from './screens'
import { askMall, logIn, members, preparePhone } from './session'

/** Which lists of the replies arrive as `false`: none, all, or those inside the rows of other lists. */
export type EmptyLists = 'none' | 'all' | 'inner'

interface Probe {
  emptyLists: EmptyLists
  sawInnerList: boolean
  pending: number
  refusals: string[]
}
declare const window: Window & { probe: Probe }

/** Runs in the page. It wraps `fetch` there, because intercepting from outside is slow and turns the cache off. */
function installProbe() {
  const emptyLists = (sessionStorage.emptyLists ?? 'none') as EmptyLists
  const probe: Probe = (window.probe = { emptyLists, sawInnerList: false, pending: 0, refusals: [] })

  function replaceLists(value: unknown, inList = false): unknown {
    if (!value || typeof value !== 'object') return value
    if (!Array.isArray(value))
      return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, replaceLists(one, inList)]))
    const rows = value.map((row) => replaceLists(row, true))
    probe.sawInnerList ||= inList
    return probe.emptyLists === 'all' || (probe.emptyLists === 'inner' && inList) ? false : rows
  }

  const realFetch = window.fetch
  window.fetch = async (url, init) => {
    const route = new URL(String(url), location.href).searchParams.get('r')
    if (!route) return realFetch(url, init)
    probe.pending++
    try {
      const response = await realFetch(url, init)
      if (!response.ok) return response
      const reply = await response.json()
      if (reply.status !== 1) probe.refusals.push(`${route}: ${reply.result?.message}`)
      return Response.json(replaceLists(reply))
    } finally {
      probe.pending--
    }
  }
}

/** Runs in the page, and resolves after some frames without a request. */
async function quietFrames() {
  for (let quiet = 0; quiet < 3; quiet = window.probe.pending ? 0 : quiet + 1) await new Promise(requestAnimationFrame)
}

/** Runs in the page, and describes the screen on top. */
function inspect() {
  const screen = document.querySelector<HTMLElement>('.screen:not([inert])')
  const parts = [...(screen?.querySelectorAll<HTMLElement>('.scroller > :not(header.bar)') ?? [])]
  const media = 'img, iframe, canvas'
  const hasContent = (part: HTMLElement) =>
    getComputedStyle(part).display !== 'none' &&
    (part.innerText.trim() || part.matches(media) || part.querySelector(media))
  const visible = (selector: string) =>
    [...(screen?.querySelectorAll<HTMLElement>(selector) ?? [])].find((one) => one.checkVisibility())
  return {
    path: screen?.dataset.path,
    isBlank:
      !visible('.van-dialog') && (!!visible('.hide-load:not(.hide-load-leave-active)') || !parts.some(hasContent)),
    errorPanel: visible('.error-panel')?.innerText.replace(/\s+/g, ' '),
    refusals: window.probe.refusals,
    sawInnerList: window.probe.sawInnerList,
  }
}

/** Returns a function that opens a screen at a sample and lists what is wrong with it. */
export async function createWalker(page: Page) {
  let errors: string[] = []
  page.on('pageerror', ({ message }) => errors.push(message))
  page.on('console', (line) => {
    // The browser asks for an icon on the empty page between two starts.
    if (line.type() !== 'error' || line.location().url.endsWith('/favicon.ico')) return
    const text = line.text().split('\n')[0]!
    errors.push(text.startsWith('Failed to load') ? `${text} ${line.location().url}` : text)
  })

  const scripts = new Set<Request>()
  page.on('request', (request) => ['script', 'stylesheet'].includes(request.resourceType()) && scripts.add(request))
  page.on('requestfinished', (request) => scripts.delete(request))
  page.on('requestfailed', (request) => scripts.delete(request))
  await page.addInitScript(installProbe)
  await preparePhone(page)

  async function settle() {
    do await page.evaluate(quietFrames)
    while (scripts.size)
    await page.evaluate(quietFrames)
  }

  /** Whom the running application belongs to; nobody when the next screen needs a fresh start. */
  let runningAs: string | undefined
  let openScreens = 0

  /** A start is the slow part, so one running application opens as many screens as it can. */
  async function restart(member: string, storage: Sample['storage'] = {}) {
    await page.goto('/app/phones/0') // an empty page of the same origin
    scripts.clear()
    await page.evaluate((storage) => {
      localStorage.clear()
      for (const [key, value] of Object.entries(storage)) localStorage.setItem(key, JSON.stringify(value))
    }, storage)
    await (member ? logIn(page, member) : askMall(page, 'account.logout'))
    runningAs = member
    openScreens = 0
  }

  const useLists = (emptyLists: EmptyLists) =>
    page.evaluate((emptyLists) => {
      sessionStorage.emptyLists = emptyLists
      Object.assign(window.probe, { emptyLists, sawInnerList: false, refusals: [] })
    }, emptyLists)

  async function goTo(url: string) {
    await page.evaluate(() => document.querySelector('.screen:not([inert])')?.setAttribute('data-left', ''))
    await page.goto(`/#/pages/${url}`)
    await page.locator('.screen:not([inert], [data-left])').waitFor({ timeout: 10_000 })
    await settle()
  }

  async function open(screen: string, { query, member = members.signed, storage, via }: Sample, lists: EmptyLists) {
    const [url, ...taps] = via ?? [query ? `${screen}?${query}` : screen]
    // Tab screens stay alive, so only a fresh start loads them anew.
    const needsRestart = member !== runningAs || storage || url.startsWith('tabbar/') || ++openScreens > 30
    if (needsRestart) await restart(member, storage)
    else if (page.url().endsWith(`#/pages/${url}`)) await goTo(url === 'more/index' ? 'pact/policy' : 'more/index')
    if (storage) runningAs = undefined
    await useLists(taps.length ? 'none' : lists)
    await goTo(url)
    for (const [n, text] of taps.entries()) {
      if (n === taps.length - 1) await useLists(lists)
      await top(page).getByText(text).filter({ visible: true }).last().click({ timeout: 10_000 })
      await settle()
    }
  }

  return async (screen: string, sample: Sample, lists: EmptyLists) => {
    errors = []
    await open(screen, sample, lists).catch((error: Error) =>
      errors.push(`did not open: ${error.message.split('\n')[0]}`),
    )

    // A slow machine may still be drawing: only a screen that stays blank counts.
    let seen = await page.evaluate(inspect)
    for (let tries = 0; (seen.isBlank || seen.path !== `/pages/${screen}`) && tries < 10; tries++) {
      await settle()
      seen = await page.evaluate(inspect)
    }

    const faults = [...errors]
    const mayBeBlank = sample.blank === 'always' || (sample.blank && lists === 'all')
    if (seen.isBlank && !mayBeBlank) faults.push('blank screen')
    if (lists === 'none') {
      faults.push(...seen.refusals.filter((text) => text.includes(UNKNOWN_ROUTE) || text.includes(MISSING_FIELD)))
      if (seen.errorPanel) faults.push(`error panel "${seen.errorPanel}"`)
      if (seen.path !== `/pages/${screen}`) faults.push(`leads away to ${seen.path}`)
    }
    if (errors.length || seen.isBlank) runningAs = undefined
    return { faults: [...new Set(faults)], hasInnerLists: seen.sawInnerList }
  }
}
