import type { Page } from '@playwright/test'

export { DAY, HOUR, MINUTE, SECOND } from '../../mall/core/clock'

/** Moves only the mall's clock forward, and returns its time. */
export async function advanceMall(page: Page, ms: number): Promise<number> {
  return (await (await page.request.post(`/app/clock?ms=${ms}`)).json()).now
}

/**
 * Moves the clocks of the mall and the browser forward, as if the phone had slept: each timer that is due fires once.
 * Call `page.clock.install()` before the screen is opened.
 */
export async function advance(page: Page, ms: number) {
  await advanceMall(page, ms)
  await page.clock.fastForward(ms)
}
