/*
 * Feeds addresses into the box, by button and by paste, and compares the parts that reach the
 * form.
 */
import { expect, flush, openControl, test } from '../support'

test('a pasted address is split into its parts', async ({ page }) => {
  await openControl(page, 'auto-parse-address')
  const box = page.getByRole('textbox', { name: '智能填写' })
  const recognise = page.getByRole('button', { name: '识别填入' })
  await expect(recognise).toBeHidden()
  // Blank text is enough to show the button, but holds nothing to recognise; pressing it must not
  // upset the next attempt.
  await box.fill(' \n ')
  await recognise.click()
  // The bracketed label is left out of the name and the phone number loses its spaces.
  await box.fill('【快递】林晓禾\n138 0013 8000\n广东省 广州市 天河区 天河路385号')
  await recognise.click()
  const parts = ['name林晓禾', 'phone13800138000', 'province广东省', 'city广州市', 'area天河区', 'detail天河路385号']
  // A list of texts has to match in number and order, so an extra or misplaced part fails too.
  await expect(page.locator('.van-cell:not(.van-field)')).toHaveText(parts)
  await page.getByRole('button', { name: '清除' }).click()
  await expect(box).toHaveValue('')
})

test('what is pasted is read at once, without what stood in the box before', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openControl(page, 'auto-parse-address')
  const box = page.getByRole('textbox', { name: '智能填写' })
  // Name and phone stay in the box but must not reach the form, as only the pasted piece is read.
  await box.fill('林晓禾 13800138000 ')
  await page.evaluate(() => navigator.clipboard.writeText('广东省广州市天河区天河路385号'))
  await box.press('End')
  await box.press('ControlOrMeta+V')
  const parts = ['name', 'phone', 'province广东省', 'city广州市', 'area天河区', 'detail天河路385号']
  const form = page.locator('.van-cell:not(.van-field)')
  await expect(form).toHaveText(parts)

  await page.evaluate(() => navigator.clipboard.writeText('太古汇3楼'))
  await box.press('ControlOrMeta+V')
  await expect(box).toHaveValue(/385号太古汇3楼$/)
  // The second piece names no region, and the form already looks right. Waiting gives a wrong
  // change the time to show.
  await flush(page)
  await expect(form).toHaveText(parts)
})
