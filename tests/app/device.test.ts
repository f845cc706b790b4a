/*
 * Calls the phone functions for clipboard, pictures, storage, shell and camera directly, through
 * the global phone object of a test page. The page is loaded anew for each test, so functions
 * replaced inside it do not leak into the next. Most scanner tests rest on holdBeforeCamera, which
 * swaps the camera for a canvas stream and lets the test ask whether its track was stopped.
 */
import { expect, test, type Page } from '@playwright/test'
import encodeQR from 'qr'

// No screen shows the phone's functions by themselves, so a page has them at hand.
const phonePage = '/tests/pages/device.html'
test.beforeEach(({ page }) => page.goto(phonePage))

test('a text is copied, also where the browser has no clipboard for the page', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const copied = await page.evaluate(async () => {
    // Keeps hold of the real clipboard, which is still needed to read the second text after the
    // page has lost sight of it.
    const { clipboard } = navigator
    const modern = [await phone.copy('订单号'), await clipboard.readText()]
    // An own property hides the getter on the prototype, so phone.copy finds no clipboard and must
    // copy in another way.
    Object.defineProperty(navigator, 'clipboard', { value: undefined })
    return [...modern, await phone.copy('运单号'), await clipboard.readText()]
  })
  expect(copied).toEqual([true, '订单号', true, '运单号'])
})

const emptyPicture = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs='

test('a picture is saved as a file, and an error page is not', async ({ page }) => {
  const download = page.waitForEvent('download')
  expect(await page.evaluate((url) => phone.savePicture(url), emptyPicture)).toBe(true)
  // A data URL has no file name to take over, so the name is made of digits and an ending that
  // fits the picture.
  expect((await download).suggestedFilename()).toMatch(/^\d+\.gif$/)
  expect(await page.evaluate(() => phone.savePicture('/no/such/picture.png'))).toBe(false)
})

test('no more pictures are taken than asked for, and none when the member gives up', async ({ page }) => {
  const files = ['1.png', '2.png', '3.png'].map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from('') }))
  // Three files against a limit of two must give 1.png and 2.png; an empty choice must give an
  // empty list and not leave the caller waiting.
  for (const chosen of [files, []]) {
    const chooser = page.waitForEvent('filechooser')
    // Not awaited yet, since it settles only after the files have been set.
    const picked = page.evaluate(async () => (await phone.pickPictures(2)).map(({ name }) => name))
    await (await chooser).setFiles(chosen)
    expect(await picked).toEqual(chosen.slice(0, 2).map(({ name }) => name))
  }
})

test('a phone shell takes the place of the functions that it has', async ({ page }) => {
  const answers = await page.evaluate(() => {
    // This shell has no platform function, so that answer must still come from the page's own.
    window.shell = { version: () => '3.0.0' }
    return [phone.version(), phone.platform()]
  })
  expect(answers).toEqual(['3.0.0', 'android'])
})

test('what one page of ours stores, another shows', async ({ page, context }) => {
  await page.evaluate(() => {
    const badge = phone.stored<number>('UserCarts')
    // The effect runs again when the stored value changes, so the title shows the other page's
    // write without a reload.
    phone.watchEffect(() => (document.title = `${badge.value} in the cart`))
  })
  const other = await context.newPage()
  await other.goto(phonePage)
  await other.evaluate(() => phone.storage.set('UserCarts', 7))
  await expect(page).toHaveTitle('7 in the cart')
})

const voucher = 'https://mall.example/app/index.php?id=7&verifycode=88'
const voucherCode = encodeQR(voucher, 'gif', { scale: 6 })

/** Puts a picture before a camera that takes a moment to start, and returns a way to ask what the camera does. */
async function holdBeforeCamera(page: Page, picture: Uint8Array) {
  const camera = await page.evaluateHandle(
    async (bytes) => {
      const image = await createImageBitmap(new Blob([new Uint8Array(bytes)]))
      const canvas = document.createElement('canvas')
      canvas.width = canvas.height = 480
      // A canvas stream delivers a frame only when the canvas is painted, so one single drawing
      // could be over before the scanner looks.
      setInterval(() => canvas.getContext('2d')!.drawImage(image, 100, 100), 50)
      const track = canvas.captureStream().getVideoTracks()[0]!
      // The delay leaves time to close the scanner while the camera is still starting.
      navigator.mediaDevices.getUserMedia = async () => {
        await new Promise((started) => setTimeout(started, 300))
        return new MediaStream([track])
      }
      return track
    },
    [...picture],
  )
  // The track stays in the page and is asked through its handle: 'live' until somebody stops it,
  // 'ended' from then on.
  return () => camera.evaluate((track) => track.readyState)
}

test('a code held before the camera is read, and the camera stops', async ({ page }) => {
  const cameraState = await holdBeforeCamera(page, voucherCode)
  expect(await page.evaluate(() => phone.scan())).toEqual({ text: voucher, kind: 'qr' })
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(await cameraState()).toBe('ended')
})

test('a frame that the detector fails on does not end the scan', async ({ page }) => {
  await holdBeforeCamera(page, voucherCode)
  const scanned = await page.evaluate(() => {
    let frames = 0
    class FlakyDetector {
      static getSupportedFormats = async () => ['qr_code']
      /**
       * frames++ yields 0 on the first call, which therefore rejects; from the second call on the
       * code is found.
       */
      detect = async () => (frames++ ? [{ format: 'qr_code', rawValue: '88' }] : Promise.reject(new Error('no frame')))
    }
    Object.assign(window, { BarcodeDetector: FlakyDetector })
    return phone.scan()
  })
  expect(scanned).toEqual({ text: '88', kind: 'qr' })
})

test('a scanner whose decoder can not be fetched says so', async ({ page }) => {
  await holdBeforeCamera(page, voucherCode)
  // Covers both spellings under which the decoder may be requested.
  await page.route(/qr_decode|qr\/decode/, (request) => request.abort())
  await page.evaluate(() => {
    // Without a built-in detector the scanner has to fetch its decoder, and that request is the
    // one aborted above.
    window.BarcodeDetector = undefined
    // Returning the promise would make evaluate wait for a scan that finds nothing.
    void phone.scan()
  })
  await expect(page.getByRole('status')).toHaveText('网络不给力，请稍后再试')
})

test('asking for the camera leaves it off, and tells a refusal from one for good', async ({ page }) => {
  const cameraState = await holdBeforeCamera(page, voucherCode)
  expect(await page.evaluate(() => phone.askForCamera())).toBe('granted')
  // Permission is learnt by starting the camera, so the track has to be stopped again afterwards.
  expect(await cameraState()).toBe('ended')
  const refused = await page.evaluate(async () => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('refused', 'NotAllowedError'))
    // Both calls meet the same NotAllowedError. Only the permission state tells them apart:
    // 'prompt' leaves room to ask again, 'denied' does not.
    const ask = (state: PermissionState) => {
      navigator.permissions.query = async () => ({ state }) as PermissionStatus
      return phone.askForCamera()
    }
    return [await ask('prompt'), await ask('denied')]
  })
  expect(refused).toEqual(['refused', 'refused for good'])
})

test('going back closes the scanner only, and stops a camera that starts too late', async ({ page }) => {
  const cameraState = await holdBeforeCamera(page, voucherCode)
  // The scan stays pending while the test goes back; closing the scanner must settle it with
  // undefined.
  const scanned = page.evaluate(() => phone.scan())
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.goBack()
  expect(await scanned).toBeUndefined()
  await expect(page).toHaveURL(phonePage)
  // Polled, because the camera may start only after the scanner has gone, and its track must be
  // stopped even then.
  await expect.poll(cameraState).toBe('ended')
})

test('where the camera is refused, a picture of the code will do', async ({ page }) => {
  const choose = async (picture: Uint8Array) => {
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '选择图片' }).click()
    await (await chooser).setFiles({ name: 'code.gif', mimeType: 'image/gif', buffer: Buffer.from(picture) })
  }
  const scanned = page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('refused', 'NotAllowedError'))
    return phone.scan()
  })
  await expect(page.getByRole('heading')).toHaveText('相机权限未开启')
  // A picture without a code must leave the scanner open, as the next choice is made in the same
  // scan.
  await choose(Buffer.from(emptyPicture.split(',')[1]!, 'base64'))
  await expect(page.getByRole('status')).toHaveText('图片中没有找到二维码，换一张试试')
  await choose(voucherCode)
  expect(await scanned).toEqual({ text: voucher, kind: 'qr' })
})
