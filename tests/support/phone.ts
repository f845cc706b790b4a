import type { Page } from '@playwright/test'

const setVisibility = (page: Page, state: DocumentVisibilityState) =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true })
    Object.defineProperty(document, 'hidden', { value: value === 'hidden', configurable: true })
    document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
  }, state)

/** Sends the application to the background. */
export const goAway = (page: Page) => setVisibility(page, 'hidden')

/** Sends the application to the background, and brings it back. */
export async function comeBack(page: Page) {
  await goAway(page)
  await setVisibility(page, 'visible')
}

/** Waits until the silent chat app has been asked to pay. */
export const chatAppAsked = (page: Page) => page.waitForFunction(() => 'answer' in window)

/** From now on the chat app leaves payments without an answer; the returned function gives the last one its own. */
export async function silenceChatApp(page: Page) {
  await page.evaluate(() => {
    const phone = window as unknown as { shell: object; answer?: (outcome: string) => void }
    phone.shell = { ...phone.shell, payInChatApp: () => new Promise((answer) => (phone.answer = answer)) }
  })
  return (outcome: 'paid' | 'cancelled' | 'failed') =>
    page.evaluate((outcome) => (window as unknown as { answer: (outcome: string) => void }).answer(outcome), outcome)
}
