import { test as base, type Page } from '@playwright/test'

/** A member who has agreed to the terms before, on a phone set to less motion. */
export const test = base.extend({
  page: async ({ page }, use) => {
    await page.addInitScript(() => localStorage.setItem('PrivacyAgreed', '1'))
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await use(page)
  },
})
export { expect } from '@playwright/test'

/** The sample members; each can do what those before can, and one thing more. */
export const members = {
  unverified: '13800000001',
  verified: '13800000002',
  signed: '13800000003',
  /** On the transfer blacklist, and with a rejected signature. */
  blocked: '13800000004',
}

export const api = '/app/index.php?i=1&c=entry&m=wn_shop&do=mobile&r='

async function logIn(page: Page, mobile?: string) {
  if (mobile) await page.request.post(`${api}account.login`, { form: { type: '0', mobile, pwd: '123456' } })
}

/** Opens a screen, as a member who is logged in. */
export async function open(page: Page, screen: string, mobile?: string) {
  await logIn(page, mobile)
  await page.goto(`/#/pages/${screen}`)
}

/** Opens the page that shows a shared control at work. */
export async function openControl(page: Page, name: string, mobile?: string) {
  await logIn(page, mobile)
  await page.goto(`/tests/controls/#/${name}`)
}

/** The screen that the member sees. */
export const top = (page: Page) => page.locator('.screen:not([inert])')

/** A link that the server might send, in the middle of the screen that the member sees. */
export async function linkTo(page: Page, screen: string) {
  await top(page).evaluate((seen, to) => {
    const link = `<a href="#/pages/${to}" style="position: fixed; z-index: 99; inset: 50% auto auto 30%">${to}</a>`
    seen.querySelector('.scroller')!.insertAdjacentHTML('beforeend', link)
  }, screen)
  return page.getByRole('link', { name: screen })
}

/** Answers a route in place of the mall. */
export const answer = (page: Page, route: string, result: object, { status = 1, times }: Partial<Told> = {}) =>
  page.route(`**/*r=${route}`, (request) => request.fulfill({ json: { status, result } }), { times })
interface Told {
  status: number
  /** How often, before the mall itself answers again. */
  times: number
}

/** Refuses a route in place of the mall. */
export const refuse = (page: Page, route: string, message = '', times?: number) =>
  answer(page, route, { message }, { status: 0, times })

/** Holds a route's answer back until the returned function is called. */
export async function hold(page: Page, route: string) {
  let release = () => {}
  await page.route(`**/*r=${route}`, async (request) => {
    await new Promise<void>((done) => (release = done))
    await request.continue()
  })
  return () => release()
}

/** Notes what a route is asked, request by request. */
export function listen(page: Page, route: string) {
  const asked: Record<string, string>[] = []
  page.on('request', (request) => {
    if (request.url().endsWith(`&r=${route}`)) asked.push(request.postDataJSON() ?? {})
  })
  return asked
}

/** Returns a way to ask how far things have moved on the page that nobody touched. */
export async function watchShifts(page: Page) {
  await page.addInitScript(() => {
    const shifts: number[] = []
    Object.assign(window, { shifts })
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) shifts.push((entry as PerformanceEntry & { value: number }).value)
    }).observe({ type: 'layout-shift', buffered: true })
  })
  return () => page.evaluate<number[]>('shifts')
}

/** The SMS code that a phone has got last. */
export const codeOn = async (page: Page, mobile: string) => (await page.request.get(`/app/phones/${mobile}`)).text()
