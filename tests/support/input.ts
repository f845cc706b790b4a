import { expect, type Locator, type Page } from '@playwright/test'
import { top } from './screens'

/** Taps keys of the keypad that is open. */
export async function pressKeys(page: Page, keys: string) {
  for (const key of keys) await top(page).getByRole('button', { name: key, exact: true }).tap()
}

/** The field with this label, or the button whose value follows it, as in "数量 3". */
export const labelled = (page: Page, label: string) => top(page).getByLabel(new RegExp(`^${label}( |$)`))

/** Opens the keypad of the field with this label, types an amount and confirms it. */
export async function enterAmount(page: Page, label: string, amount: string) {
  await labelled(page, label).click()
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

/** A button of the screen that the member sees, by its whole text. */
export const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })

/** Answers this question with 确认. */
export const confirmQuestion = (page: Page, question: string) =>
  page.getByRole('dialog').filter({ hasText: question }).getByRole('button', { name: '确认', exact: true }).click()

/** Opens the picker of the row with this title, and confirms an option. */
export async function choose(page: Page, title: string, option: string) {
  await top(page).locator('.van-cell', { hasText: title }).click()
  const picker = top(page).locator('.van-picker', { hasText: title })
  await picker.getByRole('option', { name: option, exact: true }).click()
  await expect(picker.locator('.van-picker-column__item--selected')).toHaveText(option)
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(picker).toBeHidden()
}

/** Holds a picture before the camera for the next scan. */
export const showToCamera = (page: Page, src: string) =>
  page.evaluate(async (src) => {
    const image = Object.assign(new Image(), { src })
    await image.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 480 })
    const context = canvas.getContext('2d')!
    setInterval(() => {
      context.fillStyle = '#fff'
      context.fillRect(0, 0, 480, 480)
      context.drawImage(image, 90, 90, 300, 300)
    }, 50)
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
  }, src)

/** Drags a finger down from there, by more than a pull-down takes. */
export async function pullDown(from: Locator) {
  const at = (clientY: number) => ({ touches: [{ identifier: 0, clientX: 100, clientY }] })
  await from.dispatchEvent('touchstart', at(200))
  await from.dispatchEvent('touchmove', at(500))
  await from.dispatchEvent('touchend', { touches: [] })
}

/** Draws a real finger across the page, by which the browser may scroll. It is as broad as one, and taps what is near. */
export async function swipe(page: Page, from: { x: number; y: number }, { dx = 0, dy = 0 }) {
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', part: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: from.x + dx * part, y: from.y + dy * part, radiusX: 12, radiusY: 12 }],
    })
  await touch('touchStart', 0)
  for (const part of [0.2, 0.4, 0.6, 0.8, 1]) await touch('touchMove', part)
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}
