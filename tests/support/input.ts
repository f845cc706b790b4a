import { expect, type Locator, type Page } from '@playwright/test'
import { top } from './screens'

/** Taps keys of the keypad that is open. */
export async function pressKeys(page: Page, keys: string) {
  for (const key of keys) await top(page).getByRole('button', { name: key, exact: true }).tap()
}

/** Opens the keypad of the field with this label, types an amount and confirms it. */
export async function enterAmount(page: Page, label: string, amount: string) {
  await top(page).getByLabel(label, { exact: true }).click()
  await pressKeys(page, amount)
  await top(page)
    .getByRole('button', { name: /^确[认定]$/ })
    .click()
}

/** Types the trade password once it is asked for. */
export async function enterTradePassword(page: Page, password = '123456') {
  await expect(top(page).getByText('请输入交易密码')).toBeVisible()
  await pressKeys(page, password)
}

/** Two quick taps on one spot. The second lands on whatever lies there by then, as a finger's would. */
export async function doubleTap(target: Locator) {
  await target.tap({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const tap = () => target.page().touchscreen.tap(x + width / 2, y + height / 2)
  await tap()
  await tap()
}
