/*
 * Uploads pictures through the form controls while the test decides when and how the uploads end.
 * In the first two tests holdUploads keeps the requests waiting and answer settles one by file
 * name, so replies can come in another order than the files were picked. The status text lists the
 * pictures that the form holds, and the tests compare it after replies, failures and removals.
 */
import type { Page } from '@playwright/test'
import { expect, holdUploads, openControl, pickFiles, test } from '../support'

const pick = (page: Page, name: string, ...files: string[]) => pickFiles(page.getByRole('button', { name }), ...files)
const remove = (page: Page, place: number) => page.getByRole('button', { name: '删除' }).nth(place).click()

test('pictures uploaded at once keep their order, whichever comes first, fails or is deleted', async ({ page }) => {
  const answer = await holdUploads(page)
  await openControl(page, 'uploads?tab=Imgs')
  const list = page.getByRole('status')
  await remove(page, 1)
  // The text file is passed over. One picture is left after the removal and four more begin to
  // upload, which makes five and hides the button; e.png finds no room.
  await pick(page, '添加图片', 'notes.txt', 'a.png', 'b.png', 'c.png', 'd.png', 'e.png')
  await expect(page.getByText('%')).toHaveCount(4)
  await expect(page.getByRole('button', { name: '添加图片' })).toBeHidden()

  await answer('d.png')
  await expect(list).toHaveText('square/strawberry.1.svg d.png')
  // The places now are strawberry, a, b, c, d, counted from 0, so this removes b.png while it is
  // still uploading. Its later answer must not bring it back.
  await remove(page, 2)
  await answer('c.png', { error: 1, msg: '图片太大' })
  await expect(page.getByText('图片太大')).toBeVisible()
  await answer('b.png')
  // The answer for a.png comes last, yet the picture stands before d.png, as it was picked.
  await answer('a.png')
  await expect(list).toHaveText('square/strawberry.1.svg a.png d.png')
  await expect(page.getByText('%')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '添加图片' })).toBeVisible()
})

test('a new picture takes the place of the one it replaces, also when that has moved or gone', async ({ page }) => {
  const answer = await holdUploads(page)
  await openControl(page, 'uploads?tab=File')
  const list = page.getByRole('status')
  await pick(page, '最多4张', 'a.png')
  await answer('a.png', {})
  await expect(page.getByText('上传失败')).toBeVisible()
  await pick(page, '图片2', 'b.png')
  // Picture 2 is being replaced when picture 1 goes, so it moves to the front. The reply must
  // follow it there and leave b.png alone in the list.
  await remove(page, 0)
  await answer('b.png')
  await expect(list).toHaveText('b.png')

  await pick(page, '最多4张', 'c.png')
  await answer('c.png')
  await expect(list).toHaveText('b.png c.png')
  await pick(page, '图片1', 'd.png')
  // Here the picture being replaced is itself removed. The reply for d.png has no place left to
  // fill, and e.png is added afterwards to show that the list still works.
  await remove(page, 0)
  await answer('d.png')
  await pick(page, '最多4张', 'e.png')
  await answer('e.png')
  await expect(list).toHaveText('c.png e.png')
})

test('a large photo arrives as a smaller JPEG, upright', async ({ page }) => {
  await openControl(page, 'uploads?tab=File')
  const dataUrl = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 3000, height: 1500 })
    return canvas.toDataURL('image/jpeg')
  })
  const jpeg = Buffer.from(dataUrl.split(',')[1]!, 'base64')
  const quarterTurn = Buffer.from('ffe100224578696600004d4d002a00000008000101120003000000010006000000000000', 'hex')
  // A JPEG begins with a two-byte start marker, so the extra segment goes right behind it. The
  // million bytes after the end make the file large without changing the picture, since a blank
  // canvas compresses to very little.
  const buffer = Buffer.concat([jpeg.subarray(0, 2), quarterTurn, jpeg.subarray(2), Buffer.alloc(1_000_000)])

  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '最多4张' }).click()
  await (await chooser).setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer })
  const arrived = page.getByRole('button', { name: '图片3' }).locator('img')
  await expect(arrived).toHaveAttribute('src', /jpeg$/)
  const [width, height] = await arrived.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    return [image.naturalWidth, image.naturalHeight] as const
  })
  // The source has 4,500,000 pixels and the bound is 2,764,800. A result of 1175 by 2350 would
  // fit, and being twice as high as wide it would show that the 3000 by 1500 picture was turned.
  expect(width * height).toBeLessThanOrEqual(1920 * 1440)
  expect(height / width).toBeCloseTo(2)
})

test('the back button closes an enlarged picture, not the form beneath', async ({ page }) => {
  await openControl(page, 'controls')
  await page.getByText('uploads').click()
  await page.getByRole('tab', { name: 'Imgs' }).click()
  await page.getByRole('button', { name: '图片1' }).click()
  const preview = page.locator('.van-image-preview')
  await expect(preview).toBeVisible()
  await page.goBack()
  await expect(preview).toBeHidden()
  await expect(page).toHaveURL(/uploads$/)
})
