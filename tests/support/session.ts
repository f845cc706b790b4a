import { expect, test as base, type Page } from '@playwright/test'

/** A member who has agreed to the terms before, on a phone set to less motion. */
export async function preparePhone(page: Page) {
  await page.addInitScript(() => top !== window || origin === 'null' || localStorage.setItem('PrivacyAgreed', '1'))
  await page.emulateMedia({ reducedMotion: 'reduce' })
}

export const test = base.extend<{ allowError: (text: string) => void }>({
  /** A test fails on any error that the page throws or logs, but for those that it provokes and names here in part. */
  allowError: [
    async ({ context }, use) => {
      const errors: string[] = []
      const allowed = ['Failed to load resource'] // tests lose replies and name pictures that don't exist
      context.on('weberror', (thrown) => errors.push(`${thrown.error().stack}`))
      context.on('console', (line) => line.type() === 'error' && errors.push(`${line.text()} ${line.location().url}`))
      await use((text) => void allowed.push(text))
      expect(errors.filter((error) => !allowed.some((text) => error.includes(text)))).toEqual([])
    },
    { auto: true },
  ],
  page: async ({ page }, use) => {
    await preparePhone(page)
    // The requests of a busy page slip past its first route, so that is this one, which matches nothing.
    await page.context().route('idle:', () => {})
    await use(page)
    // A reply that is still being amended when the test ends would stop the worker.
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  },
})

/** The sample members; each can do what those before can, and one thing more. */
export const members = {
  unverified: '13800000001',
  verified: '13800000002',
  signed: '13800000003',
  /** On the transfer blacklist, and with a rejected signature. */
  blocked: '13800000004',
}

export const api = '/app/index.php?i=1&c=entry&m=wn_shop&do=mobile&r='

/** Posts to the mall in the page's session, past the client, and returns the result. Throws on a refusal. */
export async function askMall(page: Page, route: string, form: Record<string, string | number> = {}) {
  const { status, result } = await (await page.request.post(api + route, { form })).json()
  if (status !== 1) throw new Error(`${route} was refused: ${result?.message}`)
  return result
}

export const logIn = (page: Page, mobile: string) => askMall(page, 'account.login', { type: 0, mobile, pwd: '123456' })

/** What the member who is logged in has of an asset, in hundredths. Compare two of these, never one with a number. */
export async function balanceOf(page: Page, credit_type: string) {
  const { balance_value } = await askMall(page, 'auction.log.get_credit_log', { credit_type })
  return Math.round(balance_value * 100)
}

/** Opens a screen, as a visitor or as the member with this mobile. */
export async function open(page: Page, screen: string, mobile?: string) {
  if (mobile) await logIn(page, mobile)
  await page.goto(`/#/pages/${screen}`)
}

/** Starts the application anew as another member of the same mall, e.g. to see a gift arrive. */
export async function switchMember(page: Page, mobile: string, screen: string) {
  await page.evaluate(() => localStorage.clear())
  await page.goto('about:blank')
  await open(page, screen, mobile)
}

/** Opens the page that shows a shared control at work. */
export async function openControl(page: Page, name: string, mobile?: string) {
  if (mobile) await logIn(page, mobile)
  await page.goto(`/tests/controls/#/${name}`)
}

/** The newest SMS code on a phone. */
export const codeOn = async (page: Page, mobile: string) => (await page.request.get(`/app/phones/${mobile}`)).text()
