/*
 * Draws the share poster from a picture on a foreign host, saves it, and checks what a tap or the
 * back button closes. The first test answers that host itself: requests fail until isThere is set,
 * so the same choice is tried once without the picture and once with it. The finished poster is
 * then read pixel by pixel in the page.
 */
import { expect, openControl, test } from '../support'

test('a member saves a poster with any picture of the goods, also with one of another host', async ({ page }) => {
  let isThere = false
  await page.route('https://pictures.example/**', (route) => {
    // This header lets a page of another origin read the picture; a canvas that holds a foreign
    // picture without it can't be exported.
    const readable = { 'access-control-allow-origin': '*' }
    const body =
      '<svg xmlns="http://www.w3.org/2000/svg" width="60" height="90"><path fill="#0f0" d="M0 0h60v90H0z"/></svg>'
    return isThere ? route.fulfill({ contentType: 'image/svg+xml', headers: readable, body }) : route.abort()
  })
  await openControl(page, 'sharePoster?picture=https://pictures.example/green.svg')
  await page.getByText('分享', { exact: true }).click()

  await page.getByText('选我').last().click()
  await expect(page.getByText('获取商品图片异常')).toBeVisible()
  isThere = true
  await page.getByText('选我').last().click()
  const poster = page.getByRole('img', { name: '分享海报' })
  const drawn = await poster.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    const { naturalWidth: width, naturalHeight: height } = image
    const canvas = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    canvas.drawImage(image, 0, 0)
    // The poster is sampled at half its width and 290/668 of its height, which is pixel (376, 580)
    // at 752 by 1336. The green of the served picture must be there.
    const [x, y] = [0.5, 290 / 668]
    return { width, height, goods: [...canvas.getImageData(x * width, y * height, 1, 1).data] }
  })
  expect(drawn).toEqual({ width: 752, height: 1336, goods: [0, 255, 0, 255] })

  // The wait starts before the tap, or a quick download would be missed.
  const saved = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存海报' }).click()
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await poster.click()
  await expect(poster).toBeHidden()
})

test('the back button closes the poster, not the screen beneath', async ({ page }) => {
  await openControl(page, 'controls')
  await page.getByText('sharePoster').click()
  await page.getByText('分享', { exact: true }).click()
  await page.getByText('选我').first().click()
  const poster = page.getByRole('img', { name: '分享海报' })
  await expect(poster).toBeVisible()
  await page.goBack()
  await expect(poster).toBeHidden()
  // The step back is used up by the poster, so the address stays.
  await expect(page).toHaveURL(/sharePoster$/)
})
