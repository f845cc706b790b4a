import { expect, type Locator, type Page } from '@playwright/test'

/** Holds the uploads back until the test answers them, each by the name of its picture. */
export async function holdUploads(page: Page) {
  const waiting = new Map<string, (reply: object) => void>()
  await page.route('**/*util.uploader', async (route) => {
    const [, name] = /filename="(.+?)"/.exec(route.request().postDataBuffer()!.toString())!
    const json = await new Promise<object>((answer) => waiting.set(name!, answer))
    await route.fulfill({ json }).catch(() => {}) // aborted by the page
  })
  return async (name: string, reply: object = { error: 0, filename: name }) => {
    await expect.poll(() => waiting.has(name)).toBe(true)
    waiting.get(name)!(reply)
  }
}

/** Taps a tile and picks files of these names. Those that end in "png" count as pictures. */
export async function pickFiles(tile: Locator, ...names: string[]) {
  const chooser = tile.page().waitForEvent('filechooser')
  await tile.click()
  const mimeType = (name: string) => (name.endsWith('png') ? 'image/png' : 'text/plain')
  await (await chooser).setFiles(names.map((name) => ({ name, mimeType: mimeType(name), buffer: Buffer.from(name) })))
}
