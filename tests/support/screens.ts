import type { Page } from '@playwright/test'

/** The screen that the member sees. */
export const top = (page: Page) => page.locator('.screen:not([inert])')

/** Adds a link, like one that the server might send, to the screen on top. */
export async function linkTo(page: Page, screen: string) {
  await top(page).evaluate((element, to) => {
    const link = `<a href="#/pages/${to}" style="position: fixed; z-index: 99; inset: 50% auto auto 30%">${to}</a>`
    element.querySelector('.scroller')!.insertAdjacentHTML('beforeend', link)
  }, screen)
  return page.getByRole('link', { name: screen })
}

/** Records layout shifts, and returns a function that reads them. */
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
