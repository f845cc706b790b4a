/*
 * Types on the two kinds of number pad and checks which amounts they show, correct and confirm.
 * The keys are sent as raw touch events inside the page, which is faster than separate taps and
 * allows a slight movement of the finger.
 */
import type { Page } from '@playwright/test'
import { expect, openControl, test } from '../support'

/** Taps the keys as fast as they come, with a finger that trembles. */
async function type(page: Page, keys: string) {
  // The code run in the page does not wait for anything, so the pad has to be there first.
  await page.getByRole('button', { name: '1', exact: true }).waitFor()
  await page.evaluate((keys) => {
    // Keys of a pad that is not displayed have no offsetParent. Without this filter a hidden key
    // with the same label could be hit.
    const buttons = [...document.querySelectorAll<HTMLElement>('.van-key')].filter((key) => key.offsetParent)
    for (const key of keys) {
      const target = buttons.find((button) =>
        key === '<' ? button.matches('.van-key--delete') : button.innerText === key,
      )!
      const touch = (type: string, clientX: number, touches = [new Touch({ identifier: 1, target, clientX })]) =>
        target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches }))
      // The finger slips by 2 pixels, which must still count as a tap. At the end no touch is
      // left, hence the empty list.
      touch('touchstart', 50)
      touch('touchmove', 52)
      touch('touchend', 52, [])
    }
  }, keys)
}

test('the pad corrects a number outside its bounds, and says so', async ({ page }) => {
  await openControl(page, 'uCustomInput')
  const quantity = page.getByRole('button', { name: '购买数量' })
  await quantity.click()
  // The pad opens on 1, so two zeros make 100, which is just allowed and draws no message.
  await type(page, '00')
  await expect(page.getByRole('status')).toHaveText('100')
  await expect(page.getByText('最多可输入')).toBeHidden()
  await type(page, '5')
  await expect(page.getByText('数量最多可输入100')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(quantity).toContainText('100')

  await quantity.click()
  // Three deletions empty the 100, and the 0 is below the least quantity, so 1 is confirmed.
  await type(page, '<<<0')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('数量最少可输入1')).toBeVisible()
  await expect(quantity).toHaveText(/^购买数量.*1$/)
})

test('an emptied pad confirms 0, not an amount of before', async ({ page }) => {
  await openControl(page, 'uCustomInput')
  const amount = page.getByRole('button', { name: '转赠数量' })
  // Each round goes on from the amount confirmed before: 500 loses three digits and becomes 20,
  // and 20 loses two and becomes 0.
  for (const [keys, confirmed] of [
    ['500', '500'],
    ['<<<20', '20'],
    ['<<', '0'],
  ] as const) {
    await amount.click()
    await type(page, keys)
    await page.getByRole('button', { name: '确认' }).click()
    await expect(amount).toHaveText(`转赠数量${confirmed}`)
  }
})

test('the amount keyboard hands over each change, and confirms no empty amount', async ({ page }) => {
  await openControl(page, 'monoKeyboard')
  const amount = page.getByRole('button', { name: '兑出数量' })
  const confirm = page.getByRole('button', { name: '确定' })
  const confirmed = page.getByText('已确认').locator('xpath=../..')
  await amount.click()
  // Nothing has been typed yet, so this must not confirm or close the keyboard.
  await confirm.tap()
  // The second point is ignored and so is a third decimal: 1207.0 takes one 5 and stays at
  // 1207.05.
  await type(page, '1207.0.55')
  await expect(amount).toHaveText('兑出数量1207.05')
  await confirm.tap()
  await expect(confirmed).toHaveText('已确认1207.05')

  await page.getByRole('button', { name: '全部兑出' }).dispatchEvent('click')
  // Two deletions and a 5 give 18605, so the full amount had been filled in as six characters
  // beginning with 1860, and typing goes on from there.
  await type(page, '<<5')
  await expect(amount).toHaveText('兑出数量18605')
})
