/*
 * Holds pictures in memory and serves them by name. Uploaded files and signatures both go through
 * `keep`, whose result starts with `uploads/`; the callers put `/app_upload/images/` before it,
 * which gives the path that the route answers.
 */
import { Hono } from 'hono'

const pictures = new Map<string, Blob>()

/** Uploaded pictures, kept while the mall runs. */
export const uploads = new Hono()

uploads.get('/app_upload/images/uploads/:name', async (c) => {
  const picture = pictures.get(c.req.param('name'))
  return picture ? c.body(await picture.arrayBuffer(), 200, { 'Content-Type': picture.type }) : c.notFound()
})

export function storeUpload(file: unknown, origin: string) {
  if (!(file instanceof File) || !file.type.startsWith('image/')) return { error: 1, msg: '请上传图片文件' }
  const filename = keep(file)
  return { error: 0, filename, url: `${origin}/app_upload/images/${filename}` }
}

/** Keeps a signature, which arrives as a data URL, and returns its URL. */
export function storeSignature(image = '') {
  // Anything but a base64 JPEG leaves `data` undefined, and the function then returns undefined
  // and stores nothing.
  const [, data] = /^data:image\/jpeg;base64,(.+)$/.exec(image) ?? []
  return data && `/app_upload/images/${keep(new Blob([Buffer.from(data, 'base64')], { type: 'image/jpeg' }))}`
}

function keep(picture: Blob) {
  // Cuts off `image/`, so `image/png` gives the ending `png`; callers must pass an image type.
  const name = `${crypto.randomUUID()}.${picture.type.slice(6)}`
  pictures.set(name, picture)
  return `uploads/${name}`
}
