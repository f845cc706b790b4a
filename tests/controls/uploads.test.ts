import type { Page } from '@playwright/test'
import { expect, holdUploads, openControl, pickFiles, test } from '../support'

const pick = (page: Page, name: string, ...files: string[]) => pickFiles(page.getByRole('button', { name }), ...files)
const remove = (page: Page, place: number) => page.getByRole('button', { name: '删除' }).nth(place).click()

test('pictures uploaded at once keep their order, whichever comes first, fails or is deleted', async ({ page }) => {
  const answer = await holdUploads(page)
  await openControl(page, 'uploads?tab=Imgs')
  const list = page.getByRole('status')
  await remove(page, 1)
  await pick(page, '添加图片', 'notes.txt', 'a.png', 'b.png', 'c.png', 'd.png', 'e.png')
  await expect(page.getByText('%')).toHaveCount(4)
  await expect(page.getByRole('button', { name: '添加图片' })).toBeHidden()

  await answer('d.png')
  await expect(list).toHaveText('square/strawberry.1.svg d.png')
  await remove(page, 2)
  await answer('c.png', { error: 1, msg: '图片太大' })
  await expect(page.getByText('图片太大')).toBeVisible()
  await answer('b.png')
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
  await remove(page, 0)
  await answer('b.png')
  await expect(list).toHaveText('b.png')

  await pick(page, '最多4张', 'c.png')
  await answer('c.png')
  await expect(list).toHaveText('b.png c.png')
  await pick(page, '图片1', 'd.png')
  await remove(page, 0)
  await answer('d.png')
  await pick(page, '最多4张', 'e.png')
  await answer('e.png')
  await expect(list).toHaveText('c.png e.png')
})
