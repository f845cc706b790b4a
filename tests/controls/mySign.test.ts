/*
 * Signs on the pad with the mouse, leaves and returns by several ways, and finally reads the
 * pixels of the picture handed over. The screen is entered through the list of controls, so the
 * pad is opened the way a member would.
 */
import { expect, openControl, test } from '../support'

test('a signature arrives as a picture of half the size, black on white, and the way back does not lose it', async ({
  page,
}) => {
  await openControl(page, '')
  await page.getByText('mySign').click()
  await page.getByRole('button', { name: '签名' }).click()
  const pad = page.getByRole('img', { name: '签名', exact: true })
  const done = page.getByRole('button', { name: '完成' })
  const stroke = async () => {
    const { x, y, width, height } = (await pad.boundingBox())!
    await page.mouse.move(x + 20, y + height / 2)
    await page.mouse.down()
    await page.mouse.move(x + width - 20, y + height / 2, { steps: 5 })
    await page.mouse.up()
    return { width, height }
  }

  // A click without movement draws no line, so the pad still counts as empty.
  await pad.click()
  await done.click()
  await expect(page.getByText('签名内容不能为空')).toBeVisible()
  await stroke()
  await page.getByRole('button', { name: '重写' }).click()
  await page.getByText('返回').click()
  await expect(pad).toBeHidden()

  await page.getByRole('button', { name: '签名' }).click()
  // Turned while the pad is open; the stroke and the expected picture size follow the new
  // measures.
  await page.setViewportSize({ width: 800, height: 400 }) // the phone is turned
  const { width, height } = await stroke()
  // Going back with a stroke on the pad raises a question, and cancelling it must keep the stroke.
  await page.goBack()
  await page.getByRole('button', { name: '取消' }).click()
  await done.click()
  await expect(pad).toBeHidden()
  const picture = await page.getByRole('img', { name: '我的签名' }).evaluate(async (image: HTMLImageElement) => {
    // The size and pixels can be relied on only after decoding.
    await image.decode()
    const { naturalWidth: width, naturalHeight: height, src } = image
    const canvas = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    canvas.drawImage(image, 0, 0)
    // Reads the red value at mid width, which is enough for black and white. Row 5 is bare ground,
    // and half the height lies on the stroke.
    const brightness = (y: number) => canvas.getImageData(width / 2, y, 1, 1).data[0]!
    return { width, height, format: src.split(',')[0], ground: brightness(5), stroke: brightness(height / 2) }
  })
  // Half of an odd size cannot be a whole pixel, so a difference below 1 is accepted.
  expect(Math.abs(picture.width - width / 2)).toBeLessThan(1)
  expect(Math.abs(picture.height - height / 2)).toBeLessThan(1)
  expect(picture.format).toBe('data:image/jpeg;base64')
  // JPEG blurs colours slightly, hence limits instead of exactly 255 and 0.
  expect(picture.ground).toBeGreaterThan(250)
  expect(picture.stroke).toBeLessThan(20)
})
