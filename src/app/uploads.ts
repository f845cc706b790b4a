import { post, upload, type Fields } from './client'
import { toast } from './toast'
import { isSame } from './values'

/**
 * Sends a picture and gives the name and the address that the server keeps it under, or nothing: then the upload was
 * called off, or the member has been told that it failed. `failed` says so where no answer came.
 */
export async function uploadPicture(
  file: Blob,
  { failed = '上传失败', ...way }: { failed?: string } & Parameters<typeof upload>[1] = {},
) {
  const reply = await upload(file, way).catch(() => undefined)
  if (way.signal?.aborted) return
  if (isSame(reply?.error, 0)) return { filename: '', url: '', ...reply }
  void toast(reply ? reply.msg || '上传失败' : failed, 'error')
}

/** Sends a signature and gives the address that the server keeps it under, or nothing: then the member has been told. */
export async function uploadSignature(route: string, fields: Fields) {
  const reply = await post<{ image_url?: string }>(route, fields).catch(() => undefined)
  if (reply?.status === 1 && reply.result.image_url) return reply.result.image_url
  void toast((reply?.status !== 1 && reply?.result.message) || '签名上传失败', 'error')
}
