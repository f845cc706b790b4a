import type { Page } from '@playwright/test'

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
